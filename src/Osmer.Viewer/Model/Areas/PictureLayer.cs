namespace Osmer.Viewer.Models;

/// <summary>Pictures of areas that somebody has put on parts, and takes off together.</summary>
public sealed class PictureLayer
{
    private readonly Action<MeshDrawing, Texture?> set;
    private readonly Dictionary<MeshDrawing, string> worn = [];

    private PictureLayer(Action<MeshDrawing, Texture?> set) => this.set = set;

    /// <summary>Maps, which are multiplied with the parts' own colours and so leave all their looks as they are.</summary>
    public static PictureLayer OfMaps() => new((drawing, picture) => drawing.Texture = picture);

    /// <summary>Overlays, which lie over whatever look a part has.</summary>
    public static PictureLayer OfOverlays() => new((drawing, picture) => drawing.Decal = picture);

    /// <summary>The part wears the picture as soon as that has been read; one that is missing changes nothing.</summary>
    public void Put(Model? part, string name, Action? missing = null)
    {
        if (part?.Entity.Get<MeshDrawing>() is not { } drawing || name.Length == 0 || worn.GetValueOrDefault(drawing) == name) return;
        TakeOff(drawing);
        worn[drawing] = name;
        AreaPictures.Current.Take(name, picture =>
        {
            if (worn.GetValueOrDefault(drawing) != name || drawing.IsDestroyed) return;
            if (picture is null) missing?.Invoke();
            else set(drawing, picture);
        });
    }

    public void Clear()
    {
        foreach (var drawing in worn.Keys.ToList()) TakeOff(drawing);
    }

    private void TakeOff(MeshDrawing drawing)
    {
        if (!worn.Remove(drawing, out var name)) return;
        if (!drawing.IsDestroyed) set(drawing, null);
        AreaPictures.Current.Release(name);
    }
}
