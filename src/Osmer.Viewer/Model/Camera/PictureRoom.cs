namespace Osmer.Viewer.Models;

/// <summary>What panels leave free of a camera's picture, in shares of its height, counted from its middle.</summary>
/// <param name="Tall">The free room when a panel in a corner costs width.</param>
/// <param name="Wide">The same when it costs whatever is cheaper.</param>
/// <param name="Centre">The middle between the panels at both sides, from the picture's middle.</param>
/// <param name="Edge">Half the picture's width.</param>
public readonly record struct PictureRoom(Rect Tall, Rect Wide, float Centre, float Edge)
{
    /// <summary>The picture fills a frame on a page, which is small, and has no panels in it.</summary>
    public bool IsFrame { get; init; }

    /// <summary>Names stand beside the body from so far on, at both sides.</summary>
    public float? Names { get; init; }

    /// <summary>Panels left it less room than the other one has.</summary>
    public bool IsWithin(in PictureRoom other) => Tall.Width < other.Tall.Width || Wide.Height < other.Wide.Height;

    /// <summary>The room in which something can be shown larger.</summary>
    public Rect For(Rect seen) => PictureFit.SizeIn(Tall, seen) > PictureFit.SizeIn(Wide, seen) ? Tall : Wide;
}
