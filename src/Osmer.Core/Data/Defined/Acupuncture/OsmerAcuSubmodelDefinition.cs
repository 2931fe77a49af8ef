namespace Osmer.Core.Data;

/// <summary>An acupoint as the host is told of it: these keys, in this order.</summary>
public sealed record OsmerAcuSubmodelDefinition
{
    /// <summary>Never read; the host gets null.</summary>
    public string? id { get; set; }

    public string name { get; set; } = "";
    public string acu_name { get; set; } = "";
    public string code { get; set; } = "";
    public string qiu { get; set; } = "";
    public string zhen { get; set; } = "";
    public string mingpai { get; set; } = "";
    public string zhouwei { get; set; } = "";
    public string acu_camera { get; set; } = "";
    public string is_jinxue { get; set; } = "";
    public string pilin_jirou { get; set; } = "";
    public string pilin_shenjin { get; set; } = "";
    public string pilin_jinmai { get; set; } = "";
    public string pilin_dongmai { get; set; } = "";
    public string poumian_no { get; set; } = "";
}
