namespace Osmer.Viewer.Ui;

/// <summary>A group of a two-level menu, or an entry of a group.</summary>
public sealed class MultiStyleListSecondaryData
{
    /// <summary>The key by which the program knows it.</summary>
    public string name { get; set; } = "";

    /// <summary>The text that is shown, in whichever language.</summary>
    public string ch_name { get; set; } = "";

    public string? iconurl { get; set; }

    public object? data { get; set; }

    public MultiStyleListSecondaryData? parent { get; set; }

    public List<MultiStyleListSecondaryData> children { get; set; } = [];
}
