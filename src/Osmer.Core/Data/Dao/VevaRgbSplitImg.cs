namespace Osmer.Core.Data;

/// <summary>The box of an origin or insertion, with its colour code and the name of its pictures.</summary>
public record VevaRgbSplitImg
{
    public string split_id { get; init; } = "";
    public string split_name { get; init; } = "";
    public string x { get; init; } = "";
    public string y { get; init; } = "";
    public string width { get; init; } = "";
    public string rgb { get; init; } = "";
    public string split_type { get; init; } = "";
    public string material_name { get; init; } = "";
    public string pengzhuangkuang { get; init; } = "";
}
