namespace Osmer.Special;

/// <summary>Lets an author try a picture of areas on a part.</summary>
public sealed class NewQZDTest : Component
{
    private readonly PictureLayer overlay = PictureLayer.OfOverlays();

    public Entity? obj { get; set; }

    /// <summary>The name of the picture.</summary>
    public string textName { get; set; } = "";

    public void ChangeSelectColor() => overlay.Put(obj?.Get<Model>(), textName);

    public void ResetSelectColor() => overlay.Clear();
}
