/*
 * Makes a render texture's canvas on its first lookup and returns the same one afterwards; only a
 * lookup that finds none frees the canvases of disposed targets.
 */
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Keeps a canvas for each texture that cameras draw into.</summary>
internal sealed class TargetStore(GL gl) : IDisposable
{
    private readonly Dictionary<RenderTexture, Canvas> canvases = [];

    public Canvas Find(RenderTexture target)
    {
        if (canvases.TryGetValue(target, out var canvas)) return canvas;
        ForgetDisposed();
        canvas = new Canvas(gl);
        canvas.Resize(target.Width, target.Height);
        // Lends the target the canvas's colour texture, so that TextureStore.Bind, which makes no
        // handle for a RenderTexture, has one to bind.
        target.Handle = canvas.Colours;
        target.Reader = () => Canvas.Read(gl, canvas.Finished, target.Width, target.Height);
        return canvases[target] = canvas;
    }

    public void Dispose()
    {
        foreach (var canvas in canvases.Values) canvas.Dispose();
    }

    private void ForgetDisposed()
    {
        foreach (var (target, canvas) in canvases.ToArray())
        {
            if (!target.IsDisposed) continue;
            canvas.Dispose();
            canvases.Remove(target);
        }
    }
}
