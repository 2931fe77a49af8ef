using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Wipes out all of the interface that lies below it, so that the picture behind is seen.</summary>
public sealed class UiOpening : UiObject
{
    protected override bool IsGround => true;

    protected override void Draw(Painter painter)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.Clear };
        painter.Canvas.DrawRect(Box, paint);
    }
}
