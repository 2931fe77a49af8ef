namespace Osmer.Core.Data;

/// <summary>An acupuncture view: its lines and its kind of menu.</summary>
public sealed record OsmerAcuNounDefinition
{
    public string NounNo { get; set; } = "";
    public string NounName { get; set; } = "";

    /// <summary>The ids of its lines, comma-separated.</summary>
    public string JlList { get; set; } = "";

    public string MenuType { get; set; } = "";

    /// <summary>Comma-separated entries, each a key, "#" and a caption.</summary>
    public string MenuList { get; set; } = "";
}
