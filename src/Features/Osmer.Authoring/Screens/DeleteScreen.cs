/*
 * Fills the panel once, in the constructor, and from then on works through click handlers. A click
 * on a gone part's n14 runs OfferTargets, which lists changes.FreeModels as buttons; a click on
 * one of those calls ModelFileChanges.Split and then OfferTargets again. The choices live in the
 * shared changes object and its items, not in the panel, so the next step finds them there when
 * n21 hands over.
 */
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Tells what the sheets had wrong, lists the parts that have gone, and lets new ones take their place.</summary>
internal sealed class DeleteScreen
{
    private const string GoneRow = "ui://vzakpf3in9u17", FreeModelButton = "ui://vzakpf3in9u19";

    private readonly UiComponent screen;
    private readonly ModelFileChanges changes;

    public DeleteScreen(UiComponent screen, ModelFileChanges changes, List<Finding> findings, Action confirmed)
    {
        (this.screen, this.changes) = (screen, changes);
        var (summary, gone, added) = (screen.Require<UiText>("summary"), changes.OperaList.Count, changes.AddModelNameItemList.Count);
        summary.Say(() => summary.Text = (changes.IsNewFile ? AuthorText.NewFile : AuthorText.FileCompared).With(changes.fbxname, gone, added));
        ListFindings(findings);
        InstanceListData();
        // TakeFreeModels must come before confirmed, because confirmed opens the next screen on
        // the same changes object.
        screen.Require<UiButton>("n21").OnClick.Set(() =>
        {
            EngineLog.Write("--------------删除面板选择已确定-----------进入新增模型界面");
            changes.TakeFreeModels();
            confirmed();
        });
    }

    private void ListFindings(List<Finding> findings)
    {
        var list = screen.Require<UiList>("findings");
        list.Visible = findings.Count > 0;
        // True sorts above false, so descending order puts errors first. The sort is stable:
        // findings of one kind keep the order they were found in.
        foreach (var finding in findings.OrderByDescending(finding => finding.IsError))
        {
            var row = (UiComponent)list.AddItemFromPool();
            row.RequireController("Kind").SelectedIndex = finding.IsError ? 1 : 0;
            row.Say(() => row.Require<UiText>("text").Text = finding.Text);
        }
    }

    private void InstanceListData()
    {
        screen.Require<UiText>("noneGone").Visible = changes.OperaList.Count == 0;
        foreach (var gone in changes.OperaList)
        {
            var row = (UiComponent)screen.Require<UiList>("n6").AddItemFromPool(GoneRow);
            row.Name = row.Require<UiText>("t1").Text = gone.ModelName;
            row.Require<UiButton>("n14").OnClick.Set(() => OfferTargets(gone, row));
        }
    }

    private void OfferTargets(FbxToolModelOperaItem gone, UiComponent row)
    {
        // The buttons act as a radio group: the loop selects the one in this row and clears those
        // in its sibling rows.
        foreach (var other in row.Parent!.Children.OfType<UiComponent>()) other.Require<UiButton>("n14").Selected = other == row;
        var list = screen.Require<UiList>("list");
        list.RemoveChildrenToPool();
        foreach (var target in changes.FreeModels)
        {
            // A pooled button can still carry the name, title and selection of its last use, so
            // all three are set anew.
            var button = (UiButton)list.AddItemFromPool(FreeModelButton);
            (button.Name, button.Title, button.Selected) = (target.ModelName, target.ModelName, false);
            button.OnClick.Set(() =>
            {
                EngineLog.Write($"btnname：{button.Title},btnselect：{button.Selected}");
                ModelFileChanges.Split(gone, target);
                row.Require<UiText>("t2").Text = string.Concat(gone.SplitModelList.Select(name => name + " "));
                row.RequireController("Fate").SelectedPage = "split";
                // Builds the targets again from FreeModels after the split, so the list and the
                // Targets page follow what the split changed.
                OfferTargets(gone, row);
            });
        }

        screen.RequireController("Targets").SelectedPage = list.ChildCount > 0 ? "some" : "none";
    }
}
