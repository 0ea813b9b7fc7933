/*
 * Wraps a raylib shader, compiled on construction, so the window must be open by then. Call Use
 * before any Set, since uniforms go to the program in use; locations are looked up once by name
 * and remembered.
 */
using System.Numerics;
using Raylib_cs;

namespace Musette.Desktop.Space;

/// <summary>A compiled pair of shaders. Values are set by name while it is in use.</summary>
sealed unsafe class ShaderProgram(string vertex, string fragment) : IDisposable
{
    readonly Shader shader = Raylib.LoadShaderFromMemory(vertex, fragment);
    readonly Dictionary<string, int> locations = [];

    /// <summary>
    /// After a failed compilation raylib hands back its default shader.
    /// </summary>
    public bool Compiled => shader.Id != 0 && shader.Id != Rlgl.GetShaderIdDefault();

    public void Use() => Rlgl.EnableShader(shader.Id);

    public void Set(string name, float value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Float, 1);

    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Find(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    /// <summary>
    /// System.Numerics keeps translation in the bottom row; the shaders multiply column vectors and
    /// need it in the last column.
    /// </summary>
    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    public void SetTexture(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        // The sampler takes the slot number, not the texture's id. The slot stays active
        // afterwards.
        Rlgl.SetUniform(Find(name), &slot, (int)ShaderUniformDataType.Int, 1);
    }

    public void Dispose() => Raylib.UnloadShader(shader);

    /// <summary>
    /// A name that the shader lacks gives -1, which OpenGL ignores, so all variants can be given
    /// the same values.
    /// </summary>
    int Find(string name) => locations.TryGetValue(name, out var found) ? found : locations[name] = Raylib.GetShaderLocation(shader, name);
}
