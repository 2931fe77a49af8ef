using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A program for the graphics card, made of two of our shader files when it is first used: many never are.</summary>
/// <param name="gl">The card.</param>
/// <param name="vertexFile">The file of the vertex shader.</param>
/// <param name="fragmentFile">The file of the fragment shader.</param>
/// <param name="defines">Lines put before both, such as "#define TEXTURED".</param>
internal sealed class ShaderProgram(GL gl, string vertexFile, string fragmentFile, string defines = "") : IDisposable
{
    private readonly Dictionary<string, int> uniforms = [];
    private uint handle;

    /// <summary>The place of a uniform; -1, which the card ignores, when the program doesn't use it.</summary>
    public int this[string name]
    {
        get
        {
            if (uniforms.TryGetValue(name, out var place)) return place;
            return uniforms[name] = gl.GetUniformLocation(Handle, name);
        }
    }

    private uint Handle => handle != 0 ? handle : handle = Link();

    public void Use() => gl.UseProgram(Handle);

    public void Dispose() => gl.DeleteProgram(handle);

    private uint Link()
    {
        var program = gl.CreateProgram();
        var vertex = Compile(ShaderType.VertexShader, vertexFile);
        var fragment = Compile(ShaderType.FragmentShader, fragmentFile);
        gl.AttachShader(program, vertex);
        gl.AttachShader(program, fragment);
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertexFile} and {fragmentFile} don't fit together: {gl.GetProgramInfoLog(program)}");
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        return program;
    }

    private uint Compile(ShaderType type, string file)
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
