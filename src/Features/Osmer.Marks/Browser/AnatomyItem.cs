/*
 * Shows a foldable heading with the number of its entries; clicks and the constructor both go
 * through SetOpen, which keeps button and group in the same state and fills the group on demand.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A group of the model library that folds; its cards are made when it first opens.</summary>
internal sealed class AnatomyItem : BrowserRow
{
    private const int LongestCaption = 10;

    private readonly ListMenuData info;
    private readonly UiButton uiToggle;
    private readonly UiComponent group;

    public AnatomyItem(UiComponent parent, ListMenuData info, bool isOpen) : base(parent, "AnatomyItem")
    {
        (this.info, uiToggle, group) = (info, Part<UiButton>("Bg"), Part<UiComponent>("Group"));
        uiToggle.Title = BrowserText.Short(LongestCaption, info.Caption);
        Part<UiText>("Count").Text = $"{info.list.Count}";
        uiToggle.OnClick.Add(() => SetOpen(uiToggle.Selected));
        SetOpen(isOpen);
    }

    public void SetOpen(bool isOpen)
    {
        uiToggle.Selected = group.Visible = isOpen;
        // Cards stay when the group folds, so opening it again must not add them twice.
        if (!isOpen || group.ChildCount > 0) return;
        foreach (var entry in info.list) _ = new ImageItem(group, entry);
    }
}
