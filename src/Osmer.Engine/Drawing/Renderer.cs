using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Draws a world into the window: what its cameras see, and the overlay layers on top.</summary>
public sealed unsafe class Renderer : IDisposable
{
    private const int FineSamples = 4;
    private const int StillFrames = 6;
    private const float ShadeReach = 0.11f;

    private readonly GL gl;
    private readonly World world;
    private readonly TextureStore textures;
    private readonly PartPainter parts;
    private readonly ShadePainter shades;
    private readonly OverlayPainter overlays;
    private readonly Canvas scene;
    private readonly Dictionary<RenderTexture, Canvas> targets = [];
    private Refinement refinement;
    private bool isFine;
    private int unchangedFrames;

    public Renderer(GL gl, World world)
    {
        this.gl = gl;
        this.world = world;
        textures = new TextureStore(gl);
        parts = new PartPainter(gl, world, textures);
        shades = new ShadePainter(gl);
        overlays = new OverlayPainter(gl);
        scene = new Canvas(gl);
        IsSoftware = gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase);
        refinement = IsSoftware ? Refinement.WhenStill : Refinement.Always;
        world.Draw += Draw;
        world.Screen.Reader = ReadScreen;
    }

    /// <summary>The processor does the drawing, so triangles are dear.</summary>
    public bool IsSoftware { get; }

    /// <summary>When edges are smoothed and hollows shaded.</summary>
    public Refinement Refinement
    {
        get => refinement;
        set
        {
            refinement = value;
            world.Drawings.Touch();
        }
    }

    public int DrawCallCount => parts.DrawCallCount;

    public int PartCount => parts.PartCount;

    public int TriangleCount => parts.TriangleCount;

    /// <summary>How long the last picture took the program itself, without the graphics driver.</summary>
    public TimeSpan OwnTime { get; private set; }

    /// <summary>Draws what changed, and refines what didn't; the window's own buffer is always filled.</summary>
    public void Draw()
    {
        var table = world.Drawings;
        var start = Stopwatch.GetTimestamp();
        Prepare();
        world.PictureChanged = false;
        if (table.SceneChanged || scene.Width != world.Screen.Width || scene.Height != world.Screen.Height)
        {
            unchangedFrames = 0;
            DrawScene(refinement == Refinement.Always);
            OwnTime = Stopwatch.GetElapsedTime(start) - parts.DriverTime;
        }
        else if (!isFine && refinement == Refinement.WhenStill && ++unchangedFrames >= StillFrames)
        {
            DrawScene(true);
        }

        Compose();
        if (table.Waiting.Count > 0) table.Touch();
        if (!isFine && refinement == Refinement.WhenStill) world.PictureChanged = true;
    }

    public void Dispose()
    {
        world.Draw -= Draw;
        world.Screen.Reader = null;
        parts.Dispose();
        shades.Dispose();
        overlays.Dispose();
        textures.Dispose();
        scene.Dispose();
        foreach (var target in targets.Values) target.Dispose();
    }

    private void Prepare()
    {
        world.Poses.Refresh();
        textures.ForgetDisposed();
        if (parts.Send(world.UploadMilliseconds)) world.Drawings.Touch();
    }

    private void DrawScene(bool fine)
    {
        world.Drawings.SceneChanged = false;
        isFine = fine;
        scene.Resize(world.Screen.Width, world.Screen.Height, fine ? FineSamples : 1);
        parts.StartCounting();
        var cameras = world.Drawings.Cameras;
        // Textures first, so that the screen shows their new pictures.
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Target is { IsDisposed: false } target) DrawCamera(cameras[i], FindCanvas(target), fine);
        if (cameras.Count == 0) Clear(scene, Colour.Black, true);
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Target is null) DrawCamera(cameras[i], scene, fine);
        scene.Finish(ClearBufferMask.ColorBufferBit);
    }

    private void DrawCamera(Camera camera, Canvas canvas, bool fine)
    {
        var rect = camera.PixelRect;
        int left = (int)MathF.Round(rect.X), bottom = (int)MathF.Round(rect.Y);
        int right = (int)MathF.Round(rect.Right), top = (int)MathF.Round(rect.Top);
        if (right <= left || top <= bottom) return;
        gl.Viewport(left, bottom, (uint)(right - left), (uint)(top - bottom));
        gl.Scissor(left, bottom, (uint)(right - left), (uint)(top - bottom));
        gl.Enable(EnableCap.ScissorTest);
        Clear(canvas, camera.ClearColour, camera.ClearsColour);
        gl.Disable(EnableCap.ScissorTest);
        parts.PaintSolid(camera);
        if (fine) shades.Paint(canvas, camera, ShadeReach);
        parts.PaintOutlines();
        parts.PaintFaded();
    }

    private void Clear(Canvas canvas, Colour colour, bool clearsColour)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.DepthMask(true);
        gl.ClearColor(colour.R, colour.G, colour.B, colour.A);
        gl.Clear(ClearBufferMask.DepthBufferBit | (clearsColour ? ClearBufferMask.ColorBufferBit : 0));
    }

    /// <summary>Lays scene and overlays together in the window's buffer.</summary>
    private void Compose()
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, scene.Finished);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, scene.Width, scene.Height, 0, 0, scene.Width, scene.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)scene.Width, (uint)scene.Height);
        overlays.Paint(world.Drawings.Overlays);
    }

    private Canvas FindCanvas(RenderTexture target)
    {
        if (targets.TryGetValue(target, out var canvas)) return canvas;
        ForgetDisposedTargets();
        canvas = new Canvas(gl);
        canvas.Resize(target.Width, target.Height);
        target.Handle = canvas.Colours;
        target.Reader = () => Read(canvas.Finished, target.Width, target.Height);
        return targets[target] = canvas;
    }

    private void ForgetDisposedTargets()
    {
        foreach (var (target, canvas) in targets.ToArray())
        {
            if (!target.IsDisposed) continue;
            canvas.Dispose();
            targets.Remove(target);
        }
    }

    private Picture ReadScreen(bool withOverlays)
    {
        Prepare();
        if (world.Drawings.SceneChanged || !isFine) DrawScene(refinement != Refinement.Never);
        if (!withOverlays) return Read(scene.Finished, scene.Width, scene.Height);
        Compose();
        return Read(0, scene.Width, scene.Height);
    }

    private Picture Read(uint framebuffer, int width, int height)
    {
        var picture = new Picture(width, height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
        var row = width * 4;
        fixed (byte* pixels = picture.Pixels)
        {
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
            // The card begins with the lowest row.
            var kept = new byte[row];
            for (int y = 0, other = height - 1; y < other; y++, other--)
            {
                var upper = new Span<byte>(pixels + y * row, row);
                var lower = new Span<byte>(pixels + other * row, row);
                upper.CopyTo(kept);
                lower.CopyTo(upper);
                kept.CopyTo(lower);
            }
        }

        return picture;
    }
}
