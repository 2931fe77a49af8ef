using System.Globalization;

namespace Osmer.Viewer.Ui;

/// <summary>A short text on a toolkit object that says which colours of the theme it takes: "T1:3", "T2:3-5-7", or "GP:Normal-Select" on a button.</summary>
internal readonly record struct ColourTag(string Kind, string Value)
{
    /// <summary>One colour, always.</summary>
    public const string Fixed = "T1";

    /// <summary>One colour for each state of the button around.</summary>
    public const string ByState = "T2";

    public const string Button = "GP";

    public static ColourTag? Read(string text) => text.Split(':') is [var kind, var value] ? new ColourTag(kind, value) : null;

    public static int Number(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The number for a state, when the tag has one.</summary>
    public int? NumberFor(int state) => Value.Split('-') is var numbers && state >= 0 && state < numbers.Length ? Number(numbers[state]) : null;
}
