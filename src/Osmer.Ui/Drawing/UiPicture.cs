using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui;

/// <summary>Something that an image or a loader can show: a drawn icon or a photograph.</summary>
public abstract class UiPicture
{
    public abstract float Width { get; }

    public abstract float Height { get; }

    /// <summary>Whether the picture is one colour, which the theme chooses.</summary>
    public virtual bool IsIcon => false;

    internal abstract void Draw(SKCanvas canvas, SKRect place, Colour tint);
}
