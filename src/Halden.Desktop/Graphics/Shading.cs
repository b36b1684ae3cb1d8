using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// A vertex shader and a fragment shader, with the locations of their uniforms. Both shaders are compiled when they are first used.
/// </summary>
internal sealed unsafe class Shading(string vertex, string fragment, string options = "") : IDisposable
{
    private const int Float = 0, Float2 = 1, Float3 = 2, Float4 = 3, Int = 4;
    private readonly Dictionary<string, int> uniforms = [];
    private uint id;

    public void Use()
    {
        if (id == 0)
            Build();
        if (id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The graphics driver can't compile the shaders {vertex} and {fragment}. The log above says why. A newer driver may help.");
        Rlgl.EnableShader(id);
    }

    public void Set(string name, float value) => Rlgl.SetUniform(FindUniform(name), &value, Float, 1);
    public void Set(string name, int value) => Rlgl.SetUniform(FindUniform(name), &value, Int, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(FindUniform(name), &value, Float2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(FindUniform(name), &value, Float3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(FindUniform(name), &value, Float4, 1);
    public void Set(string name, Color value) => Rlgl.SetUniform(FindUniform(name), &value, Float4, 1);

    /// <summary>Sets a matrix. The shader has to multiply in this order: <c>vector * matrix</c>.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(FindUniform(name), value);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Rlgl.SetUniform(FindUniform(name), first, Float4, values.Length);
    }

    /// <summary>Binds a texture to a slot and tells the shader which slot that is.</summary>
    public void Set(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
    }

    public void Dispose()
    {
        if (id != 0 && id != Rlgl.GetShaderIdDefault())
            Rlgl.UnloadShaderProgram(id);
    }

    private void Build()
    {
        fixed (byte* vertexCode = Code(vertex, options), fragmentCode = Code(fragment, options))
            id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        // A driver that has refused a shader once will always refuse it. So the default shader is used from now on.
        if (id == 0)
            id = Rlgl.GetShaderIdDefault();
    }

    private int FindUniform(string name)
    {
        if (uniforms.TryGetValue(name, out var place))
            return place;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return uniforms[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    private static byte[] Code(string file, string options) => Encoding.ASCII.GetBytes(
        $"#version 330\n#extension GL_ARB_texture_gather : enable\n{options}\n{Read("common.glsl")}\n{Read(file).Replace("#include light.glsl", Read("light.glsl"))}\0");

    private static string Read(string file)
    {
        using var stream = typeof(Shading).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"The shader {file} isn't built into the program. Check its name, and the embedded resources of Halden.Desktop.csproj.");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
