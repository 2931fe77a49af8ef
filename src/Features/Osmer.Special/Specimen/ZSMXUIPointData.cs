using System.Numerics;
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The number that stands on one point of a specimen.</summary>
internal sealed class ZSMXUIPointData
{
    private const int NumberLength = 3;

    private readonly Entity point;

    public ZSMXUIPointData(Entity template, Entity target)
    {
        (point, Target) = (template.Clone(template.Parent), target);
        Button = point.GetInChildren<PanelButton>(includeInactive: true)!;
        point.Name = Button.Entity.Name = target.Name;
        Button.Drawn.Title = string.Concat(target.Name.TakeLast(NumberLength).Where(char.IsAsciiDigit));
    }

    /// <summary>The point on the specimen.</summary>
    public Entity Target { get; }

    public PanelButton Button { get; }

    public ZSMXUIPointState pointState { get; set; }

    /// <summary>Goes to where its point is seen, unless something lies between that and the camera.</summary>
    public void Follow(Camera camera)
    {
        var place = Target.Transform.Position;
        var way = camera.Transform.Position - place;
        var onScreen = camera.WorldToScreen(place);
        var isSeen = pointState != ZSMXUIPointState.Hide && onScreen.Z > 0
            && !camera.World.Rays.Cast(new Ray(place, Vector3.Normalize(way)), out _, way.Length(), BodyHits.Layers);
        point.SetActive(isSeen);
        if (!isSeen) return;
        var fromMiddle = UIManager.Ui.FromScreen(onScreen.AsVector2()) - UIManager.Ui.FromScreen(camera.World.Screen.Size / 2);
        point.Get<PanelRect>()!.AnchoredPosition = fromMiddle with { Y = -fromMiddle.Y };
    }
}
