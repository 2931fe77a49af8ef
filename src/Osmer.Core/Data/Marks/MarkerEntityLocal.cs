namespace Osmer.Core.Data;

/// <summary>A mark that is kept on this device; written as JSON it is a mark's text.</summary>
public sealed record MarkerEntityLocal
{
    [PrimaryKey]
    public string mkNo { get; set; } = "";
    public string title { get; set; } = "";
    public string note { get; set; } = "";
    public string labels { get; set; } = "";

    /// <summary>The file of its picture.</summary>
    public string iconUrl { get; set; } = "";
    public string nounNo { get; set; } = "";
    public string width { get; set; } = "";
    public string height { get; set; } = "";
    public string markData { get; set; } = "";
    public string btnType { get; set; } = "";
    public string createTime { get; set; } = "";
}
