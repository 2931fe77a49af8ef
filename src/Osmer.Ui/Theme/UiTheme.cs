using System.Text.Json;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>The design's colours by role and its kinds of text; one look is on at a time.</summary>
public sealed class UiTheme
{
    private const int Looks = 3;

    private readonly Colour[][] colours = new Colour[Looks][];
    private readonly Dictionary<string, int> roles = new(StringComparer.Ordinal);
    private readonly Dictionary<string, TypeStyle> types = new(StringComparer.Ordinal);
    private UiLook look = UiLook.White;

    public UiTheme(string file)
    {
        var design = DesignFile.Read(file);
        ReadColours(design.GetProperty("colours"));
        ReadTypes(design.GetProperty("type"));
    }

    /// <summary>Another look is on: everything that shows a role draws itself anew.</summary>
    public event Action? Changed;

    public UiLook Look
    {
        get => look;
        set
        {
            if (look == value) return;
            look = value;
            Changed?.Invoke();
        }
    }

    public int RoleCount => colours[0].Length;

    public TypeStyle Type(string name) => types.TryGetValue(name, out var type)
        ? type
        : throw new UiFormatException($"'{name}' is no kind of text: {string.Join(", ", types.Keys)} were expected.");

    public Colour Colour(int role) => Colour(role, look);

    /// <summary>The colour of a role in any look; a number outside the table gives that of the title.</summary>
    public Colour Colour(int role, UiLook inLook)
    {
        var table = colours[(int)inLook];
        return role >= 0 && role < table.Length ? table[role] : table[0];
    }

    /// <summary>Finds a role by its name, or takes its number.</summary>
    public int RoleNumber(string name)
    {
        if (roles.TryGetValue(name, out var number)) return number;
        if (int.TryParse(name, out number) && number >= 0 && number < RoleCount) return number;
        throw new UiFormatException($"'{name}' is no colour of the theme.");
    }

    /// <summary>The colour of a role, whatever the look.</summary>
    public UiColour Role(string name) => UiColour.Role(RoleNumber(name));

    internal bool HasRole(string name) => roles.ContainsKey(name);

    private void ReadColours(JsonElement list)
    {
        var count = list.GetArrayLength();
        for (var i = 0; i < Looks; i++) colours[i] = new Colour[count];
        foreach (var entry in list.EnumerateArray())
        {
            var index = entry.GetProperty("index").GetInt32();
            roles[entry.GetProperty("role").GetString()!] = index;
            for (var i = 0; i < Looks; i++)
                colours[i][index] = Engine.Colour.FromHex(entry.GetProperty(((UiLook)i).ToString().ToLowerInvariant()).GetString()!);
        }
    }

    private void ReadTypes(JsonElement list)
    {
        foreach (var entry in list.EnumerateObject())
        {
            var value = entry.Value;
            var line = value.GetProperty("line").GetSingle();
            types[entry.Name] = new TypeStyle(
                entry.Name,
                value.GetProperty("font").GetString() == "body",
                value.GetProperty("weight").GetInt32() >= 600,
                value.GetProperty("landscape").GetSingle(),
                value.GetProperty("portrait").GetSingle(),
                line,
                value.TryGetProperty("lineEnglish", out var english) ? english.GetSingle() : line);
        }
    }
}
