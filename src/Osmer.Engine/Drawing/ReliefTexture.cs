using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>A cube of chance that repeats in space: three values tilt a surface, the fourth mottles it. Being solid, it needs no texture coordinates and has no seams.</summary>
internal sealed unsafe class ReliefTexture : IDisposable
{
    private const int Side = 32;

    private readonly GL gl;
    private readonly uint texture;

    public ReliefTexture(GL gl)
    {
        this.gl = gl;
        texture = gl.GenTexture();
        Bind(TextureUnit.Texture1);
        var values = new byte[Side * Side * Side * 4];
        new Random(1).NextBytes(values);
        fixed (byte* texels = values)
            gl.TexImage3D(TextureTarget.Texture3D, 0, InternalFormat.Rgba8, Side, Side, Side, 0, PixelFormat.Rgba, PixelType.UnsignedByte, texels);
        gl.TexParameter(TextureTarget.Texture3D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
    }

    public void Bind(TextureUnit unit)
    {
        gl.ActiveTexture(unit);
        gl.BindTexture(TextureTarget.Texture3D, texture);
    }

    public void Dispose() => gl.DeleteTexture(texture);
}
