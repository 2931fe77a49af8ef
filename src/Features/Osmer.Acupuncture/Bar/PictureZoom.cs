using System.Numerics;
using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Lets wheel and two fingers enlarge a picture inside its frame, and a drag move it.</summary>
internal sealed class PictureZoom
{
    private const float Largest = 4, WheelStep = 1.2f;
    private const int RestingFrames = 10;

    private readonly UiObject frame, picture;
    private float? spread;
    private int framesAtRest;
    private (float Scale, float X, float Y)? wanted;

    public PictureZoom(UiObject frame, UiObject picture)
    {
        (this.frame, this.picture) = (frame, picture);
        picture.Pivot = new(0.5f);
        frame.OnDragMove.Add(drag => Set(picture.Scale.X, picture.Shift + drag.Movement));
    }

    /// <summary>What is seen of the picture whenever it has come to rest: its scale, and its shift in parts of its size.</summary>
    public (float Scale, float X, float Y) Detail { get; private set; } = (1, 0, 0);

    /// <summary>Shows such a detail, as soon as the picture has its size.</summary>
    public void Show((float Scale, float X, float Y) detail)
    {
        wanted = picture.Width > 0 ? null : detail;
        if (wanted is null) Set(detail.Scale, picture.Size * new Vector2(detail.X, detail.Y));
    }

    public void Reset()
    {
        (wanted, Detail) = (null, (1, 0, 0));
        Set(1, default);
    }

    public void Follow(InputState input)
    {
        if (wanted is { } detail) Show(detail);

        float? now = input.Touches is [var first, var second] && Holds(first.Position) ? Vector2.Distance(first.Position, second.Position) : null;
        if (now > 0 && spread > 0) Enlarge(now.Value / spread.Value);
        spread = now;
        if (input.Wheel.Y != 0 && Holds(input.MousePosition)) Enlarge(MathF.Pow(WheelStep, input.Wheel.Y));
        if (++framesAtRest == RestingFrames) Detail = (picture.Scale.X, picture.Shift.X / picture.Width, picture.Shift.Y / picture.Height);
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
        framesAtRest = 0;
    }
}
