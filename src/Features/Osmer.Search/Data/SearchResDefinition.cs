using Newtonsoft.Json.Linq;
using Osmer.Viewer.Relations;

namespace Osmer.Search;

/// <summary>One result of a search, from whichever source.</summary>
public sealed record SearchResDefinition
{
    /// <summary>How the spheres of acupoints are named, before their code.</summary>
    private const string AcupointMark = "Qiu_", EarMark = "Er_", EarZoneMark = "ErQu_";

    /// <summary>The texts that name the categories, in the order of their tabs.</summary>
    private static readonly int[] TabOrder = [SearchTexts.Structures, SearchTexts.Models, SearchTexts.Videos, SearchTexts.Landmarks, SearchTexts.Animations];

    public string ResName { get; init; } = "";

    /// <summary>The number of the view that it opens.</summary>
    public string AppId { get; init; } = "";

    /// <summary>The name of that view; of a landmark, the part that bears it.</summary>
    public string AppName { get; init; } = "";

    /// <summary>What it is inside the view: names of parts, the sphere of an acupoint, the colour of a landmark.</summary>
    public string ResNo { get; init; } = "";

    public string Classify { get; init; } = "";

    public string IsCharge { get; init; } = "";

    public string ResIcon { get; init; } = "";

    public string ResType { get; init; } = "";

    /// <summary>Its sub-group within a tab.</summary>
    public string MoudleName { get; init; } = "";

    public string ComboCode { get; init; } = "";

    /// <summary>Its category, which becomes its tab.</summary>
    public string SearchType { get; init; } = "";

    public int SearchSort { get; init; }

    /// <summary>What stands beside the name: the group that it belongs to, for an acupoint after its code, if the name lacks that. A bone may have a landmark and a structure of one name.</summary>
    public string Detail => ResNo.StartsWith(AcupointMark, StringComparison.Ordinal)
        ? string.Join(" · ", new[] { CodeOf(ResNo[AcupointMark.Length..]), Classify }.Where(text => text.Length > 0 && !ResName.EndsWith($" {text}", StringComparison.Ordinal)))
        : IsLandmark ? $"{Classify} · {ResRelationDaoImpl.TitleOfLandmarks(ResType)}"
        : Classify;

    /// <summary>A point of the ear has a mark more, and may lie in two zones, as "AH6,7i"; a zone has no code.</summary>
    private static string CodeOf(string sphere) =>
        sphere.StartsWith(EarZoneMark, StringComparison.Ordinal) ? ""
        : sphere.StartsWith(EarMark, StringComparison.Ordinal) ? sphere[EarMark.Length..].Replace('_', ',')
        : sphere;

    private bool IsLandmark => ResType is MenuType.BZ or MenuType.JG or MenuType.XT;

    /// <summary>Reads the columns of a table or the keys of a reply, which have the same names.</summary>
    public static SearchResDefinition Read(Func<string, string> text) => new()
    {
        ResName = text("res_name"),
        AppId = text("app_id"),
        AppName = text("app_name"),
        ResNo = text("res_no"),
        Classify = text("classify"),
        IsCharge = text("is_charge"),
        ResIcon = text("res_icon"),
        ResType = text("res_type"),
        MoudleName = text("moudle_name"),
        ComboCode = text("combo_code"),
        SearchType = text("search_type"),
    };

    public SearchResDefinition Sorted() => this with { SearchSort = Math.Max(0, Array.FindIndex(TabOrder, text => SearchTexts.Of(text) == SearchType)) };

    /// <summary>The name as a row shows it: with its side, when all that it stands for lies on one.</summary>
    public string NameWithSide()
    {
        var names = IsLandmark ? [AppName] : ResType == "model_single" ? ResNo.Split(',') : [];
        return names.Select(name => SideNames.WithSide(ResName, name)).Distinct().ToList() is [var only] ? only : ResName;
    }

    public JObject ToHostData() => new()
    {
        ["AppId"] = AppId,
        ["AppName"] = AppName,
        ["AppType"] = ResType,
        ["SearchNo"] = ResNo,
        ["ResName"] = ResName,
        ["ResIcon"] = ResIcon,
        ["ComboCode"] = ComboCode,
        ["IsCharge"] = IsCharge,
    };
}
