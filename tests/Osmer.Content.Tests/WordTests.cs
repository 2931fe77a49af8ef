/*
 * Compares the tables in content/languages with what uses them. One test collects the numbers of
 * texts from constants in the C# sources and looks them up in texts.csv. The other searches the
 * texts and the attributes of the XML files under ui for words that words.csv rules out, and
 * checks that a known icon carries its own title and tip. Both gather every finding before they
 * assert, so one run names them all.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Osmer.Engine;

namespace Osmer.Content.Tests;

/// <summary>Holds panels and texts to the list of words.</summary>
public sealed class WordTests
{
    /// <summary>
    /// Must stay above Words: static fields are set in the order they are written, and Read needs
    /// this path.
    /// </summary>
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");
    private static readonly string[] Written = ["title", "text", "tip", "prompt", "selectedtitle", "selectedtip", "help"];
    private static readonly List<Word> Words = [.. Read("words.csv").Select(cells => new Word(cells[1], cells[2], cells[3], cells.ElementAtOrDefault(4) ?? "", cells.ElementAtOrDefault(5) ?? ""))];

    [Fact]
    public void Every_text_that_the_program_names_by_its_number_is_there()
    {
        var known = Read("texts.csv").Select(cells => cells[0]).ToHashSet();
        // One declaration may name several texts, as in "const int OneText = 1234, OtherText =
        // 1235;", so the whole of it up to the semicolon is found first and each number then
        // inside it.
        var missing = from file in Directory.EnumerateFiles(Path.Combine(SampleContentTests.Root(), "src"), "*.cs", SearchOption.AllDirectories)
                      from constants in Regex.Matches(File.ReadAllText(file), "const int [^;]+;")
                      from text in Regex.Matches(constants.Value, @"\w+Text = (\d{4})\b")
                      where !known.Contains(text.Groups[1].Value)
                      select $"{Path.GetFileName(file)}: {text.Value}";
        Assert.Empty(missing);
    }

    [Fact]
    public void One_thing_has_one_word_and_one_icon()
    {
        // Empty entries must go, here and in the pattern below: every text contains the empty
        // string, and an empty alternative could match without any word.
        var chinese = Words.SelectMany(word => word.NeverChinese.Split('|', StringSplitOptions.RemoveEmptyEntries)).ToList();
        // The folders of a path keep their names.
        var english = new Regex($@"(?<!-\s*|/)\b({string.Join('|', Words.Where(word => word.NeverEnglish.Length > 0).Select(word => word.NeverEnglish))})s?\b", RegexOptions.IgnoreCase);
        var wrong = new List<string>();
        foreach (var cells in Read("texts.csv")) Check($"texts.csv, {cells[0]}", cells[1], cells.ElementAtOrDefault(2) ?? "");
        foreach (var file in Directory.EnumerateFiles(Path.Combine(Content, "ui"), "*.xml", SearchOption.AllDirectories))
        {
            foreach (var element in XDocument.Parse(File.ReadAllText(file)).Descendants())
            {
                var place = $"{Path.GetRelativePath(Content, file)}, {element.Attribute("name")?.Value}";
                var word = Words.Find(word => word.Icon.Length > 0 && word.Icon == element.Attribute("icon")?.Value);
                foreach (var kind in Written)
                {
                    // A long word on a narrow tool has a hyphen and a new line in it.
                    var (own, twin) = (element.Attribute(kind)?.Value ?? "", (element.Attribute(kind + ".en")?.Value ?? "").Replace("-\n", ""));
                    Check(place, own, twin);
                    // Chinese and English must both equal the row of the icon exactly. Elements
                    // without English text are passed over, as are prompts, helps and the selected
                    // state.
                    if (word is not null && (kind is "title" or "tip") && twin.Length > 0 && (own, twin) != (word.Chinese, word.English))
                        wrong.Add($"{place}: the icon {word.Icon} says {word.Chinese}, {word.English}, not {own}, {twin}");
                }
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        void Check(string place, string own, string twin)
        {
            // Finds a word anywhere in the text, as Chinese has no spaces to mark its bounds. At
            // most one finding per language is reported for a text, so another may appear once the
            // first is gone.
            if (chinese.Find(own.Contains) is { } other) wrong.Add($"{place}: {other} has another word in content/languages/words.csv");
            if (english.Match(twin) is { Success: true } found) wrong.Add($"{place}: “{found.Value}” has another word in content/languages/words.csv");
        }
    }

    private static IEnumerable<List<string>> Read(string file)
    {
        var path = Path.Combine(Content, "languages", file);
        // The first row holds the headings.
        return CsvText.Read(path, File.ReadAllText(path)).Skip(1).Select(cells => cells.ConvertAll(cell => cell.Text));
    }

    private sealed record Word(string Icon, string Chinese, string English, string NeverChinese, string NeverEnglish);
}
