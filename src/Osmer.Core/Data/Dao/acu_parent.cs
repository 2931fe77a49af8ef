namespace Osmer.Core.Data;

/// <summary>An acupoint with the meridian that it lies on.</summary>
public sealed record acu_parent
{
    public string acuName { get; set; } = "";
    public string jmName { get; set; } = "";
    public string jmNo { get; set; } = "";
    public string qiuNo { get; set; } = "";
}
