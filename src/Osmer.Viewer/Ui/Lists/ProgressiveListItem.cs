namespace Osmer.Viewer.Ui;

/// <summary>One entry of a drill-down menu, with those below it.</summary>
public sealed class ProgressiveListItem
{
    /// <summary>The column that it is shown in.</summary>
    public int Layer { get; set; }

    public string Name { get; set; } = "";

    public object? data { get; set; }

    public List<ProgressiveListItem>? Children { get; set; }

    public ProgressiveListItem? Parent { get; set; }

    public Action? OnItemClick { get; set; }

    public Action? OnCrumbNavigationClick { get; set; }

    /// <summary>Set while it stands in a column; clearing it clears it in all below.</summary>
    public bool NextLayerRefresh
    {
        get;
        set
        {
            field = value;
            if (!value) Children?.ForEach(child => child.NextLayerRefresh = false);
        }
    }
}
