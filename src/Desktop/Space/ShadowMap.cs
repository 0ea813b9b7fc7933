using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>What the sun sees of a square patch of the view.</summary>
sealed class ShadowMap : IDisposable
{
    const int Size = DrawList.ShadowSize;

    readonly uint framebuffer = Rlgl.LoadFramebuffer();

    public ShadowMap() =>
        Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);

    public uint Texture { get; } = Rlgl.LoadTextureDepth(Size, Size, false);

    public void Begin()
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(framebuffer);
}
