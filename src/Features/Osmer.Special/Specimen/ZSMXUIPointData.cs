using System.Numerics;
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The number of one point of a specimen; it stands beside it at the end of a line, for it would cover a small opening.</summary>
internal sealed class ZSMXUIPointData
{
    private const int NumberLength = 3;

    /// <summary>From the point to the middle of its number.</summary>
    private const float Reach = 84;

    private readonly Entity point;
    private readonly PanelRect line;

    public ZSMXUIPointData(Entity template, Entity target)
    {
        (point, Target) = (template.Clone(template.Parent), target);
        Button = point.GetInChildren<PanelButton>(includeInactive: true)!;
        line = point.Find("line")!.Get<PanelRect>()!;
        point.Name = Button.Entity.Name = target.Name;
        Button.Drawn.Title = string.Concat(target.Name.TakeLast(NumberLength).Where(char.IsAsciiDigit));
    }

    /// <summary>The point on the specimen.</summary>
    public Entity Target { get; }

    public PanelButton Button { get; }

    public ZSMXUIPointState pointState { get; set; }

    /// <summary>Goes to where its point is seen, unless something lies between that and the camera; its number stands away from <paramref name="middle"/>.</summary>
    public void Follow(Camera camera, Vector2 middle)
    {
        var place = Target.Transform.Position;
        var way = camera.Transform.Position - place;
        var onScreen = camera.WorldToScreen(place);
        var isSeen = pointState != ZSMXUIPointState.Hide && onScreen.Z > 0
            && !camera.World.Rays.Cast(new Ray(place, Vector3.Normalize(way)), out _, way.Length(), BodyHits.Layers);
        point.SetActive(isSeen);
        if (!isSeen) return;
        var fromMiddle = UIManager.Ui.PageFromScreen(onScreen.AsVector2()) - UIManager.Ui.Pages.Size / 2;
        point.Get<PanelRect>()!.AnchoredPosition = fromMiddle with { Y = -fromMiddle.Y };
        var outward = onScreen.AsVector2() - middle;
        StandTowards(MathF.Atan2(outward.Y, outward.X));
    }

    private void StandTowards(float angle)
    {
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        Button.Rect.AnchoredPosition = way * Reach;
        line.AnchoredPosition = way * line.Width / 2;
        line.Node.Rotation = -float.RadiansToDegrees(angle);
    }
}
