namespace Osmer.Core.Data;

/// <summary>One menu of one view. Its level says how many of its layers are shown.</summary>
public sealed record OsmerRightMenuDefinition
{
    public int TotalLayer { get; set; }
    public int NowLayerNo { get; set; }
    public int InitLayerNo { get; set; }
    public int RmId { get; set; }
    public string RmName { get; set; } = "";
    public string IconUrl { get; set; } = "";

    /// <summary>The numbers of the layers, in the order in which the menu steps through them.</summary>
    public List<string> LayerStrList { get; set; } = [];

    /// <summary>One layer for each of those numbers; an empty one where the table has no row.</summary>
    public List<OsmerRightMenuDataDefinition> OsmerRightMenuDataDefinitions { get; set; } = [];
}
