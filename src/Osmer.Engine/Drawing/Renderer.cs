using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Draws a world into the window: what its cameras see, and the overlay layers on top.</summary>
public sealed unsafe class Renderer : IDisposable
{
    private readonly GL gl;
    private readonly World world;
    private readonly TextureStore textures;
    private readonly PartPainter parts;
    private readonly OverlayPainter overlays;
    private readonly Canvas scene;

    public Renderer(GL gl, World world)
    {
        this.gl = gl;
        this.world = world;
        textures = new TextureStore(gl);
        parts = new PartPainter(gl, world, textures);
        overlays = new OverlayPainter(gl);
        scene = new Canvas(gl);
        IsSoftware = gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase);
        world.Draw += Draw;
    }

    /// <summary>The processor does the drawing, so triangles are dear.</summary>
    public bool IsSoftware { get; }

    /// <summary>How many bytes of new meshes go to the graphics card with each frame.</summary>
    public long UploadBytesPerFrame { get; set; } = 16 << 20;

    public int DrawCallCount => parts.DrawCallCount;

    public int PartCount => parts.PartCount;

    public int TriangleCount => parts.TriangleCount;

    /// <summary>Draws what changed; the window's own buffer is always filled.</summary>
    public void Draw()
    {
        var table = world.Drawings;
        world.PictureChanged = false;
        world.Poses.Refresh();
        textures.ForgetDisposed();
        if (parts.Send(UploadBytesPerFrame)) table.Touch();
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        if (table.SceneChanged || scene.Width != width || scene.Height != height) DrawScene(width, height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, scene.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, scene.Width, scene.Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        overlays.Paint(table.Overlays);
        if (table.Waiting.Count > 0) table.Touch();
    }

    public void Dispose()
    {
        world.Draw -= Draw;
        parts.Dispose();
        overlays.Dispose();
        textures.Dispose();
        scene.Dispose();
    }

    private void DrawScene(int width, int height)
    {
        world.Drawings.SceneChanged = false;
        scene.Resize(width, height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, scene.Framebuffer);
        parts.StartCounting();
        var cameras = world.Drawings.Cameras;
        if (cameras.Count == 0) Clear(Colour.Black, true);
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target is null) DrawCamera(cameras[i]);
        }
    }

    private void DrawCamera(Camera camera)
    {
        var rect = camera.PixelRect;
        int left = (int)MathF.Round(rect.X), bottom = (int)MathF.Round(rect.Y);
        int right = (int)MathF.Round(rect.Right), top = (int)MathF.Round(rect.Top);
        if (right <= left || top <= bottom) return;
        gl.Viewport(left, bottom, (uint)(right - left), (uint)(top - bottom));
        gl.Scissor(left, bottom, (uint)(right - left), (uint)(top - bottom));
        gl.Enable(EnableCap.ScissorTest);
        Clear(camera.ClearColour, camera.ClearsColour);
        gl.Disable(EnableCap.ScissorTest);
        parts.Paint(camera);
    }

    private void Clear(Colour colour, bool clearsColour)
    {
        gl.DepthMask(true);
        gl.ClearColor(colour.R, colour.G, colour.B, colour.A);
        gl.Clear(ClearBufferMask.DepthBufferBit | (clearsColour ? ClearBufferMask.ColorBufferBit : 0));
    }
}
