/*
 * Shows the bookmarks of the open view grouped by letter, and lets the user jump to, open, add,
 * rename and delete them. OpenBookmarkUI builds the panel, remembers the view and layout it was
 * made for, and calls Fill, which makes a BookMarksNode and an index letter for each group. Edits
 * go to PanelBookmarks, whose Changed event leads back to Fill, so the list is rebuilt, not
 * patched. MainBookMarkUI is null while the panel is closed. From opening until Drop, EndWithView
 * runs each frame and closes or rebuilds the panel once view, layout or toolbar no longer fit.
 */
using Osmer.Ui;
using Osmer.Viewer.Marks;
using static Osmer.Core.ReactMessage;

namespace Osmer.Marks;

/// <summary>The panel that lists the bookmarks of the open view under their first letters.</summary>
public sealed class BookMarkUIManager
{
    internal const string Package = MarkSaveDialog.Package;

    private readonly PanelBookmarks rows;
    private readonly List<BookMarksNode> nodeMarkGroup = [];
    private UiComponent? MainBookMarkUI;
    private string? nounNo;
    private bool isHorizontal;

    /// <summary>The bookmark that asked the host for a name last.</summary>
    private veva_bookmark? asking;

    internal BookMarkUIManager(PanelBookmarks rows)
    {
        this.rows = rows;
        // PanelBookmarks holds back the news of a fetched list while this is true. IsOpen is asked
        // first, because Mode needs a panel.
        rows.IsEdited = () => IsOpen && Mode.SelectedIndex == 1;
        rows.Changed += changed =>
        {
            Fill();
            if (changed is not null) SetScrollViewPosition(PanelBookmarks.GroupKey(changed.name));
        };
    }

    public bool IsOpen => MainBookMarkUI is not null;

    /// <summary>
    /// A new list at each call, so a loop over it survives a Fill that clears nodeMarkGroup.
    /// </summary>
    private List<BookMarkUIElement> Elements => [.. nodeMarkGroup.SelectMany(node => node.ChildList)];

    private UiController Mode => MainBookMarkUI!.RequireController("Mode");
    private UiComponent MainMarkParent => MainBookMarkUI!.Require<UiComponent>("MainMarkParent");

    public void Toggle()
    {
        if (IsOpen) Back();
        else OpenBookmarkUI();
    }

    public void OpenBookmarkUI()
    {
        if (IsOpen) return;
        var panel = MainBookMarkUI = UIManager.Ui.Packages.Create(Package, "BookMarkUI");
        panel.Stretch();
        UIManager.Ui.Pages.AddChild(panel);
        panel.Require<UiButton>("close").OnClick.Add(Back);
        panel.Require<UiButton>("add").OnClick.Add(Add);
        panel.Require<UiButton>("edit").OnClick.Add(() => OperaEditorBookmark(true));
        panel.Require<UiButton>("done").OnClick.Add(() =>
        {
            TakeTypedNames();
            OperaEditorBookmark(false);
        });
        (nounNo, isHorizontal) = (FrontView.Current?.Row?.nounNo, UIManager.IsHorizontal);
        Fill();
        ViewerContext.Current.Neighbours.Toolbar.ChangeToolsActive(false);
        ViewerContext.Current.Neighbours.LittleMap.SetLittleMapState(false);
        Tick.AddFrameLateInvoke(EndWithView);
    }

    public void Back()
    {
        Drop();
        ViewerContext.Current.Neighbours.LittleMap.SetLittleMapState(true);
    }

    public void Add() => HostBookmark.AskBefore(AddOne);

    /// <summary>Shows or hides what deletes a bookmark.</summary>
    public void OperaEditorBookmark(bool isOpen)
    {
        Mode.SelectedIndex = isOpen ? 1 : 0;
        foreach (var element in Elements) element.OpenDeleteUI(isOpen);
    }

    /// <summary>A letter without bookmarks leads as far as the list goes.</summary>
    public void SetScrollViewPosition(string first)
    {
        if (IsOpen) MainMarkParent.Scroller!.Position = new(0, nodeMarkGroup.Find(node => node.First == first)?.Top ?? float.MaxValue);
    }

    /// <summary>Lists the rows of the open view anew.</summary>
    internal void Fill()
    {
        if (MainBookMarkUI is not { } panel) return;
        var index = panel.Require<UiComponent>("RightItemParent");
        Empty();
        index.RemoveChildren(dispose: true);
        // Ordinal order puts "#" (35) before "A" (65), so names without a letter come first.
        // Reverse puts the rows that the table returns last at the top of their group.
        foreach (var group in rows.Of(nounNo).GroupBy(row => PanelBookmarks.GroupKey(row.name)).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            nodeMarkGroup.Add(new BookMarksNode(MainMarkParent, group.Key, group.Reverse(), this));
            var letter = panel.Ui!.Packages.Create<UiButton>(Package, "RightItem");
            letter.Title = group.Key;
            letter.OnClick.Add(() => SetScrollViewPosition(group.Key));
            index.AddChild(letter);
        }
        panel.RequireController("Rows").SelectedPage = nodeMarkGroup.Count > 0 ? "some" : rows.IsFetching ? "asked" : "none";
        // A fetch that brings no list ends without a Changed event, and the page would stay at
        // "asked"; FillWhenFetched looks again once the fetch is over.
        if (nodeMarkGroup.Count == 0 && rows.IsFetching) Tick.StartTasklingInvoke(FillWhenFetched());
        panel.Require<UiButton>("edit").Enabled = nodeMarkGroup.Count > 0;
        // Rebuilt rows take over the mode that the panel was in; a list that has run empty, as
        // after the last delete, falls back to mode 0.
        OperaEditorBookmark(Mode.SelectedIndex == 1 && nodeMarkGroup.Count > 0);
    }

    internal void ReadBookMark(veva_bookmark bookmark)
    {
        // Parsed before anything is closed, so an unreadable bookmark leaves the panel and the
        // view as they are.
        if (allMarkCompress.Parse(bookmark.mark) is not { } shot)
        {
            Tell.Trouble(BookMarkManager.UnreadableText);
            return;
        }
        Back();
        RecordManager.instance?.SaveRecord(movesBody: true);
        BookMarkManager.Show(shot, []);
    }

    internal void Delete(veva_bookmark bookmark) => Tick.StartTasklingInvoke(rows.DeleteDbMark(bookmark));

    /// <summary>Each new name lists the bookmarks anew, so those typed beside it are taken with it.</summary>
    internal void TakeTypedNames()
    {
        foreach (var element in Elements) element.TakeTypedName();
    }

    internal void OpenInputInReact(veva_bookmark bookmark)
    {
        if (VexaMessageManager.Instance is not { } bridge) return;
        // Subscribed once while an answer is pending: a second request only replaces asking, so
        // the name goes to the later bookmark.
        if (asking is null) bridge.GetNameEvent += TakeName;
        asking = bookmark;
        bridge.SendMessageToRn(SceneInnerMessage.OpenInputField, "");
    }

    internal void ChangeName(veva_bookmark bookmark, string name)
    {
        // Blank and unchanged names are dropped: with "Heart" stored, " Heart " trims to the same
        // name and nothing is sent.
        if (!string.IsNullOrWhiteSpace(name) && name.Trim() != bookmark.name) Tick.StartTasklingInvoke(rows.UpdateLocalBookmark(bookmark, name.Trim()));
    }

    private void TakeName(string name)
    {
        VexaMessageManager.Instance!.GetNameEvent -= TakeName;
        var bookmark = asking!;
        asking = null;
        ChangeName(bookmark, name);
    }

    private IEnumerator<Step?> AddOne()
    {
        // The disabled button doubles as the guard: a second call ends here while the first
        // bookmark is on its way.
        if (MainBookMarkUI?.Require<UiButton>("add") is not { Enabled: true } button) yield break;
        button.Enabled = false;
        yield return Tick.StartTasklingInvoke(rows.AddOneBookmarkToDb());
        button.Enabled = true;
    }

    /// <summary>The panel belongs to one view and to its toolbar, and has a form for each layout.</summary>
    private void EndWithView()
    {
        if (FrontView.Current?.Row?.nounNo != nounNo)
        {
            // Drop and not Back: a change of view closes the panel without turning the little map
            // on again.
            Drop();
        }
        else if (UIManager.IsHorizontal != isHorizontal)
        {
            // Read before Drop, which empties Elements and takes away the panel that Mode needs.
            var (isEdited, names) = (rows.IsEdited(), Elements.ToLookup(element => element.Number, element => element.TypedName));
            Drop();
            OpenBookmarkUI();
            OperaEditorBookmark(isEdited);
            // More may have come from the server by now.
            foreach (var element in Elements) element.TypedName = names[element.Number].FirstOrDefault(element.TypedName);
        }
        else if (UIFunction.instance is { } toolbar && (toolbar.isMan || !toolbar.canvas_main.ActiveInHierarchy))
        {
            Back();
        }
    }

    private IEnumerator<Step?> FillWhenFetched()
    {
        yield return Step.Until(() => !rows.IsFetching);
        // A Changed event may have filled the list during the wait.
        if (nodeMarkGroup.Count == 0) Fill();
    }

    private void Empty()
    {
        foreach (var node in nodeMarkGroup) node.Dispose();
        nodeMarkGroup.Clear();
    }

    private void Drop()
    {
        Tick.RemoveFrameLateInvoke(EndWithView);
        Empty();
        MainBookMarkUI?.Dispose();
        MainBookMarkUI = null;
    }
}
