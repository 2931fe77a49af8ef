using System.Text.Json;

namespace Osmer.Engine;

/// <summary>Reads the design's file, which people write by hand. While it has a mistake, the design counts that was there when the program was compiled.</summary>
public static class DesignFile
{
    /// <summary>What a design may leave out.</summary>
    private static readonly string[] Optional = ["about", "use", "lineEnglish"];

    /// <exception cref="DesignException">It can't be read, and there is no earlier one; the message names file and line.</exception>
    public static JsonElement Read(string path)
    {
        var (design, fault) = Choose(path, Path.Combine(AppContext.BaseDirectory, "theme.json"));
        return design ?? throw new DesignException(fault!);
    }

    /// <summary>What has to be mended in the file, with its line; nothing while all is well.</summary>
    public static string? FaultIn(string path) => Choose(path, Path.Combine(AppContext.BaseDirectory, "theme.json")).Fault;

    /// <summary>The design to draw with, and what is wrong with the one that was asked for.</summary>
    /// <param name="path">The file that people write.</param>
    /// <param name="earlier">One that was good; it tells what the program needs.</param>
    public static (JsonElement? Design, string? Fault) Choose(string path, string earlier)
    {
        var good = File.Exists(earlier) ? Parse(OrdinaryFile.ReadAllText(earlier), earlier).Design : null;
        var text = OrdinaryFile.ReadAllText(path);
        var (design, fault) = Parse(text, path);
        if (design is { } written && good is { } model && FindSlip(model, written, "") is var (place, at, expected))
            fault = $"{NameOf(path)}:{1 + text.AsSpan(0, Math.Max(0, text.IndexOf(at.GetRawText(), StringComparison.Ordinal))).Count('\n')}: {place.Trim()}: {expected}";
        return fault is null ? (design, null) : (good, fault);
    }

    private static string NameOf(string path) => $"content/ui/{Path.GetFileName(path)}";

    private static (JsonElement? Design, string? Fault) Parse(string text, string path)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return (document.RootElement.Clone(), null);
        }
        catch (JsonException error)
        {
            return (null, $"{NameOf(path)}:{error.LineNumber + 1}: here or just before it: {error.Message.Split(" LineNumber:")[0]}");
        }
    }

    /// <summary>The first value that is missing, or of another kind than in a good design; entries of a list are like its first one.</summary>
    private static (string Place, JsonElement At, string Expected)? FindSlip(JsonElement good, JsonElement written, string place)
    {
        if (good.ValueKind == JsonValueKind.Null) return null;
        if (good.ValueKind != written.ValueKind) return (place, written, $"expected a value such as {good.GetRawText()}, found {written.GetRawText()}");
        switch (good.ValueKind)
        {
            case JsonValueKind.String when Colour.TryFromHex(good.GetString(), out _) && !Colour.TryFromHex(written.GetString(), out _):
                return (place, written, $"expected a colour, RRGGBB or RRGGBBAA, found {written.GetRawText()}");
            case JsonValueKind.Object:
                foreach (var value in good.EnumerateObject())
                {
                    if (Optional.Contains(value.Name)) continue;
                    if (!written.TryGetProperty(value.Name, out var found)) return (place, written, $"expected \"{value.Name}\", such as {value.Value.GetRawText()}");
                    if (FindSlip(value.Value, found, $"{place} {value.Name}") is { } slip) return slip;
                }
                break;
            case JsonValueKind.Array when good.GetArrayLength() > 0:
                if (good[0].ValueKind == JsonValueKind.Object && written.GetArrayLength() < good.GetArrayLength())
                    return (place, written, $"expected {good.GetArrayLength()} entries, found {written.GetArrayLength()}");
                foreach (var (index, entry) in written.EnumerateArray().Index())
                    if (FindSlip(good[0], entry, $"{place} {index}") is { } slip) return slip;
                break;
        }

        return null;
    }
}
