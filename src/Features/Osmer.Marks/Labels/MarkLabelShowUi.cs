using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>What stands over a shown mark: its title, which opens its note, and the ways to edit and to leave it.</summary>
internal sealed class MarkLabelShowUi
{
    private readonly UiComponent root;

    public MarkLabelShowUi(UiComponent root, LabelFunction labelFunction)
    {
        this.root = root;
        var (title, edit) = (root.Require<UiButton>("button-Title"), root.Require<UiButton>("button-Edit"));
        title.Title = labelFunction.CurrentShowMarker?.title ?? "";
        root.Require<UiText>("Content").Text = labelFunction.CurrentShowMarker?.note ?? "";
        title.Visible = edit.Visible = labelFunction.PptRkeyMode != PPTRkeyMode.PptTeach;
        root.Require<UiObject>("mask").OnClick.Add(CloseNote);
        edit.OnClick.Add(labelFunction.IntoEditLabelModeByShow);
        root.Require<UiButton>("button-Back").OnClick.Add(() => LabelPanel.ExitMark(labelFunction));
    }

    public void Display(bool visible)
    {
        root.Visible = visible;
        CloseNote();
    }

    private void CloseNote() => root.RequireController("Note").SelectedIndex = 0;
}
