/*
 * Ties a category's button to the list that the form's chips share: a click goes through IsSelect,
 * which changes both together, and saving reads only the list.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>The chip of one category in the save dialog; it keeps the list of the chosen ones.</summary>
internal sealed class ClassifyItem
{
    private readonly List<string> chosen;

    public ClassifyItem(UiComponent parent, MarkerClassifyEntity category, List<string> chosen)
    {
        (markerClassifyEntity, this.chosen) = (category, chosen);
        Chip = parent.Ui!.Packages.Create<UiButton>(MarkSaveDialog.Package, nameof(ClassifyItem));
        (Chip.Name, Chip.Title) = (category.fyName, category.Caption);
        Chip.OnClick.Add(Click);
        parent.AddChild(Chip);
    }

    public MarkerClassifyEntity markerClassifyEntity { get; }

    public bool IsSelect
    {
        get => Chip.Selected;
        set
        {
            Chip.Selected = value;
            // Removing and adding again moves a name to the end: with A, B chosen, two clicks on A
            // leave B, A.
            if (!value) chosen.Remove(markerClassifyEntity.fyName);
            else if (!chosen.Contains(markerClassifyEntity.fyName)) chosen.Add(markerClassifyEntity.fyName);
        }
    }

    private UiButton Chip { get; }

    public void Click() => IsSelect = !IsSelect;

    /// <summary>
    /// The button holds only a copied text, so the caption is read anew.
    /// </summary>
    public void TakeLanguage() => Chip.Title = markerClassifyEntity.Caption;
}
