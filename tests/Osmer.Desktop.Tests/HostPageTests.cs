/*
 * Reads the program's own sources as text and holds them against docs/host.md and the test
 * scripts. Words takes the enum members and the comments behind them. Tables makes the end of the
 * page from those, and the other tests compare them with the names that the code sends and the
 * answers that scripts wait for. The shape of the source lines thus matters: an explanation on a
 * line of its own isn't seen.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Osmer.Desktop.Tests;

/// <summary>What hosts and scenes say to each other is explained beside each word, and the page for hosts is made from that.</summary>
public sealed partial class HostPageTests
{
    /// <summary>So begins what is said about a message whose sender nobody calls: no host needs to know it.</summary>
    private const string NeverSent = "Never sent";

    /// <summary>
    /// The page has to contain this with a plain line feed: what stands up to here is kept, and the
    /// rest is replaced.
    /// </summary>
    private const string LastHandwritten = "writes this page anew.\n";

    private static readonly string Source = Path.Combine(ProgramRuns.Root, "src");
    private static readonly Lazy<string> Code = new(() => string.Concat(
        Directory.EnumerateFiles(Source, "*.cs", SearchOption.AllDirectories).Where(file => !file.Contains("/obj/") && !file.Contains("/bin/")).Select(File.ReadAllText)));

    [Fact]
    public void The_page_for_hosts_says_what_the_code_says()
    {
        var file = Path.Combine(ProgramRuns.Root, "docs", "host.md");
        var committed = File.ReadAllText(file);
        var page = committed[..(committed.IndexOf(LastHandwritten, StringComparison.Ordinal) + LastHandwritten.Length)] + Tables();
        if (page == committed) return;
        // Written before the failure, since Assert.Fail throws. The next run finds both alike and
        // passes.
        File.WriteAllText(file, page);
        Assert.Fail("docs/host.md was behind the code and has been written anew: look at it and commit it.");
    }

    [Fact]
    public void Every_word_in_use_is_explained()
    {
        var host = Words("Osmer.Core/Host/ReactMessage.cs");
        var told = host.Concat(Words("Osmer.Core/Host/FreeMessage.cs")).Where(word => word.Text.Length > 0).Select(word => word.Name).ToHashSet();
        // Takes string literals from the first argument alone: with BarHost.Send("open", "x") only
        // open counts, while a choice between two literals gives both.
        var sent = SentNames().Matches(Code.Value).SelectMany(call => Literals().Matches(call.Value)).Select(name => name.Groups[1].Value);
        Assert.Empty(sent.Except(told).Except(Enum.GetNames<Core.BuryKey>()));
        AssertExplained(host);
        AssertExplained(Words("Osmer.Viewer/Scene/SceneMessageCMD.cs"));
    }

    /// <summary>Whoever writes a host waits for what the page promises.</summary>
    [Fact]
    public void Every_answer_that_is_promised_is_awaited_by_a_script()
    {
        var commands = Words("Osmer.Core/Host/ReactMessage.cs").Where(word => word.Group == "SceneReactMessage").ToList();
        var told = Words("Osmer.Core/Host/ReactMessage.cs").Concat(Words("Osmer.Core/Host/FreeMessage.cs")).Where(word => word.Group != "SceneReactMessage").Select(word => word.Name).ToHashSet();
        // Promises also catches ordinary words, as in "it comes"; only names of known messages
        // stay. "A or B answers" gives two pairs if both are known, and both have to be awaited.
        var promised = commands.SelectMany(command => Promises().Matches(command.Text).SelectMany(promise => promise.Groups.Values.Skip(1))
            .Where(name => told.Contains(name.Value)).Select(answer => (command.Name, answer.Value))).ToList();
        // Without this, a change of wording that Promises no longer matches would leave nothing to
        // check, and the test would pass.
        Assert.True(promised.Count > 30);
        Assert.Empty(promised.Except(ScriptTests.Scripts.Cast<object[]>().SelectMany(row => Awaited((string)row[0]))));
    }

    /// <summary>What a script expects after each command of its own.</summary>
    private static IEnumerable<(string Command, string Answer)> Awaited(string script)
    {
        // An answer belongs to the last command sent before it, whatever other steps lie between:
        // send a, expect b, expect c gives (a, b) and (a, c).
        var command = "";
        foreach (var words in File.ReadLines(Path.Combine(ProgramRuns.Root, script)).Select(line => line.Split(' ')).Where(words => words.Length > 1))
        {
            if (words[0] == "send") command = words[1];
            else if (words[0] == "expect") yield return (command, words[1]);
        }
    }

    /// <summary>
    /// A word without explanation is allowed as long as no code names it with its enum. The word
    /// boundary keeps load from being found in loadReady.
    /// </summary>
    private static void AssertExplained(IEnumerable<Word> words) => Assert.Empty(words
        .Where(word => word.Text.Length == 0 && Regex.IsMatch(Code.Value, $@"{word.Group}\.{word.Name}\b"))
        .Select(word => word.Name));

    private static string Tables()
    {
        var words = Words("Osmer.Core/Host/ReactMessage.cs");
        var page = new StringBuilder();
        Add("The host's commands", "SceneReactMessage", words);
        Add("What scenes and features tell", "SceneInnerMessage", words);
        Add("What the viewer as a whole tells", "FrameWorkMessage", words);
        Add("What single tools tell", "FreeMessage", Words("Osmer.Core/Host/FreeMessage.cs"));
        page.Append("\nBesides, a pressed menu or tool button tells its name in `BuryKey`, for statistics.\n");
        return page.ToString();

        void Add(string title, string group, List<Word> from)
        {
            page.Append($"\n### {title}\n\n| | |\n| --- | --- |\n");
            // A bar inside a text would end the cell, so it is escaped.
            foreach (var (_, name, text) in from.Where(word => word.Group == group && word.Text.Length > 0 && !word.Text.StartsWith(NeverSent, StringComparison.Ordinal))) page.Append($"| `{name}` | {text.Replace("|", "\\|")} |\n");
        }
    }

    private static List<Word> Words(string file)
    {
        var group = "";
        List<Word> words = [];
        foreach (var line in File.ReadLines(Path.Combine(Source, file)))
        {
            if (EnumLine().Match(line) is { Success: true } begin) group = begin.Groups[1].Value;
            else if (MemberLine().Match(line) is { Success: true } member) words.Add(new Word(group, member.Groups[1].Value, member.Groups[2].Value));
        }

        return words;
    }

    [GeneratedRegex(@"enum (\w+)")]
    private static partial Regex EnumLine();

    /// <summary>
    /// Wants a comma, and after it nothing or " // " and the text: "    title = 3, // The title"
    /// gives title and "The title". A last member without a comma isn't read.
    /// </summary>
    [GeneratedRegex(@"^\s+(?:\[.+\] )?(\w+)(?: = \d+)?,(?: // (.+))?$")]
    private static partial Regex MemberLine();

    /// <summary>One or two names, and that they come.</summary>
    [GeneratedRegex(@"\b(\w+)(?: (?:or|and) (\w+))? (?:answers?|comes?|names|tells|asks)\b")]
    private static partial Regex Promises();

    /// <summary>A call that tells the host something, up to the end of its first argument.</summary>
    [GeneratedRegex(@"(?:SendMessageToR[nN]|new VexaMessage|BarHost\.Send|SJKYUICtrl\.Send|ToolbarMessages\.Send|ARControll\.Tell|TellHost|ReturnGameMsgToRN)\(\s*[^,;)]*")]
    private static partial Regex SentNames();

    [GeneratedRegex(@"""(\w+)""")]
    private static partial Regex Literals();

    private sealed record Word(string Group, string Name, string Text);
}
