/*
 * Reads the package's "id" elements into a list of named numbers, which each new reading replaces
 * whole.
 */
namespace Osmer.Core.Data;

/// <summary>The named numbers of the configuration package.</summary>
[Offered]
public sealed class TotalAutoDefined() : PackageTable(addicted)
{
    public const string addicted = "TotalAutoConfig";

    private List<SelfParam> _list = [];

    public static TotalAutoDefined GetInstance() => Loaded<TotalAutoDefined>();

    public override void Initialize(string xml) => _list = [.. Elements(xml, "id").Select(entry => new SelfParam(Text(entry, "name"), Text(entry, "param1").ToFloat()))];

    /// <summary>
    /// Of two settings with one name the first counts; an unknown name gives null.
    /// </summary>
    public SelfParam? GetSettings(string s) => _list.Find(setting => setting.name == s);
}
