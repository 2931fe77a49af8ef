namespace Osmer.Viewer.Ui;

/// <summary>What a two-level menu shows.</summary>
public sealed class MultiStyleList
{
    public string defaultName { get; set; } = "";

    /// <summary>The groups.</summary>
    public List<MultiStyleListSecondaryData> multiStyleLists { get; set; } = [];
}
