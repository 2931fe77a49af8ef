namespace Osmer.Engine;

/// <summary>What a file dialog asks for.</summary>
/// <param name="title">Its heading.</param>
/// <param name="filter">The endings that it offers, without dots; none for all files. The first is added to a new name that has none of them.</param>
public sealed record FileDlg(string title, params string[] filter)
{
    /// <summary>The number of the heading among the texts; with it our own dialog follows a change of the language.</summary>
    public int? TitleText { get; init; }

    /// <summary>Where it begins; without one, where the last choice was made.</summary>
    public string? initialDir { get; init; }

    /// <summary>The name that is proposed for saving.</summary>
    public string file { get; init; } = "";

    /// <summary>More than one file may be opened.</summary>
    public bool AllowsSeveral { get; init; }

    public bool Offers(string path) => filter.Length == 0 || filter.Contains(Path.GetExtension(path).TrimStart('.'), StringComparer.OrdinalIgnoreCase);
}
