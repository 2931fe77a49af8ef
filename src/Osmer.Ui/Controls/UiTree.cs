namespace Osmer.Ui;

/// <summary>
/// A list of folders and leaves. A row's part named "indent" is made as wide as its depth asks for; its controllers
/// "expanded" (0, 1) and "leaf" (0, 1) follow the entry.
/// </summary>
public class UiTree : UiList
{
    public UiTree() => Root = new UiTreeNode(true) { Tree = this };

    /// <summary>Holds the top entries; it has no row itself.</summary>
    public UiTreeNode Root { get; private set; }

    /// <summary>Fills in a row that was made for an entry.</summary>
    public Action<UiTreeNode, UiComponent>? NodeRenderer { get; set; }

    /// <summary>An entry was clicked; a folder has turned already.</summary>
    public event Action<UiTreeNode>? NodeClicked;

    /// <summary>Whether a click on a folder's row opens and closes it.</summary>
    public bool TurnsOnClick { get; set; } = true;

    /// <summary>How far each level stands to the right of the one above.</summary>
    public float Indent { get; set; } = 40f;

    /// <summary>The entry whose row was clicked last.</summary>
    public UiTreeNode? SelectedNode => SelectedIndex < 0 ? null : NodeOf(GetChildAt(SelectedIndex));

    public UiTreeNode? NodeOf(UiObject row) => Rows(Root).FirstOrDefault(node => node.Row == row);

    internal void NoteExpanded(UiTreeNode node)
    {
        if (!node.Expanded)
            foreach (var child in node.Children) TakeRows(child);
        NoteChanged();
        ShowState(node);
    }

    /// <summary>Makes the rows that are missing, each in its place.</summary>
    internal void NoteChanged()
    {
        var index = 0;
        foreach (var node in Rows(Root))
        {
            if (node.Row is null)
            {
                node.Row = (UiComponent)AddItemFromPool(node.ItemAddress.Length > 0 ? node.ItemAddress : null);
                if (GetChildIndex(node.Row) != index) SetChildIndex(node.Row, index);
                if (node.Row is UiButton button) button.Selected = false;
                if (node.Row.Descendants().FirstOrDefault(part => part.Name == "indent") is { } indent) indent.Width = node.Level * Indent;
                ShowState(node);
                node.ShowOwnTexts();
                NodeRenderer?.Invoke(node, node.Row);
            }

            index++;
        }
    }

    /// <summary>Gives the rows of an entry and all below it back to the pool.</summary>
    internal void TakeRows(UiTreeNode node)
    {
        if (node.Row is { } row)
        {
            node.Row = null;
            RemoveChildToPool(row);
        }

        foreach (var child in node.Children) TakeRows(child);
    }

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        Root = new UiTreeNode(true) { Tree = this };
        NodeClicked = null;
    }

    protected override void OnEvent(EventKind kind, UiEvent happened)
    {
        base.OnEvent(kind, happened);
        if (kind == EventKind.ClickItem && happened.Data is UiObject row && NodeOf(row) is { } node) Click(node);
    }

    private static IEnumerable<UiTreeNode> Rows(UiTreeNode above)
    {
        foreach (var node in above.Children)
        {
            yield return node;
            if (!node.Expanded) continue;
            foreach (var below in Rows(node)) yield return below;
        }
    }

    private static void ShowState(UiTreeNode node)
    {
        if (node.Row?.GetController("expanded") is { } expanded) expanded.SelectedIndex = node.Expanded ? 1 : 0;
        if (node.Row?.GetController("leaf") is { } leaf) leaf.SelectedIndex = node.IsFolder ? 0 : 1;
    }

    private void Click(UiTreeNode node)
    {
        if (TurnsOnClick) node.Expanded = !node.Expanded;
        NodeClicked?.Invoke(node);
    }
}
