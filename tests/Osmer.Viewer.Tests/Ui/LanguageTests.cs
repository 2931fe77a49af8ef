/*
 * Checks switching between Chinese and English, the fallback when tables are broken, and panel
 * texts that take words, style and colour from the tables. The language system is shared and set
 * up by the fixture, so the fixture has to exist before the constructor adds its listener.
 */
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class LanguageTests : IDisposable
{
    private readonly InterfaceFixture bench = new();
    private readonly List<string> heard = [];

    /// <summary>
    /// Reads the text at the moment of the call, so the list shows whether the new tables were in
    /// place before listeners were told.
    /// </summary>
    public LanguageTests() => Languages.AddUpdateListener(() => heard.Add(Languages.GetTxtContent(14)));

    private static MultiLanguageSystem Languages => MultiLanguageSystem.Instance;

    private string Folder => Path.Combine(bench.Viewer.Context.Files.Packaged, "LanguageConfig");

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Only_en_is_English_and_whoever_is_told_finds_the_new_texts()
    {
        Assert.Equal("确定", Languages.GetTxtContent(14));
        // Case matters: "EN" gives Chinese, as "zh" does. Each of the four calls tells the
        // listener once.
        foreach (var language in new[] { "en", "EN", "en", "zh" }) Languages.SetLanguage(language);
        Assert.Equal(["OK", "确定", "OK", "确定"], heard);
        Assert.Equal("", Languages.GetTxtContent(-1));
        Assert.Null(Languages.GetTextData(-1));
        Assert.Null(Languages.GetStyleData("none"));
    }

    [Theory]
    [InlineData("Language_EN", 0)]
    [InlineData("Language_EN", 20)]
    [InlineData("STYLE_EN_CONFIG", 0)]
    public void A_language_whose_tables_are_broken_leaves_no_text_empty(string file, int keptBytes)
    {
        var path = Path.Combine(Folder, file);
        // Cuts the file to its first bytes, once to none and once to 20. Either broken table,
        // words or style, leaves the Chinese texts in use, while the language reported to the API
        // is still English.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..keptBytes]);
        Languages.SetLanguage("en");
        Assert.Equal(["确定"], heard);
        Assert.Equal("en_us", Languages.GetApiLanguage());
        Assert.Contains(bench.Viewer.Log, line => line.Contains("Language_EN"));
    }

    [Fact]
    public void A_text_of_a_panel_takes_words_and_style_and_follows_the_language()
    {
        // One text, without a style and with one of each kind.
        File.WriteAllBytes(Path.Combine(Folder, "Language_CN"), [2, 0, 0, 0, 7, 0, 0, 0, 1, (byte)'t', 2, (byte)'o', (byte)'k', 8, 0, 0, 0, 0, 1, (byte)'x']);
        File.WriteAllBytes(Path.Combine(Folder, "STYLE_CN_CONFIG"),
            [1, 0, 0, 0, 1, (byte)'t', 0, 1, (byte)'0', 5, .. "serif"u8, 3, .. "ALL"u8, 50, 0, 0, 0, 1, 0, 1, 1, 2, 3, 4, 23, 0, 0, 0, 6, 0, 0, 0, 21, 0, 0, 0]);
        // The tables are read here, so both files must be written before, and the panel is created
        // after.
        Languages.SetLanguage("cn");
        bench.Write("panels/Texts", """<column><text name="styled" components="LanguageItem(7)"/><text name="plain" components="LanguageItem(8)"/></column>""");
        var panel = bench.Ui.Panels.Create("Texts");
        var styled = panel.Find("styled")!.Get<PanelText>()!;
        Assert.Equal(("ok", 50f, true, true), (styled.Text, styled.Drawn.FontSize, styled.Drawn.Bold, styled.Drawn.Serif));
        Assert.Equal(ThemeController.instance.SetThemeSprite(23), styled.Colour);
        Assert.Equal("x", panel.Find("plain")!.Get<PanelText>()!.Text);

        var colours = styled.Entity.Get<ThemeInitSprite>()!;
        // Selecting ends the disabled look, so colour 6 shows; disabling again brings 21. The
        // theme changes before that last check, so the colour must come from the new theme.
        colours.SetDisableStateOnBtn(true);
        colours.IsSelect = true;
        Assert.Equal(ThemeController.instance.SetThemeSprite(6), styled.Colour);
        colours.SetDisableStateOnBtn(true);
        ThemeController.instance.SetThemeData("WhiteH");
        Assert.Equal(ThemeController.instance.SetThemeSprite(21), styled.Colour);

        // A language change after the panel is gone must run through without it; the test's own
        // listener still hears it once.
        panel.DestroyNow();
        heard.Clear();
        Languages.SetLanguage("cn");
        Assert.Single(heard);
    }
}
