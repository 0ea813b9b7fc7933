using System.Numerics;
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>Draws a <see cref="View3D"/> into the open window: two shadow maps, the meshes, the sky behind them, the labels.</summary>
public sealed class Renderer3D : IDisposable
{
    const int PictureSlot = 0, NearShadowSlot = 1, FarShadowSlot = 2;

    readonly ShaderProgram lit = new(Shaders.MeshVertex, Shaders.MeshFragment);
    readonly ShaderProgram depth = new(Shaders.MeshVertex, Shaders.DepthFragment);
    readonly ShaderProgram sky = new(Shaders.SkyVertex, Shaders.SkyFragment);
    readonly ShaderProgram label = new(Shaders.LabelVertex, Shaders.LabelFragment);
    readonly ShadowMap nearShadow = new(), farShadow = new();
    readonly MeshDrawer meshes = new();
    readonly GpuCache<Picture3D, Texture2D> pictures = new(Load, Raylib.UnloadTexture);
    readonly DrawList draws = new();
    readonly uint noVertices = Rlgl.LoadVertexArray();
    readonly bool usable;

    public Renderer3D(ILog log)
    {
        usable = lit.Compiled && depth.Compiled && sky.Compiled && label.Compiled;
        if (!usable)
            log.Write("Error en Renderer3D: the graphics driver refused the shaders, so the road is not drawn");
    }

    /// <summary>Call between the start of a frame and its 2D drawing, with the size of the framebuffer in pixels.</summary>
    public void Draw(View3D view, int width, int height)
    {
        if (!usable || width <= 0 || height <= 0)
            return;
        view.Aspect = (float)width / height;
        draws.Gather(view);
        meshes.Send(draws.Instances);

        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        DrawShadows(view, nearShadow, draws.NearShadows);
        DrawShadows(view, farShadow, draws.FarShadows);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.ClearScreenBuffers();
        DrawMeshes(view);
        DrawSky(view);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        DrawLabels(view, new(width, height));

        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        meshes.EndFrame();
        pictures.EndFrame();
    }

    public void Dispose()
    {
        foreach (var owned in new IDisposable[] { lit, depth, sky, label, nearShadow, farShadow, meshes, pictures })
            owned.Dispose();
        Rlgl.UnloadVertexArray(noVertices);
    }

    void DrawShadows(View3D view, ShadowMap map, Pass casters)
    {
        map.Begin();
        depth.Use();
        depth.Set("projection", casters.Projection);
        depth.Set("eye", view.Camera.Eye);
        depth.Set("sinking", new Vector3(View3D.Horizon, View3D.Reach, 0));
        casters.Calls.ForEach(meshes.Draw);
    }

    void DrawMeshes(View3D view)
    {
        // The mountains stand much nearer than they seem, and would drown in the haze of their true distance.
        const float backdropClearness = 2.1f;
        var light = view.Light;
        var haze = light.Haze.Linear;
        var blueHaze = light.Haze.Mixed(light.MidSky, 0.55f).Linear;
        lit.Use();
        lit.Set("projection", draws.Seen.Projection);
        lit.Set("eye", view.Camera.Eye);
        lit.Set("toSun", light.ToSun);
        lit.Set("sun", light.Sun);
        lit.Set("fromSky", light.FromSky);
        lit.Set("fromGround", light.FromGround);
        lit.Set("toNear", draws.NearShadows.Projection);
        lit.Set("toFar", draws.FarShadows.Projection);
        lit.Set("shadowTexels", new Vector3(
            DrawList.ShadowTexel(view.FocusRadius), DrawList.ShadowTexel(DrawList.FarShadowRadius), DrawList.ShadowSize));
        lit.SetTexture("nearShadow", NearShadowSlot, nearShadow.Texture);
        lit.SetTexture("farShadow", FarShadowSlot, farShadow.Texture);
        lit.SetTexture("picture", PictureSlot, Rlgl.GetTextureIdDefault());
        foreach (var call in draws.Seen.Calls)
        {
            lit.Set("sinking", new Vector3(View3D.Horizon, View3D.Reach, call.Mesh.IsBackdrop ? 0 : 1));
            lit.Set("haze", call.Mesh.IsBackdrop ? blueHaze : haze);
            lit.Set("hazeDistance", light.HazeDistance * (call.Mesh.IsBackdrop ? backdropClearness : 1));
            if (call.Mesh.Picture is { } picture)
                Rlgl.EnableTexture(pictures[picture].Id);
            meshes.Draw(call);
        }
    }

    void DrawSky(View3D view)
    {
        var ahead = view.Camera.Forward;
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        var spread = MathF.Tan(float.DegreesToRadians(view.Camera.FieldOfView) / 2);
        Rlgl.EnableVertexArray(noVertices);
        sky.Use();
        sky.Set("ahead", ahead);
        sky.Set("right", right * spread * view.Aspect);
        sky.Set("up", Vector3.Cross(ahead, right) * spread);
        sky.Set("haze", view.Light.Haze.Linear);
        sky.Set("horizon", view.Light.Horizon.Linear);
        sky.Set("midSky", view.Light.MidSky.Linear);
        sky.Set("zenith", view.Light.Zenith.Linear);
        sky.Set("clouds", view.Light.Clouds.Linear);
        Rlgl.DrawVertexArray(0, 3);
    }

    void DrawLabels(View3D view, Vector2 screen)
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableVertexArray(noVertices);
        label.Use();
        foreach (var (picture, foot, height, opacity) in view.Labels)
        {
            var size = new Vector2(height * screen.Y * picture.Width / picture.Height / screen.X, height);
            label.SetTexture("picture", PictureSlot, pictures[picture].Id);
            label.Set("topLeft", new Vector3(foot - size * new Vector2(0.5f, 1), 0));
            label.Set("size", new Vector3(size, 0));
            label.Set("opacity", opacity);
            Rlgl.DrawVertexArray(0, 6);
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    static unsafe Texture2D Load(Picture3D picture)
    {
        Texture2D texture;
        fixed (byte* pixels = picture.Pixels)
            texture = Raylib.LoadTextureFromImage(new()
            {
                Data = pixels, Width = picture.Width, Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
        Raylib.GenTextureMipmaps(ref texture);
        Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
        Raylib.SetTextureFilter(texture, TextureFilter.Anisotropic8X);
        Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
        return texture;
    }
}
