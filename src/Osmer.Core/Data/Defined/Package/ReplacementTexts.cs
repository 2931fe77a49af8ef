namespace Osmer.Core.Data;

/// <summary>Texts that stand in for others, as a language file lists them. A line break is written there as a backslash and "n".</summary>
internal sealed class ReplacementTexts
{
    private const string WrittenBreak = "\\n";

    private readonly Dictionary<string, string> map = [];

    /// <summary>The first element of a key counts.</summary>
    public void Read(string xml)
    {
        map.Clear();
        foreach (var entry in PackageTable.Elements(xml, "n")) map.TryAdd(PackageTable.Text(entry, "k"), PackageTable.Text(entry, "v"));
    }

    /// <summary>Empty when there is none.</summary>
    public string For(string? key) => string.IsNullOrEmpty(key)
        ? ""
        : (map.GetValueOrDefault(key) ?? map.GetValueOrDefault(key.Replace("\n", WrittenBreak), "")).Replace(WrittenBreak, "\n");
}
