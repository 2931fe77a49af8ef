namespace Osmer.Core.Data;

/// <summary>The texts that the configuration package puts in the place of built-in ones.</summary>
public sealed class LangHotDefined() : PackageTable(langHot)
{
    public const string langHot = "langHot";

    private readonly ReplacementTexts _map = new();

    public static LangHotDefined GetInstance() => Loaded<LangHotDefined>();

    public override void Initialize(string xml) => _map.Read(xml);

    /// <summary>Empty when the package has none.</summary>
    public string GetText(string? key) => _map.For(key);

    [Offered]
    public void Clear() => _map.Read("");
}
