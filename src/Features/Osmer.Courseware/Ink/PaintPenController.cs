using System.Numerics;
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Lets a glowing point trace a line or an ellipse of the page, once in a visit.</summary>
public sealed class PaintPenController(PaintPenElement ppe) : BaseController("ppe_" + ppe.id, ppe)
{
    /// <summary>Counted by the clock, so that it is as fast on every screen.</summary>
    private const float PointsPerSecond = 60;

    /// <summary>A little more than a turn, so that the ends overlap.</summary>
    private const int EllipseDegrees = 380;
    private const int DegreesPerPoint = 4;

    /// <summary>Design pixels; a line has a point for each of its pixels, so the point rests at its end for two thirds of the time.</summary>
    private const float LineStride = 3;

    /// <summary>Long enough for the whole shape to be seen.</summary>
    private const float GlowSeconds = 3;
    private const float GlowWidth = 0.008f;

    private static readonly Colour Glow = Colour.FromHex("FFB300");

    private double runSeconds;
    private int index;
    private bool isParticlesPlaying;
    private bool isShowEd;

    public InkTrail Particles { get; private set; } = null!;

    private Vector2 Size => new(Record.w, Record.h);

    private bool IsEllipse => ppe.type == "ELLIPSE";

    private int PointCount => IsEllipse ? EllipseDegrees / DegreesPerPoint : ppe.type == "LINE" ? (int)Size.Length() : 0;

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        Particles = Holder.AddComponent(new InkTrail { Colour = Glow, Width = GlowWidth, Lifetime = GlowSeconds });
    }

    public override void Init()
    {
        base.Init();
        isShowEd = Particles.IsPaused = false;
    }

    public override void Do(float slideTime)
    {
        if (slideTime >= Record.appearTime && !isShowEd) isShowEd = isParticlesPlaying = true;
        if (slideTime >= Record.endTime) GoDie(slideTime);
    }

    public override void Update()
    {
        if (!isParticlesPlaying || !PPTController.IsPlaying) return;
        runSeconds += Holder.World.Clock.FrameTime;
        for (; index < runSeconds * PointsPerSecond; index++)
        {
            if (index >= PointCount)
            {
                GoDie(0);
                return;
            }

            var point = PointAt(index);
            var onScreen = PPTGlobal.GetPPTShapeWindowinScreen(point.X, point.Y, 0, 0);
            Particles.MoveTo(new Vector2(onScreen.X, onScreen.Y));
        }
    }

    public override bool DoAnimation(PPTAnimation step) => false;

    public override void GoDie(float slideTime)
    {
        (index, runSeconds, isParticlesPlaying) = (0, 0, false);
        Particles.Clear();
    }

    public override void Pause() => Particles.IsPaused = true;

    public override void Begin() => Particles.IsPaused = false;

    public override void QuicklyComeIntoBowl(XElement slideNode)
    {
    }

    /// <summary>In design pixels. An ellipse runs against the clock from its right end, a line from the top right to the bottom left.</summary>
    private Vector2 PointAt(int number)
    {
        var corner = new Vector2(Record.x, Record.y);
        if (!IsEllipse)
        {
            var share = Math.Min(number * LineStride / Size.Length(), 1);
            return corner + Size * new Vector2(1 - share, share);
        }

        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(number * DegreesPerPoint));
        return corner + Size / 2 * new Vector2(1 + cosine, 1 - sine);
    }
}
