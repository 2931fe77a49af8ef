namespace Osmer.Authoring;

/// <summary>Tries the three looks of a part on all that is drawn at and below its entity.</summary>
public sealed class Test : Component
{
    public PartLook standard { get; set; } = PartLook.Own;

    /// <summary>The colour that lights the standard look up.</summary>
    public Colour mask { get; set; } = Colour.White;

    public PartLook transparent { get; set; } = PartLook.Own.Faded();

    [Offered]
    public void High() => Show(standard.Highlighted(mask));

    [Offered]
    public void Standard() => Show(standard);

    [Offered]
    public void Transparent() => Show(transparent);

    private void Show(PartLook look)
    {
        foreach (var drawing in Entity.GetAllInChildren<MeshDrawing>()) drawing.Look = look;
    }
}
