/*
 * Owns a depth-only framebuffer whose texture the lit shaders read. Begin creates it on first use
 * or at a new size, then binds and clears it, and the caller draws the casters.
 */
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>What the sun sees of a square patch of the view.</summary>
sealed class ShadowMap : IDisposable
{
    uint framebuffer;
    int size;

    public uint Texture { get; private set; }

    public void Begin(int texels)
    {
        if (texels != size)
        {
            Dispose();
            size = texels;
            framebuffer = Rlgl.LoadFramebuffer();
            Texture = Rlgl.LoadTextureDepth(size, size, false);
            Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, size, size);
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose()
    {
        // Raylib deletes the attached depth texture along with the framebuffer.
        if (framebuffer != 0)
            Rlgl.UnloadFramebuffer(framebuffer);
    }
}
