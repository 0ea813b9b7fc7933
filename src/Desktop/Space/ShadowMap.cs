using System.Numerics;
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>What the sun sees of a square patch of the view.</summary>
sealed class ShadowMap : IDisposable
{
    public const int Size = 2048;

    const float Depth = 300;

    readonly uint framebuffer = Rlgl.LoadFramebuffer();

    public ShadowMap() =>
        Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);

    public uint Texture { get; } = Rlgl.LoadTextureDepth(Size, Size, false);

    /// <summary>For points measured from the eye.</summary>
    public Matrix4x4 Projection { get; private set; }

    public float TexelWidth { get; private set; }

    public void Aim(View3D view, Vector3 centre, float radius)
    {
        var fromSun = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -view.Light.ToSun, Vector3.UnitY);
        var shift = Vector3.Transform(view.Camera.Eye - centre, fromSun);
        TexelWidth = 2 * radius / Size;

        // The patch moves in whole texels, or the edges of standing shadows would crawl.
        float Remainder(int axis) => (float)Math.IEEERemainder(
            (double)centre.X * fromSun[0, axis] + (double)centre.Y * fromSun[1, axis] + (double)centre.Z * fromSun[2, axis], TexelWidth);

        Projection = fromSun
            * Matrix4x4.CreateTranslation(shift + new Vector3(Remainder(0), Remainder(1), 0))
            * Matrix4x4.CreateScale(1 / radius, 1 / radius, 1 / Depth);
    }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => Rlgl.UnloadFramebuffer(framebuffer);
}
