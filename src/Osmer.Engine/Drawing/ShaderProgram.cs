using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A program for the graphics card, made of two of our shader files.</summary>
internal sealed class ShaderProgram : IDisposable
{
    private readonly GL gl;
    private readonly uint handle;
    private readonly Dictionary<string, int> uniforms = [];

    /// <param name="gl">The card.</param>
    /// <param name="vertexFile">The file of the vertex shader.</param>
    /// <param name="fragmentFile">The file of the fragment shader.</param>
    /// <param name="defines">Lines put before both, such as "#define TEXTURED".</param>
    public ShaderProgram(GL gl, string vertexFile, string fragmentFile, string defines = "")
    {
        this.gl = gl;
        handle = gl.CreateProgram();
        var vertex = Compile(ShaderType.VertexShader, vertexFile, defines);
        var fragment = Compile(ShaderType.FragmentShader, fragmentFile, defines);
        gl.AttachShader(handle, vertex);
        gl.AttachShader(handle, fragment);
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertexFile} and {fragmentFile} don't fit together: {gl.GetProgramInfoLog(handle)}");
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
    }

    /// <summary>The place of a uniform; -1, which the card ignores, when the program doesn't use it.</summary>
    public int this[string name]
    {
        get
        {
            if (uniforms.TryGetValue(name, out var place)) return place;
            return uniforms[name] = gl.GetUniformLocation(handle, name);
        }
    }

    public void Use() => gl.UseProgram(handle);

    public void Dispose() => gl.DeleteProgram(handle);

    private uint Compile(ShaderType type, string file, string defines)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file) ?? throw new FileNotFoundException("The shader isn't built in.", file);
        using var reader = new StreamReader(stream);
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, $"#version 330 core\n{defines}\n#line 1\n{reader.ReadToEnd()}");
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"{file}: {gl.GetShaderInfoLog(shader)}");
        return shader;
    }
}
