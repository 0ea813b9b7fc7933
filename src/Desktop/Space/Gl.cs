/*
 * Looks up five functions of OpenGL by name and uses them to make, delete and resolve multisampled
 * buffers. The pointers are fetched once, as the class is initialised, and one not found stays
 * null for the whole run. The methods call them unchecked, so CanMultisample must be asked first,
 * as Backstage does.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>The few calls of OpenGL that Raylib does not pass on. They can be made once the window is open.</summary>
static unsafe class Gl
{
    public const uint Rgba8 = 0x8058, Depth24 = 0x81A6;

    const uint Renderbuffer = 0x8D41, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, ColourBit = 0x4000, Nearest = 0x2600;

    static readonly delegate* unmanaged<int, uint*, void> Generate = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
    static readonly delegate* unmanaged<int, uint*, void> Delete = (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
    static readonly delegate* unmanaged<uint, uint, void> Bind = (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer");

    static readonly delegate* unmanaged<uint, int, uint, int, int, void> Store =
        (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glRenderbufferStorageMultisample");

    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> Blit =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");

    public static bool CanMultisample => Generate != null && Delete != null && Bind != null && Store != null && Blit != null;

    public static uint LoadSamples(uint format, int samples, int width, int height)
    {
        uint buffer;
        Generate(1, &buffer);
        // Storage is given to whichever buffer is bound, so the new one is bound just for that
        // call.
        Bind(Renderbuffer, buffer);
        Store(Renderbuffer, samples, format, width, height);
        Bind(Renderbuffer, 0);
        return buffer;
    }

    public static void UnloadSamples(uint buffer) => Delete(1, &buffer);

    /// <summary>Mixes the samples of each pixel of one framebuffer into another of its size.</summary>
    public static void Resolve(uint from, uint to, int width, int height)
    {
        // Both framebuffers are still bound on return; Backstage.Finish unbinds them afterwards.
        Rlgl.BindFramebuffer(ReadFramebuffer, from);
        Rlgl.BindFramebuffer(DrawFramebuffer, to);
        // OpenGL mixes samples only between areas of equal size, so nothing is scaled here. Depths
        // are not copied.
        Blit(0, 0, width, height, 0, 0, width, height, ColourBit, Nearest);
    }

    static nint Find(string name)
    {
        if (OperatingSystem.IsMacOS())
            return Export("/System/Library/Frameworks/OpenGL.framework/OpenGL", name);
        // On Windows and Linux the library is asked for its own look-up function, which then finds
        // the rest. The one on Windows knows only functions newer than OpenGL 1.1, as these five
        // are.
        var lookUp = OperatingSystem.IsWindows() ? Export("opengl32.dll", "wglGetProcAddress") : Export("libGL.so.1", "glXGetProcAddress");
        // The look-up reads up to a zero byte, which GetBytes does not add.
        fixed (byte* letters = System.Text.Encoding.ASCII.GetBytes(name + '\0'))
            return lookUp == 0 ? 0 : ((delegate* unmanaged<byte*, nint>)lookUp)(letters);
    }

    /// <summary>
    /// Gives 0 instead of throwing if library or function is missing. The library is never freed,
    /// since the addresses must stay valid.
    /// </summary>
    static nint Export(string library, string name) =>
        NativeLibrary.TryLoad(library, out var handle) && NativeLibrary.TryGetExport(handle, name, out var address) ? address : 0;
}
