namespace Osmer.Ui.Tests;

public sealed class WordsTests : IDisposable
{
    private readonly UiFixture bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void What_was_said_last_follows_the_language_and_a_failure_costs_the_others_nothing()
    {
        var page = bench.Show("""<column><text name="broken"/><text name="name"/></column>""");
        var (broken, name) = (page.Require<UiText>("broken"), page.Require<UiText>("name"));
        var isBroken = false;
        broken.Say(() => broken.Text = isBroken ? throw new InvalidOperationException() : "");
        name.Say(() => name.Text = "old");
        name.Say(() => name.Text = bench.Ui.Packages.Branch == "en" ? "Femur" : "股骨");
        Assert.Equal("股骨", name.Text);
        isBroken = true;
        bench.Ui.Packages.Branch = "en";
        Assert.Equal("Femur", name.Text);
    }
}
