namespace Osmer.Viewer.Models;

/// <summary>Lights a marker of the scene, such as an acupoint's ball or a landmark's pin, and outlines it.</summary>
public sealed class ModelBtoHigh : Component
{
    private static readonly Colour OutlineColour = new(1f, 0.9215686f, 0.0156863f);

    public string sceneName { get; set; } = "";

    public PartLook? normalMat { get; set; }

    public PartLook? highMat { get; set; }

    public PartLook? normalEnMat { get; set; }

    public PartLook? highEnMat { get; set; }

    public bool isSelected { get; private set; }

    /// <summary>Draws the marker's outline; a marker without one has none.</summary>
    public ObjectOutline? highlightable { get; set; }

    public void BecomeOutLineNormal() => highlightable?.Off();

    public void BecomeOutlineHigh()
    {
        highlightable?.Off();
        highlightable?.On(OutlineColour);
    }

    public void BecomeNormal()
    {
        if (normalMat is not { } look) return;
        Show(IsEnglish && normalEnMat is { } english ? english : look);
        isSelected = false;
    }

    public void BecomeHight()
    {
        if (highMat is not { } look) return;
        // A marker counts as made for English by its normal look.
        Show(IsEnglish && normalEnMat is not null ? highEnMat ?? look : look);
        isSelected = true;
    }

    private static bool IsEnglish => MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN;

    private void Show(PartLook look)
    {
        foreach (var drawing in Entity.GetAllInChildren<MeshDrawing>(includeInactive: true)) drawing.Look = look;
    }
}
