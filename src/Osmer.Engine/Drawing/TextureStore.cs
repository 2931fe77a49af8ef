/*
 * Gives a texture its handle in Bind, and sends the pixels only when Version differs from
 * SentVersion. Textures that got their handle here are listed in sent, and ForgetDisposed and
 * Dispose delete just those. A RenderTexture has to bring its own handle, and stays out of the
 * list.
 */
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Sends textures to the graphics card when they are first drawn, and forgets those that were disposed of.</summary>
internal sealed unsafe class TextureStore(GL gl) : IDisposable
{
    private readonly List<Texture> sent = [];

    public void Bind(Texture texture, TextureUnit unit)
    {
        gl.ActiveTexture(unit);
        if (texture.Handle == 0 && texture is not RenderTexture)
        {
            texture.Handle = gl.GenTexture();
            sent.Add(texture);
        }

        gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
        // A new texture has Version 1 and SentVersion 0, so it is sent; an Update then makes it 2
        // against 1, and the next Bind sends again.
        if (texture.SentVersion == texture.Version || texture.Picture is not { } picture) return;
        texture.SentVersion = texture.Version;
        fixed (byte* pixels = picture.Pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)picture.Width, (uint)picture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
    }

    public void ForgetDisposed()
    {
        // Backwards, since RemoveAt moves only entries behind i, which were already checked.
        for (var i = sent.Count - 1; i >= 0; i--)
        {
            if (!sent[i].IsDisposed) continue;
            Forget(sent[i]);
            sent.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var texture in sent) Forget(texture);
        sent.Clear();
    }

    private void Forget(Texture texture)
    {
        gl.DeleteTexture(texture.Handle);
        // With both at 0, a later Bind would make a new handle and send the pixels again.
        texture.Handle = 0;
        texture.SentVersion = 0;
    }
}
