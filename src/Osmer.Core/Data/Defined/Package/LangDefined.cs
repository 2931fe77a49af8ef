namespace Osmer.Core.Data;

/// <summary>Translates a built-in text: by the configuration package, else by the language file, else not at all.</summary>
public static class LangDefined
{
    private static ReplacementTexts Map => ViewerContext.Current.Shared<ReplacementTexts>();

    public static string GetText(string? key) =>
        LangHotDefined.GetInstance().GetText(key) is { Length: > 0 } hot ? hot
        : Map.For(key) is { Length: > 0 } text ? text
        : key ?? "";

    [Offered]
    public static void Initialize(string xml) => Map.Read(xml);

    [Offered]
    public static void Clear() => Map.Read("");
}
