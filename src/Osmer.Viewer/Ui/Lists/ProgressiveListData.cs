namespace Osmer.Viewer.Ui;

/// <summary>What a drill-down menu shows.</summary>
public sealed class ProgressiveListData
{
    public string PanelTitle { get; set; } = "";

    /// <summary>The words before the crumbs.</summary>
    public string CrumbNavigationPrefix { get; set; } = "";

    /// <summary>The root; its children are the first column.</summary>
    public ProgressiveListItem ProgressiveListItem { get; set; } = new();
}
