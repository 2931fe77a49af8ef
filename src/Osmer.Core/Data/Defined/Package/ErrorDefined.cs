namespace Osmer.Core.Data;

/// <summary>The descriptions of errors by their number; the last one of a number counts.</summary>
public sealed class ErrorDefined() : PackageTable(error)
{
    public const string error = "error";

    private readonly Dictionary<int, ErrorDefinition> _map = [];

    [Offered]
    public static ErrorDefined GetInstance() => Loaded<ErrorDefined>();

    public override void Initialize(string xml)
    {
        _map.Clear();
        foreach (var entry in Elements(xml, "error"))
            _map[Text(entry, "id").ToInt32()] = new(LangDefined.GetText(Text(entry, "des")), Text(entry, "hideSub").ToBool());
    }

    public string GetDetails(int errorId) => _map.GetValueOrDefault(errorId)?.des ?? "";

    /// <summary>The line with the code that stands below the description.</summary>
    [Offered]
    public string GetSubTitle(string protocol, int errorId, out string errorDes)
    {
        errorDes = GetDetails(errorId);
        return _map.GetValueOrDefault(errorId) is { unShowSub: true } ? "" : $"protocol:{protocol} code:{errorId}";
    }
}
