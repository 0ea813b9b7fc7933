using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>
/// Where the view is drawn when it has more samples or fewer pixels than the window.
/// The window itself has one sample: that could not be changed once it is open.
/// </summary>
sealed class Backstage : IDisposable
{
    const int Samples = 4;

    readonly RenderTexture2D picture;
    readonly uint sampled, sampledColours;

    public Backstage(int width, int height, bool multisampled)
    {
        Shape = (width, height, multisampled);
        picture = Raylib.LoadRenderTexture(width, height);
        Raylib.SetTextureFilter(picture.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(picture.Texture, TextureWrap.Clamp);
        Framebuffer = picture.Id;
        if (!multisampled || !Gl.CanMultisample)
            return;
        sampled = Rlgl.LoadFramebuffer();
        sampledColours = Gl.LoadSamples(Gl.Rgba8, Samples, width, height);
        Attach(sampledColours, FramebufferAttachType.ColorChannel0);
        Attach(Gl.LoadSamples(Gl.Depth24, Samples, width, height), FramebufferAttachType.Depth);
        if (Rlgl.FramebufferComplete(sampled))
            Framebuffer = sampled;
    }

    public (int Width, int Height, bool Multisampled) Shape { get; }

    public uint Framebuffer { get; }

    /// <summary>The texture of what was drawn.</summary>
    public uint Finish()
    {
        if (Framebuffer == sampled)
            Gl.Resolve(sampled, picture.Id, Shape.Width, Shape.Height);
        Rlgl.DisableFramebuffer();
        return picture.Texture.Id;
    }

    public void Dispose()
    {
        Raylib.UnloadRenderTexture(picture);
        if (sampled == 0)
            return;
        // A framebuffer takes its depths with it, but not its colours.
        Rlgl.UnloadFramebuffer(sampled);
        Gl.UnloadSamples(sampledColours);
    }

    void Attach(uint buffer, FramebufferAttachType type) =>
        Rlgl.FramebufferAttach(sampled, buffer, type, FramebufferAttachTextureType.Renderbuffer, 0);
}
