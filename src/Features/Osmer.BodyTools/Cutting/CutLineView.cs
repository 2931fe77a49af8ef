using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Shows the drawn line, dashed between two marks, and a button on each side of it.</summary>
/// <param name="surface">Covers the body.</param>
internal sealed class CutLineView(UiComponent surface)
{
    private const float DashPitch = 32;
    private const float ButtonGap = 32;

    /// <summary>The buttons keep clear of panels.</summary>
    private const float PanelGap = 16;

    /// <summary>If they can, they also keep away from the edges, where single buttons stand.</summary>
    private const float Margin = 150;

    private readonly UiComponent line = surface.Require<UiComponent>("line");

    public UiButton Btn1 { get; } = surface.Require<UiButton>("Btn1");

    public UiButton Btn2 { get; } = surface.Require<UiButton>("Btn2");

    public void Show(CutLine drawn)
    {
        var (start, end) = (ToSurface(drawn.start), ToSurface(drawn.end));
        var dashes = line.Require<UiList>("XuXian");
        line.Width = Vector2.Distance(start, end);
        dashes.ItemCount = (int)(line.Width / DashPitch) + 1;
        (line.X, line.Y, line.Rotation, line.Visible) = (start.X, start.Y - line.Height / 2, -drawn.SetRot(), true);
    }

    public void OfferSides(CutLine drawn)
    {
        var below = drawn.Below with { Y = -drawn.Below.Y };
        var size = new Vector2(Btn1.Width, Btn1.Height);
        var offset = below * (Vector2.Dot(size / 2, Vector2.Abs(below)) + ButtonGap);
        var reach = Vector2.Abs(offset) + size / 2;
        var room = UIManager.Ui.Room.AroundMiddle(keepsHeight: true);
        var (from, to) = (surface.FromRoot(new(room.X, room.Y)) + new Vector2(PanelGap) + reach, surface.FromRoot(new(room.Right, room.Top)) - new Vector2(PanelGap) - reach);
        var (least, most) = (Vector2.Max(from, new Vector2(Margin) + reach), Vector2.Min(to, new Vector2(surface.Width, surface.Height) - new Vector2(Margin) - reach));

        // At the line's end, or as near to it as there is room.
        var (start, end) = (ToSurface(drawn.start), ToSurface(drawn.end));
        var place = Enumerable.Range(0, 21).Select(step => Vector2.Lerp(end, start, step / 20f)).MinBy(point => Vector2.Distance(point, Vector2.Clamp(point, least, most)));
        place = Vector2.Clamp(place, from, to);
        Put(Btn1, place + offset - size / 2);
        Put(Btn2, place - offset - size / 2);
    }

    public void Hide() => line.Visible = Btn1.Visible = Btn2.Visible = false;

    private static void Put(UiButton button, Vector2 place) => (button.X, button.Y, button.Visible) = (place.X, place.Y, true);

    private Vector2 ToSurface(Vector2 pixel) => surface.FromRoot(UIManager.Ui.FromScreen(pixel));
}
