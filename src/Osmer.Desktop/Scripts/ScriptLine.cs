using System.Globalization;

namespace Osmer.Desktop.Scripts;

/// <summary>One command of a script: its words, and all behind the first one as it stands.</summary>
public sealed record ScriptLine(int Number, string Text)
{
    private readonly string[] words = Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public string Command => words[0];

    public int ArgumentCount => words.Length - 1;

    public string Rest => Text.IndexOf(' ') is var blank and >= 0 ? Text[(blank + 1)..] : "";

    public string Word(int index) =>
        index < ArgumentCount ? words[index + 1] : throw new ScriptError($"'{Command}' wants {index + 1} or more values");

    public float Value(int index) =>
        float.TryParse(Word(index), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new ScriptError($"'{Word(index)}' isn't a number");

    /// <summary>What follows after the first <paramref name="count"/> words behind the command, as it stands.</summary>
    public string After(int count)
    {
        var rest = Rest;
        for (var i = 0; i < count; i++)
        {
            var blank = rest.IndexOf(' ');
            if (blank < 0) return "";
            rest = rest[(blank + 1)..];
        }

        return rest;
    }
}
