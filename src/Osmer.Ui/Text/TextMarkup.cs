using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>
/// Reads coloured text: "[RRGGBB]...[-]", "[muted]...[-]", "[b]...[/b]", "[size=40]...[/size]", "[url=...]...[/url]",
/// and the same in angle brackets: "&lt;color=#RRGGBB&gt;...&lt;/color&gt;", "&lt;b&gt;...&lt;/b&gt;".
/// </summary>
public static class TextMarkup
{
    /// <summary>Found letters come in this colour from the content; the theme has a readable one.</summary>
    private static readonly Colour FoundLetters = Colour.FromHex("07C8FF");
    private static readonly Colour[] Cyans = [Colour.FromHex("00BBE4"), Colour.FromHex("00BBE5")];

    public static List<TextSpan> Read(string text, UiTheme? theme)
    {
        var spans = new List<TextSpan>();
        var styles = new Stack<TextSpan>();
        var now = new TextSpan("");
        var from = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] is not ('[' or '<')) continue;
            var end = text.IndexOf(text[i] == '[' ? ']' : '>', i);
            if (end < 0) break;
            var tag = text[(i + 1)..end];
            if (!Apply(tag, theme, styles, ref now, out var before)) continue;
            if (i > from) spans.Add(before with { Text = text[from..i] });
            from = end + 1;
            i = end;
        }

        if (from < text.Length) spans.Add(now with { Text = text[from..] });
        if (spans.Count == 0) spans.Add(new TextSpan(""));
        return spans;
    }

    /// <summary>The words alone; with a theme also without the names of its colours.</summary>
    public static string Strip(string text, UiTheme? theme = null) => string.Concat(Read(text, theme).Select(span => span.Text));

    /// <summary>Makes a user's words safe to stand in markup: an unseen letter behind each bracket keeps it from beginning a tag.</summary>
    public static string Escape(string text) => text.Replace("[", "[\u2060").Replace("<", "<\u2060");

    private static bool Apply(string tag, UiTheme? theme, Stack<TextSpan> styles, ref TextSpan now, out TextSpan before)
    {
        before = now;
        if (tag is "-" or "/color" or "/b" or "/i" or "/u" or "/size" or "/url")
        {
            now = styles.Count > 0 ? styles.Pop() : new TextSpan("");
            return true;
        }

        if (Open(tag, theme, now) is not { } opened) return false;
        styles.Push(now);
        now = opened;
        return true;
    }

    private static TextSpan? Open(string tag, UiTheme? theme, TextSpan now)
    {
        if (tag == "b") return now with { Bold = true };
        if (tag is "i" or "u") return now with { Underline = tag == "u" };
        if (tag.StartsWith("size=", StringComparison.Ordinal) && float.TryParse(tag.AsSpan(5), out var size)) return now with { Size = size };
        if (tag.StartsWith("url=", StringComparison.Ordinal)) return now with { Link = tag[4..], Colour = Role(theme, "link") };
        var name = tag.StartsWith("color=", StringComparison.Ordinal) ? tag[6..].Trim('"') : tag;
        if (Colour.TryFromHex(name, out var colour))
            return now with { Colour = colour == FoundLetters ? Role(theme, "match") : Cyans.Contains(colour) ? Role(theme, "accent") : colour };
        if (theme is not null && theme.HasRole(name)) return now with { Colour = Role(theme, name) };
        return null;
    }

    private static UiColour? Role(UiTheme? theme, string name) => theme is null ? null : UiColour.Role(theme.RoleNumber(name));
}
