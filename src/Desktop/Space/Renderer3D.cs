/*
 * Renders one frame of a 3D view in a fixed order: shadow maps from the sun, lit meshes, the sky,
 * then flat labels. Gather fills the draw list and Send uploads its instances before any pass,
 * because the shadow and mesh passes all draw from that one buffer. When the detail asks for
 * multisampling or fewer rows than the window has, meshes and sky go to an offscreen backstage
 * that is then stretched over the window. Shader variants, pictures and shadow maps are made on
 * first use and kept between frames.
 */
using System.Numerics;
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>Draws a <see cref="View3D"/> into the open window: the shadow maps, the meshes, the sky behind them, the labels.</summary>
public sealed class Renderer3D : IDisposable
{
    const int PictureSlot = 0, NearShadowSlot = 1, FarShadowSlot = 2;

    readonly Dictionary<(bool Pictured, int Shadows), ShaderProgram> lit = [];
    readonly ShaderProgram depth = new(Shaders.DepthVertex, Shaders.DepthFragment);
    readonly ShaderProgram sky = new(Shaders.SkyVertex, Shaders.SkyFragment);
    readonly ShaderProgram label = new(Shaders.LabelVertex, Shaders.LabelFragment);
    readonly ShadowMap nearShadow = new(), farShadow = new();
    readonly MeshDrawer meshes = new();
    readonly GpuCache<Picture3D, Texture2D> pictures;
    readonly DrawList draws = new();
    /// <summary>
    /// An empty vertex array: the sky and flat shaders make their corners from gl_VertexID, but a
    /// core profile still needs an array bound to draw.
    /// </summary>
    readonly uint noVertices = Rlgl.LoadVertexArray();
    readonly bool usable;
    Backstage? backstage;
    bool sharpAtASlant;

    public Renderer3D(ILog log)
    {
        // Made here and not in a field initialiser because Load is an instance method, which reads
        // sharpAtASlant.
        pictures = new(Load, Raylib.UnloadTexture);
        // Compiles the most demanding lit variant up front as a probe; Lit compiles other variants
        // when a call first needs them.
        usable = Lit(pictured: true, Detail.Finest.Shadows).Compiled && depth.Compiled && sky.Compiled && label.Compiled;
        if (!usable)
            log.Write("Error en Renderer3D: the graphics driver refused the shaders, so the road is not drawn");
    }

    /// <summary>Call between the start of a frame and its 2D drawing, with the size of the framebuffer in pixels.</summary>
    public void Draw(View3D view, int width, int height)
    {
        if (!usable || width <= 0 || height <= 0)
            return;
        view.Aspect = (float)width / height;
        Prepare(view.Detail, width, height);
        draws.Gather(view);
        meshes.Send(draws.Instances);

        // Flushes what raylib has queued for 2D, which would otherwise be drawn later under the
        // state changed below.
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        // Both sides of a triangle are drawn; the mesh shader turns normals towards the eye to
        // light them.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        if (view.Detail.Shadows > 0)
            DrawShadows(view, nearShadow, draws.NearShadows);
        if (view.Detail.Shadows > 1)
            DrawShadows(view, farShadow, draws.FarShadows);
        // The shadow passes leave their own framebuffer bound, so this is needed even without a
        // backstage; 0 is the window.
        Rlgl.EnableFramebuffer(backstage?.Framebuffer ?? 0);
        Rlgl.Viewport(0, 0, backstage?.Shape.Width ?? width, backstage?.Shape.Height ?? height);
        Rlgl.ClearScreenBuffers();
        DrawMeshes(view);
        // The sky lies at the far plane, so after the meshes the depth test limits it to pixels
        // that none of them covered.
        DrawSky(view);
        Rlgl.DisableDepthTest();
        Rlgl.Viewport(0, 0, width, height);
        // Framebuffer textures start at the bottom row. Starting at y = 1 with a height of -1 puts
        // that row at the bottom of the window.
        if (backstage is not null)
            DrawFlat(backstage.Finish(), topLeft: Vector2.UnitY, size: new(1, -1), opacity: 1);
        Rlgl.EnableColorBlend();
        DrawLabels(view);

        // Hands back the state that raylib's own 2D drawing expects.
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        meshes.EndFrame();
        pictures.EndFrame();
    }

    public void Dispose()
    {
        foreach (var owned in lit.Values.Concat<IDisposable?>([depth, sky, label, nearShadow, farShadow, meshes, pictures, backstage]))
            owned?.Dispose();
        Rlgl.UnloadVertexArray(noVertices);
    }

    void Prepare(Detail detail, int width, int height)
    {
        // The filter is fixed when a picture is loaded, so a change of sharpness drops them all,
        // to be loaded again under the new flag.
        if (sharpAtASlant != detail.Multisampled)
            pictures.Clear();
        sharpAtASlant = detail.Multisampled;
        var rows = Math.Min(height, detail.MostRows);
        // Keeps the window's proportions: 1920 by 1080 with at most 720 rows gives 1280 columns. A
        // very narrow window still gets one.
        var columns = Math.Max(1, width * rows / height);
        if (backstage?.Shape == (columns, rows, detail.Multisampled))
            return;
        backstage?.Dispose();
        backstage = detail.Multisampled || rows < height ? new(columns, rows, detail.Multisampled) : null;
    }

    /// <summary>
    /// Each combination is compiled once and kept until Dispose.
    /// </summary>
    ShaderProgram Lit(bool pictured, int shadows) =>
        lit.GetValueOrDefault((pictured, shadows)) ?? (lit[(pictured, shadows)] = Shaders.ForMeshes(pictured, shadows));

    /// <summary>
    /// Uses the instances already sent, and leaves the map's framebuffer and viewport in force.
    /// </summary>
    void DrawShadows(View3D view, ShadowMap map, Pass casters)
    {
        map.Begin(view.Detail.ShadowSize);
        depth.Use();
        depth.Set("projection", casters.Projection);
        depth.Set("eye", view.Camera.Eye);
        casters.Calls.ForEach(meshes.Draw);
    }

    void DrawMeshes(View3D view)
    {
        (ShaderProgram Program, bool IsBackdrop)? inUse = null;
        foreach (var call in draws.Seen.Calls)
        {
            // Calls that take no shadows use the variant without shadow code, whatever the detail.
            var program = Lit(call.Mesh.Picture is not null, call.TakesShadows ? view.Detail.Shadows : 0);
            // Uniforms are set again only when the program or the backdrop flag changes. The first
            // call always differs from null.
            if (inUse != (program, call.Mesh.IsBackdrop))
                Light(program, view, call.Mesh.IsBackdrop);
            inUse = (program, call.Mesh.IsBackdrop);
            // Binds to the active slot, which is PictureSlot because Light sets "picture" last.
            if (call.Mesh.Picture is { } picture)
                Rlgl.EnableTexture(pictures[picture].Id);
            meshes.Draw(call);
        }
    }

    void Light(ShaderProgram program, View3D view, bool isBackdrop)
    {
        // The mountains stand much nearer than they seem, and would drown in the haze of their true distance.
        const float backdropClearness = 2.1f;
        var light = view.Light;
        var texels = view.Detail.ShadowSize;
        program.Use();
        program.Set("projection", draws.Seen.Projection);
        program.Set("eye", view.Camera.Eye);
        program.Set("toSun", light.ToSun);
        program.Set("sun", light.Sun);
        program.Set("fromSky", light.FromSky);
        program.Set("fromGround", light.FromGround);
        // A strength of 0 keeps the backdrop from sinking with distance as other meshes do.
        program.Set("sinking", new Vector3(View3D.Horizon, View3D.Reach, isBackdrop ? 0 : 1));
        program.Set("haze", light.Haze.Mixed(light.MidSky, isBackdrop ? 0.55f : 0).Linear);
        program.Set("hazeDistance", light.HazeDistance * (isBackdrop ? backdropClearness : 1));
        program.Set("toNear", draws.NearShadows.Projection);
        program.Set("toFar", draws.FarShadows.Projection);
        // A map spans twice its radius, so this is the width of one texel in world units, by which
        // the shader pushes its lookups off the surface.
        program.Set("shadowTexels", new Vector3(2 * view.FocusRadius / texels, 2 * DrawList.FarShadowRadius / texels, texels));
        program.SetTexture("nearShadow", NearShadowSlot, nearShadow.Texture);
        program.SetTexture("farShadow", FarShadowSlot, farShadow.Texture);
        program.SetTexture("picture", PictureSlot, Rlgl.GetTextureIdDefault());
    }

    void DrawSky(View3D view)
    {
        var ahead = view.Camera.Forward;
        // The camera must not look straight up or down: the cross product would be zero and have
        // no direction.
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
        // Half the view's height at distance 1: a field of view of 90 degrees gives 1.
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
        sky.Set("cloudCover", view.Light.CloudCover);
        // One triangle with corners at -1 and 3 covers the whole screen.
        Rlgl.DrawVertexArray(0, 3);
    }

    void DrawLabels(View3D view)
    {
        // The label shader multiplies colour and alpha alike by the opacity, which calls for
        // premultiplied blending.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        foreach (var (picture, foot, height, opacity) in view.Labels)
        {
            // Sizes are fractions of the window: a picture of 200 by 100 at height 0.1 and aspect
            // 2 becomes 0.1 wide. The foot is its bottom centre.
            var size = new Vector2(height * picture.Width / picture.Height / view.Aspect, height);
            DrawFlat(pictures[picture].Id, foot - size * new Vector2(0.5f, 1), size, opacity);
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void DrawFlat(uint texture, Vector2 topLeft, Vector2 size, float opacity)
    {
        Rlgl.EnableVertexArray(noVertices);
        label.Use();
        label.SetTexture("picture", PictureSlot, texture);
        label.Set("topLeft", new Vector3(topLeft, 0));
        label.Set("size", new Vector3(size, 0));
        label.Set("opacity", opacity);
        Rlgl.DrawVertexArray(0, 6);
    }

    unsafe Texture2D Load(Picture3D picture)
    {
        Texture2D texture;
        // The pixels need to stay pinned only during the upload.
        fixed (byte* pixels = picture.Pixels)
            texture = Raylib.LoadTextureFromImage(new()
            {
                Data = pixels, Width = picture.Width, Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
        Raylib.GenTextureMipmaps(ref texture);
        // Trilinear filtering reads the mipmaps made just before. In raylib the anisotropic
        // setting adds to this filter and doesn't replace it.
        Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
        if (sharpAtASlant)
            Raylib.SetTextureFilter(texture, TextureFilter.Anisotropic8X);
        Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
        return texture;
    }
}
