/*
 * Checks how UIManager opens, stacks, hides, resumes and discards modules. The tests write panel
 * files into the fixture, call UIManager's static methods and run frames, since a panel is made
 * some frames after ShowModule and not within the call. What happened is read from three places:
 * the texts on the screen, the heard list filled by UIManager's events, and the Data that each
 * Notes panel keeps of its openings.
 */
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class ModuleTests : IDisposable
{
    private readonly InterfaceFixture bench = new();
    private readonly List<string> heard = [];

    /// <summary>
    /// Both events write into one list, so a test can check their order across modules as well as
    /// their number.
    /// </summary>
    public ModuleTests()
    {
        UIManager.OnModuleRealShow += name => heard.Add("real " + name);
        UIManager.OnModuleHide += hidden => heard.Add($"hide {hidden.Name} {hidden.IsOpenPanel}");
    }

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Resuming brings back the earlier data with the resume flag set, hence "one True", and raises
    /// OnOpen again. Showing an open module with new data calls Init on the same panel, so all
    /// three entries stand in one Data list.
    /// </summary>
    [Fact]
    public void The_module_shown_last_lies_above_and_a_resumed_one_keeps_its_data()
    {
        bench.WritePanels<Notes>("NotesH", "NotesV");
        UIManager.AddEventListener("NotesH", UIManager.OnOpen, data => heard.Add("open " + data));
        UIManager.ShowModule("NotesH", "one");
        UIManager.ShowModule("NotesV", "two");
        Assert.Equal("", bench.Texts);
        bench.Viewer.Frames(3);
        Assert.Equal("NotesH|NotesV", bench.Texts);
        Assert.True(Panel("NotesH").depth < Panel("NotesV").depth);

        UIManager.HideModule("NotesH", true);
        UIManager.ShowModule("NotesH", isResume: true);
        UIManager.ShowModule("NotesH", "three");
        Assert.Equal(["one False", "one True", "three False"], Panel("NotesH").Data);
        Assert.True(Panel("NotesH").depth > Panel("NotesV").depth);
        Assert.Equal(["open one", "open one", "open three"], heard.Where(line => line.StartsWith("open")));
    }

    /// <summary>
    /// An open panel keeps its layout when the screen turns, and so does one that is hidden and
    /// then resumed. Only a plain opening after hiding makes a new panel, which shows "tall" and
    /// whose Data begins again with "three False".
    /// </summary>
    [Fact]
    public void A_panel_that_was_hidden_when_the_screen_was_turned_opens_in_the_new_layout_unless_somebody_goes_on_with_it()
    {
        bench.WritePanels<Notes>("Notes");
        bench.Write("panels/Notes", """<box><text text="wide" text.portrait="tall"/></box>""");
        Show("one");
        UIManager.InitScreenOrientation(false);
        Assert.Equal("wide", Show("two"));
        UIManager.HideModule("Notes", true);
        UIManager.ShowModule("Notes", isResume: true);
        Assert.Equal(("wide", "two True"), (bench.Texts, Panel("Notes").Data[^1]));

        UIManager.HideModule("Notes", true);
        Assert.Equal("tall", Show("three"));
        Assert.Equal(["three False"], Panel("Notes").Data);

        string Show(string data)
        {
            UIManager.ShowModule("Notes", data);
            bench.Viewer.Frames(3);
            return bench.Texts;
        }
    }

    /// <summary>
    /// The earlier module is hidden before the later one reports that it is really shown. Showing
    /// the visible one again raises no event, and hiding it does not bring the earlier one back.
    /// </summary>
    [Fact]
    public void Of_two_solo_modules_only_the_later_is_visible()
    {
        bench.WritePanels<Notes>("NotesH", "NotesV");
        MakeSolo("NotesH", "NotesV");
        UIManager.ShowModule("NotesH");
        UIManager.ShowModule("NotesV");
        bench.Viewer.Frames(3);
        Assert.Equal("NotesV", bench.Texts);
        Assert.Equal(["real NotesH", "hide NotesH True", "real NotesV"], heard);

        UIManager.ShowModule("NotesV");
        Assert.Equal(3, heard.Count);
        UIManager.HideModule("NotesV", true);
        Assert.Equal("", bench.Texts);
    }

    /// <summary>
    /// Eleven open modules may all stay, because open ones are not discarded. Once A, B and C are
    /// hidden, the next ShowModule removes just one: A is eternal, so B goes, and C remains because
    /// ten are left. Clear then spares A alone.
    /// </summary>
    [Fact]
    public void Of_more_than_ten_modules_the_oldest_hidden_one_goes_and_eternal_ones_never()
    {
        string[] names = [.. Enumerable.Range(0, 11).Select(number => "Notes" + (char)('A' + number))];
        bench.WritePanels<Notes>(names);
        ModuleDefined.GetInstance().AddDefinition(names[0], isEternal: true, SortLayer: 2);
        foreach (var name in names) UIManager.ShowModule(name);
        bench.Viewer.Frames(12);
        Assert.All(names, name => Assert.NotNull(UIManager.GetModule(name)));

        foreach (var name in names[..3]) UIManager.HideModule(name, true);
        UIManager.ShowModule(names[^1]);
        Assert.Equal([names[1]], names.Where(name => UIManager.GetModule(name) is null));
        UIManager.Clear();
        Assert.Equal([names[0]], names.Where(name => UIManager.GetModule(name) is not null));
    }

    /// <summary>
    /// Neither the file with an unknown element nor the module disposed before its panel was made
    /// may block the queue behind it. The failure is not remembered either: once the file is
    /// mended, the same name opens.
    /// </summary>
    [Fact]
    public void A_panel_that_cannot_be_made_holds_nobody_back()
    {
        bench.WritePanels<Notes>("NotesH", "NotesV");
        bench.Write("panels/Broken", "<box><nothing/></box>");
        UIManager.ShowModule("Broken");
        UIManager.ShowModule("NotesH");
        UIManager.ShowModule("NotesV");
        UIManager.GetModule("NotesH")!.Dispose();
        bench.Viewer.Frames(4);
        Assert.Equal("NotesV", bench.Texts);
        Assert.Contains(bench.Viewer.Log, line => line.StartsWith("obj load failed:") && line.Contains("Broken.xml"));

        bench.Write("panels/Broken", "<box><text text=\"mended\"/></box>");
        UIManager.ShowModule("Broken");
        bench.Viewer.Frames(2);
        Assert.Equal("NotesV|mended", bench.Texts);
    }

    [Fact]
    public void A_hundred_openings_leave_nothing_behind()
    {
        bench.WritePanels<Notes>("NotesH");
        // Counts interface nodes and world components together, so a leftover on either side shows
        // up as a difference.
        int Count() => bench.Ui.Panels.Root.Descendants().Count() + bench.Viewer.World.Roots.Sum(root => root.GetAllInChildren<Component>(true).Count());
        bench.Viewer.Frames();
        var before = Count();
        for (var i = 0; i < 100; i++)
        {
            UIManager.ShowModule("NotesH");
            UIManager.ShowAlertModule(true, "title", "text", null, null);
            bench.Viewer.Frames(3);
            UIManager.Clear();
            bench.Viewer.Frames(2);
        }
        Assert.Equal(before, Count());
    }

    /// <summary>
    /// Needs a module whose panel has already been made; the null-forgiving marks check nothing at
    /// run time, so run frames first.
    /// </summary>
    private static Notes Panel(string name) => (Notes)UIManager.GetModule(name)!.GetPanel()!;

    private static void MakeSolo(params string[] names)
    {
        foreach (var name in names) ModuleDefined.GetInstance().AddDefinition(new ModuleDefinition(1, name, 2, isSolo: true, isEternal: false, 0));
    }

    /// <summary>Writes down with what it was opened.</summary>
    public sealed class Notes : BasePanel
    {
        /// <summary>
        /// Belongs to one panel object, so its length tells whether a panel was reused or made
        /// anew.
        /// </summary>
        public List<string> Data { get; } = [];

        public override void Init(object? obj, bool isResume) => Data.Add($"{obj} {isResume}");
    }
}
