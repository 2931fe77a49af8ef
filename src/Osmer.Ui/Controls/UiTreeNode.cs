namespace Osmer.Ui;

/// <summary>An entry of a tree: a folder that opens, or a leaf. Its row exists while all folders above it are open.</summary>
public sealed class UiTreeNode(bool isFolder, string itemAddress = "")
{
    private readonly List<UiTreeNode> children = [];
    private bool expanded;
    private string text = "";
    private string icon = "";

    public bool IsFolder { get; } = isFolder;

    /// <summary>The component that the entry's row is made as; empty: that of the tree.</summary>
    public string ItemAddress { get; } = itemAddress;

    public object? Data { get; set; }

    public UiTreeNode? Parent { get; private set; }

    public UiTree? Tree { get; internal set; }

    public IReadOnlyList<UiTreeNode> Children => children;

    /// <summary>The entry's row, or none while it is hidden in a closed folder.</summary>
    public UiComponent? Row { get; internal set; }

    /// <summary>How deep the entry stands; those under the root are at 0.</summary>
    public int Level => Parent is null ? -1 : Parent.Level + 1;

    public bool Expanded
    {
        get => expanded;
        set
        {
            if (expanded == value || !IsFolder) return;
            expanded = value;
            Tree?.NoteExpanded(this);
        }
    }

    public string Text
    {
        get => Row is UiButton button ? button.Title : text;
        set
        {
            text = value;
            if (Row is UiButton button) button.Title = value;
        }
    }

    public string Icon
    {
        get => Row is UiButton button ? button.Icon : icon;
        set
        {
            icon = value;
            if (Row is UiButton button) button.Icon = value;
        }
    }

    internal bool IsShown => Parent is { } parent && (parent.Parent is null || (parent.expanded && parent.IsShown));

    public UiTreeNode AddChild(UiTreeNode child) => AddChildAt(child, children.Count);

    public UiTreeNode AddChildAt(UiTreeNode child, int index)
    {
        child.Parent?.RemoveChild(child);
        child.Parent = this;
        children.Insert(index, child);
        child.Join(Tree);
        Tree?.NoteChanged();
        return child;
    }

    public void RemoveChild(UiTreeNode child)
    {
        if (!children.Remove(child)) return;
        Tree?.TakeRows(child);
        child.Parent = null;
        child.Join(null);
    }

    public void RemoveChildren()
    {
        while (children.Count > 0) RemoveChild(children[^1]);
    }

    internal void ShowOwnTexts()
    {
        if (Row is not UiButton button) return;
        if (text.Length > 0) button.Title = text;
        if (icon.Length > 0) button.Icon = icon;
    }

    private void Join(UiTree? tree)
    {
        Tree = tree;
        foreach (var child in children) child.Join(tree);
    }
}
