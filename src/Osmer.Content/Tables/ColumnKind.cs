using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>What a column holds: how its values are declared to the database, checked and written out in full. Some are for the builder alone.</summary>
public sealed record ColumnKind(string Name, string SqlType, Func<string, RowContext, string> Complete)
{
    /// <summary>What the viewer has a scene or a module for. Any other would open the view as a plain body.</summary>
    private static readonly string[] Scenes =
    [
        "MODELS", "DetailSystem", "PLAIN", "NULL", "FBX_TOOL", "ALL_BONE_SIGN", "ALL_BONE_STRUCTRURE", "ALL_BONE_Form", "ALL_START_STOP", "ScanModel", "Oral",
        "ACU", "AcuSystem", "ACU_ERKUO", "ACU_ERXUE", "ANATOMY_TRAIN", "JMDW001", "JMDW002", "JMDW003", "CFD", "CLD", "PSJ",
        "KAYA", "CranialNerve", "NerveConduction", "CirculatorySystem", "JGCS", "JGCS_ANIMATION", "GJYD", "DZFX",
        "MUSCLE_ANIMATION", "SPORT_ANIMATION", "KF_ANIMATION", "GUPEN_ANIMATION", "YOGA_ANIMATION",
    ];

    private static readonly JsonSerializerOptions PlainJson = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static readonly IReadOnlyDictionary<string, ColumnKind> All = new ColumnKind[]
    {
        new("text", "TEXT", (text, _) => text),
        new("integer", "INTEGER", (text, _) => CheckedInteger(text, int.MinValue, int.MaxValue)),
        new("byte", "INTEGER", (text, _) => CheckedInteger(text, byte.MinValue, byte.MaxValue)),
        new("flag", "INTEGER", (text, _) => CheckedInteger(text, 0, 1)),
        new("json", "TEXT", (text, _) => CheckedJson(text)),
        new("parts", "TEXT", (text, row) => text.Length == 0 ? "" : JsonSerializer.Serialize(row.Parts.PickView(text).ToDictionary(p => p.Part.Name, p => p.State), PlainJson)),
        new(
            "scene", "TEXT",
            (text, _) => text.Length == 0 || Scenes.Contains(text) ? text : throw new FormatException($"expected one of {string.Join(", ", Scenes)}, found \"{text}\"")),
        new("hint", "", (text, _) => text),
        new("bundle", "", (text, row) => string.Join(',', row.Parts.PickStates(text).Select(p => p.Part.Name))),
        new("names", "TEXT", (text, row) => string.Join(',', row.Parts.PickStates(text).Select(p => p.Part.Name))),
        new("sets", "TEXT", LoadLists),
        new("camera", "TEXT", CameraText.Complete),
        new("menus", "TEXT", (text, row) => Auto(text, row, menu => menu.Key.ToString(), ",")),
        new("menu_layers", "TEXT", (text, row) => Auto(text, row, menu => $"({string.Join(',', menu.Select(p => p.Part.Layer).Distinct().Order())})", ":")),
        new("menu_starts", "TEXT", (text, row) => Auto(text, row, menu => menu.Where(IsVisible).Select(p => p.Part.Layer).DefaultIfEmpty().Max().ToString(), ",")),
    }.ToDictionary(kind => kind.Name);

    /// <summary>Its values can be judged without the body.</summary>
    public bool IsPlain => Name is "integer" or "byte" or "flag" or "json" or "scene";

    /// <summary>Its values pick parts of the body.</summary>
    public bool PicksParts => Name is "parts" or "names" or "bundle";

    /// <summary>What is wrong with a value of a plain kind, if anything.</summary>
    public string? FaultOf(string text) => FaultOf(text, null!);

    /// <summary>The same where parts are picked by their names. What they are picked by else, only the built body can tell.</summary>
    /// <param name="text">The value.</param>
    /// <param name="named">The parts as far as their names tell of them.</param>
    public string? FaultOfNames(string text, PartList named)
    {
        var items = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        return items.All(IsCondition)
            ? null
            : FaultOf(
                string.Join(' ', items.Where(item => !IsCondition(item) || item.StartsWith(PartList.Body, StringComparison.Ordinal))),
                new RowContext(named, ""));

        static bool IsCondition(string item) => item.Contains('=');
    }

    private string? FaultOf(string text, RowContext row)
    {
        try
        {
            Complete(text, row);
            return null;
        }
        catch (FormatException fault)
        {
            return fault.Message;
        }
    }

    private static string CheckedInteger(string text, int least, int most)
    {
        if (text.Length == 0 || (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most))
            return text;
        throw new FormatException($"expected a whole number{(most < int.MaxValue ? $" from {least} to {most}" : "")}, found \"{text}\"");
    }

    private static string CheckedJson(string text)
    {
        if (text.Length == 0) return text;
        try
        {
            using var _ = JsonDocument.Parse(text);
            return text;
        }
        catch (JsonException e)
        {
            throw new FormatException($"expected JSON: {e.Message}");
        }
    }

    /// <summary>The sets to load, the urgent ones before the colon; * stands for all others that the row's parts need. "auto" makes sets with visible parts urgent.</summary>
    private static string LoadLists(string text, RowContext row)
    {
        List<string> needed = [.. row.States.Select(p => p.Part.Set).Distinct()];
        if (text == "auto") text = string.Join(',', row.States.Where(IsVisible).Select(p => p.Part.Set).Distinct()) + ":*";
        var named = text.Split(',', ':');
        if (named.FirstOrDefault(set => set is not ("" or "*") && !row.Parts.Sets.Contains(set)) is { } unknown)
            throw new FormatException($"expected part sets ({string.Join(", ", row.Parts.Sets)}), * or \"auto\", found \"{unknown}\"");
        return text.Replace("*", string.Join(',', needed.Except(named))).TrimEnd(':');
    }

    /// <summary>"auto" goes through the menus of the body systems that the row's parts belong to.</summary>
    private static string Auto(string text, RowContext row, Func<IGrouping<int, (PartEntry Part, int State)>, string> write, string separator) =>
        text != "auto" ? text : string.Join(separator, row.States.Where(p => p.Part.Menu > 0).GroupBy(p => p.Part.Menu).OrderBy(menu => menu.Key).Select(write));

    private static bool IsVisible((PartEntry Part, int State) part) => part.State is not (PartList.Hidden or PartList.HiddenForGood);
}
