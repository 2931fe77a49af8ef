using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Lets wheel and two fingers enlarge a picture inside its frame, and a drag move it.</summary>
internal sealed class PictureZoom
{
    private const float Largest = 4, WheelStep = 1.2f;

    private readonly UiObject frame, picture;
    private float? spread;

    public PictureZoom(UiObject frame, UiObject picture)
    {
        (this.frame, this.picture) = (frame, picture);
        picture.Pivot = new(0.5f);
        frame.OnDragMove.Add(drag => Set(picture.Scale.X, picture.Shift + drag.Movement));
    }

    public void Reset() => Set(1, default);

    public void Follow(InputState input)
    {
        float? now = input.Touches is [var first, var second] && Holds(first.Position) ? Vector2.Distance(first.Position, second.Position) : null;
        if (now > 0 && spread > 0) Enlarge(now.Value / spread.Value);
        spread = now;
        if (input.Wheel.Y != 0 && Holds(input.MousePosition)) Enlarge(MathF.Pow(WheelStep, input.Wheel.Y));
    }

    private bool Holds(Vector2 screenPoint) =>
        frame.FromRoot(UIManager.Ui.FromScreen(screenPoint)) is { X: >= 0, Y: >= 0 } point && point.X <= frame.Width && point.Y <= frame.Height;

    private void Enlarge(float factor)
    {
        var scale = Math.Clamp(picture.Scale.X * factor, 1, Largest);
        Set(scale, picture.Shift * scale / picture.Scale.X);
    }

    private void Set(float scale, Vector2 shift)
    {
        var slack = picture.Size * (scale - 1) / 2;
        (picture.Scale, picture.Shift) = (new(scale), Vector2.Clamp(shift, -slack, slack));
    }
}
