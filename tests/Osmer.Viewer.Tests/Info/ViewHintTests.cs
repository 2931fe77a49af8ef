/*
 * Opens a view that carries a hint line and checks that the hint gives way to the panel of a
 * tapped structure and returns when the tap goes beside it.
 */
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Info;

public sealed class ViewHintTests : IDisposable
{
    private readonly InformationBench bench = new();

    /// <summary>What a person sees of it.</summary>
    private bool IsSeen => UiSystem.Of(bench.Body.World).Panels.Root.Descendants().Single(node => node.Name == "Hint") is { IsShown: true, Alpha: > 0 };

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_view_says_what_its_colours_mean_until_a_panel_tells_of_a_structure()
    {
        FunctionLine[] functions = [CommonLines.Click, CommonLines.Select, CommonLines.InfoPanel, CommonLines.Hint(6000)];
        bench.Body.Open(new ViewScene(new SceneRecipe("Coloured", [new(SceneTable.BodyView, FunctionID.ModelView_Anatomy, functions)]), "BODY", PPTRkeyMode.CopyPTT));
        // The hint must have faded in first, since IsSeen also asks for an Alpha above zero.
        for (var i = 0; i < 3; i++) bench.Body.Rest();
        Assert.True(IsSeen);
        bench.Tap("Leg");
        Assert.False(IsSeen);
        bench.Tap(null);
        Assert.True(IsSeen);
    }
}
