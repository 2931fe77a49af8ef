namespace Osmer.Core.Data;

/// <summary>An animation that is cut into stages.</summary>
public sealed record VevaAnimInfoDefinition
{
    /// <summary>Also the number of its view.</summary>
    public string AmNo { get; set; } = "";

    public string AmChName { get; set; } = "";
    public string AmIconUrl { get; set; } = "";
    public string AmDescription { get; set; } = "";
    public string StageNoList { get; set; } = "";
    public int AmStageVisible { get; set; }
    public int IsSingleFrame { get; set; }
    public int IsPlay { get; set; }
    public int IsLoop { get; set; }
    public int IsMirror { get; set; }
    public string TposeList { get; set; } = "";
    public string TrackList { get; set; } = "";
    public List<VevaAnimStageDefinition> StageDefinitions { get; set; } = [];
    public List<string> TposeNameList { get; set; } = [];
    public List<string> TrackNameList { get; set; } = [];
}
