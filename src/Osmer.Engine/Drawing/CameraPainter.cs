using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Paints what a camera sees, piece by piece; between two pieces others may draw into other pictures.</summary>
internal sealed class CameraPainter(GL gl, PartPainter parts, ShadePainter shades, PlatePainter plates)
{
    private const float ShadeReach = 0.11f;

    private Camera camera = null!;
    private Canvas canvas = null!;
    private Rect rect;
    private Stage stage = Stage.Over;
    private PiecePlace place;
    private bool isShaded, isAllSeen;

    /// <summary>Parts that others cover aren't drawn, which spares a processor half the work; a card draws them sooner than it could tell which they are.</summary>
    public bool LeavesCoveredOut { get; set; }

    /// <summary>Clears the camera's part of the canvas and chooses what it sees.</summary>
    /// <param name="seeing">The camera.</param>
    /// <param name="target">Where it draws.</param>
    /// <param name="enlarged">How many pixels are drawn for each that it has on the screen.</param>
    /// <param name="withShade">Whether hollows are shaded.</param>
    public void Begin(Camera seeing, Canvas target, float enlarged, bool withShade)
    {
        (camera, canvas, rect, isShaded) = (seeing, target, seeing.PixelRect.Times(enlarged).Rounded(), withShade);
        (stage, place) = (rect.Width <= 0 || rect.Height <= 0 ? Stage.Over : LeavesCoveredOut && !isShaded && camera.Target is null ? Stage.Seen : Stage.Solid, default);
        if (stage == Stage.Over) return;
        Return();
        gl.Scissor((int)rect.X, (int)rect.Y, (uint)rect.Width, (uint)rect.Height);
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        var colour = camera.ClearColour;
        gl.ClearColor(colour.R, colour.G, colour.B, colour.A);
        gl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | (camera.ClearsColour ? ClearBufferMask.ColorBufferBit : 0));
        gl.Disable(EnableCap.ScissorTest);
        parts.Look(camera, enlarged, canvas.Samples);
    }

    /// <summary>Leaves a picture as it is.</summary>
    public void Stop() => stage = Stage.Over;

    /// <summary>Makes the canvas the one that is drawn into, after others had theirs.</summary>
    public void Return()
    {
        if (stage == Stage.Over) return;
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.Viewport((int)rect.X, (int)rect.Y, (uint)rect.Width, (uint)rect.Height);
    }

    /// <summary>Paints the next piece; false when the picture is whole.</summary>
    public bool Paint()
    {
        switch (stage)
        {
            case Stage.Seen:
                if (place == default) isAllSeen = parts.ChooseSeen();
                if (parts.PaintChosen(ref place)) return true;
                if (isAllSeen) EndSolid();
                else (stage, place) = (Stage.Uncovered, default);
                return true;
            case Stage.Uncovered:
                if (place == default) isAllSeen = parts.ChooseUncovered(canvas);
                if (parts.PaintChosen(ref place)) return true;
                place = default;
                if (isAllSeen) EndSolid();
                return true;
            case Stage.Solid:
                if (!parts.PaintSolid(ref place)) EndSolid();
                return true;
            case Stage.Shade:
                if (shades.Paint(canvas, rect, camera.Projection, ShadeReach, ref place)) return true;
                (stage, place) = (Stage.Covered, default);
                Return();
                PaintOnSolid();
                return true;
            case Stage.Covered:
                if (!parts.PaintCovered(ref place)) (stage, place) = (Stage.Faded, default);
                return true;
            case Stage.Faded:
                if (parts.PaintFaded(ref place)) return true;
                if (camera.Target is not null) plates.Paint(camera);
                stage = Stage.Over;
                return false;
            default:
                return false;
        }
    }

    private void EndSolid()
    {
        (stage, place) = (isShaded ? Stage.Shade : Stage.Covered, default);
        if (!isShaded) PaintOnSolid();
    }

    private void PaintOnSolid()
    {
        parts.PaintEnds();
        parts.PaintDecals();
        if (camera.ShowsOutlines) parts.PaintOutlines();
    }

    private enum Stage
    {
        /// <summary>What the last picture showed: it covers nearly all that it didn't.</summary>
        Seen,

        /// <summary>What has come to sight since.</summary>
        Uncovered,
        Solid,
        Shade,
        Covered,
        Faded,
        Over,
    }
}
