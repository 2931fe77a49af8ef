namespace Osmer.Core.Data;

/// <summary>One layer of a menu: its parts, and the part sets that hold them.</summary>
public sealed record OsmerRightMenuDataDefinition
{
    public int Id { get; set; }
    public int RmId { get; set; }
    public int LayerNo { get; set; }
    public string ModelStrList { get; set; } = "";
    public string RmName { get; set; } = "";
    public string BlueformStrList { get; set; } = "";
    public List<string> ModelNameList { get; set; } = [];
}
