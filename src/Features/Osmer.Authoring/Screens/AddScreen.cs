/*
 * Shows one row for each part in changes.FreeModels and binds its buttons to the picker and to
 * copying and pasting. A row carries its entry in Data, from which Refresh redraws the views
 * listed for it after each change. Finishing hands over to changes.Finish and either ends the
 * screen or shows the trouble and leaves the rows for another try.
 */
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Lists the new parts with the views that are to show them, and carries everything out.</summary>
internal sealed class AddScreen
{
    private const string AddedRow = "ui://vzakpf3ilje4t";

    private readonly UiComponent screen;
    private readonly ModelFileChanges changes;
    private readonly UiList list;

    public AddScreen(UiComponent screen, ModelFileChanges changes, ViewPicker picker)
    {
        (this.screen, this.changes, list) = (screen, changes, screen.Require<UiList>("n21"));
        foreach (var added in changes.FreeModels)
        {
            var row = (UiComponent)list.AddItemFromPool(AddedRow);
            row.Data = added;
            row.Name = row.Require<UiText>("t1").Text = added.ModelName;
            // Refresh goes along as a callback, because this button doesn't get its redraw from
            // OnClick.
            row.Require<UiButton>("n17").OnClick.Set(() => picker.OpenWindowsView(added, Refresh));
            OnClick(row, "n18", () => changes.CopyCurrentData(added));
            OnClick(row, "n19", () => changes.PasteCurrentData(added));
        }

        screen.RequireController("Stage").SelectedPage = list.ChildCount > 0 ? "choosing" : "nothingNew";
        OnClick(screen, "n26", changes.ResetView);
        OnClick(screen, "n25", FinishOnclick);
        Refresh();
    }

    /// <summary>
    /// Redraws all rows and not just the one, because copying in one row may enable pasting in the
    /// others.
    /// </summary>
    private void OnClick(UiComponent holder, string button, Action change) => holder.Require<UiButton>(button).OnClick.Set(() =>
    {
        change();
        Refresh();
    });

    private void Refresh()
    {
        foreach (var row in list.Children.OfType<UiComponent>())
        {
            var views = ((FbxToolModelOperaItem)row.Data!).NounDefinitionList;
            row.Require<UiText>("t2").Text = string.Join(", ", views.Select(view => view.NounNo));
            row.RequireController("Views").SelectedPage = views.Count > 0 ? "some" : "none";
            row.Require<UiButton>("n19").Enabled = changes.CanPaste;
        }

        screen.Require<UiButton>("n26").Enabled = list.ChildCount > 0;
    }

    private void FinishOnclick()
    {
        EngineLog.Write("结束操作");
        try
        {
            changes.Finish();
        }
        catch (InvalidDataException error)
        {
            // Only InvalidDataException, which UpdateDataTools throws for a failed statement, is
            // shown to the author; any other exception passes through.
            TroubleNote.Show(screen, AuthorText.FinishFailed, error.Message);
            return;
        }

        TroubleNote.Hide(screen);
        // The entries are carried out now, so their rows go and the button is turned off, lest
        // they be carried out twice.
        list.RemoveChildrenToPool();
        screen.Require<UiButton>("n25").Enabled = false;
        screen.RequireController("Stage").SelectedPage = "done";
    }
}
