namespace Osmer.Special;

/// <summary>Lets an author try a picture of areas on a part. Nothing in this program carries it; an author's scene does.</summary>
public sealed class NewQZDTest : Component
{
    /// <summary>The side of the map that a part's surface is counted in.</summary>
    private const int MapSize = 2048;

    private readonly PictureLayer overlay = PictureLayer.OfOverlays();
    private (MeshDrawing Drawing, Texture Map)? placed;

    /// <summary>Stands for a picture that is still being read.</summary>
    private object? awaited;

    public Entity? obj { get; set; }

    /// <summary>The name of the picture.</summary>
    public string textName { get; set; } = "";

    /// <summary>From the left of the map.</summary>
    public int x { get; set; }

    /// <summary>From the top of the map.</summary>
    public int y { get; set; }

    /// <summary>The side of the square that the picture fills; without one it covers the whole map.</summary>
    public int width { get; set; }

    [Offered]
    public void ChangeSelectColor()
    {
        ResetSelectColor();
        if (width <= 0)
        {
            overlay.Put(obj?.Get<Model>(), textName);
        }
        else if (obj?.Get<MeshDrawing>() is { } drawing)
        {
            var (name, asked) = (textName, awaited = new object());
            AreaPictures.Current.Take(name, read =>
            {
                if (awaited == asked && read?.Picture is { } picture && !drawing.IsDestroyed) Place(drawing, picture);
                AreaPictures.Current.Release(name);
            });
        }
    }

    public void ResetSelectColor()
    {
        overlay.Clear();
        awaited = null;
        if (placed is not var (drawing, map)) return;
        if (!drawing.IsDestroyed) drawing.Decal = null;
        map.Dispose();
        placed = null;
    }

    /// <summary>An empty map with the picture in a square of it; what would lie beyond its edges is cut off.</summary>
    public static Picture MapWith(Picture picture, int x, int y, int width)
    {
        var (map, square) = (new Picture(MapSize, MapSize), picture.StretchedTo(width, width));
        var (left, right) = (Math.Max(x, 0), Math.Min(x + width, MapSize));
        for (var row = Math.Max(y, 0); row < Math.Min(y + width, MapSize) && left < right; row++)
            square.Pixels.AsSpan(((row - y) * width + left - x) * 4, (right - left) * 4).CopyTo(map.Pixels.AsSpan((row * MapSize + left) * 4));
        return map;
    }

    private void Place(MeshDrawing drawing, Picture picture)
    {
        drawing.Decal = new Texture(MapWith(picture, x, y, width));
        placed = (drawing, drawing.Decal);
    }
}
