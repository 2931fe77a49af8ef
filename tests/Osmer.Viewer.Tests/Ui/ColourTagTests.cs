/*
 * Checks the colours that tags give to parts for each state, the state names of a button, and the
 * shortening of texts to the width of their field.
 */
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Ui;

public sealed class ColourTagTests : IDisposable
{
    private readonly InterfaceFixture bench = new();

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// The numbers after "T2:" belong to states 0, 1 and 2, so state 2 of 3-5-7 gives 7. A state
    /// without a number, another prefix or a further colon keeps the starting colour 12, while a
    /// number that cannot be read counts as 0.
    /// </summary>
    [Theory]
    [InlineData("T2:3-5-7", 0, 3)]
    [InlineData("T2:3-5-7", 2, 7)]
    [InlineData("T2:3-5", 2, 12)]
    [InlineData("T2:3-x", 1, 0)]
    [InlineData("T1:4", 1, 12)]
    [InlineData("T2:3:5", 0, 12)]
    public void An_object_takes_the_colour_that_its_tag_has_for_the_state(string tag, int state, int expected)
    {
        var text = new UiText { Tag = tag, Colour = UiColour.Role(12) };
        var row = new UiComponent();
        row.AddChild(text);
        GComponentUtil.ChangeT2Color(row, state);
        Assert.Equal(UiColour.Role(expected), text.Colour);
    }

    [Fact]
    public void A_button_is_coloured_by_the_name_of_its_state()
    {
        // The tag lists the state names, split at the dash and without the spaces around it.
        bench.Write("Menus/Choice", """<box tag="GP:Normal - Select"><text name="title" tag="T2:1-6" text="x"/></box>""");
        bench.Ui.Packages.Register<ChangeColorButton>("Menus/Choice");
        var button = bench.Ui.Packages.Create<ChangeColorButton>("Menus", "Choice");
        Assert.Equal(["Normal", "Select"], button.commandList);
        button.SetStatus("Select");
        Assert.Equal(ColourState.Selected, button.ShownState);
        // An unknown name leaves the state as it was.
        button.SetStatus("none");
        Assert.Equal(ColourState.Selected, button.ShownState);
        button.SetStatus("Normal");
        Assert.Equal(ColourState.Normal, button.ShownState);
    }

    [Fact]
    public void A_text_that_is_too_wide_ends_in_three_dots()
    {
        var field = new UiText { FontSize = 20, Width = 100 };
        new UiComponent().AddChild(field);
        GComponentUtil.setGTextFiled_Ellipsis(field, "股四头肌");
        Assert.Equal("股四头肌", field.Text);
        // Four characters of size 20 take about 80 of the 100 units and stay whole; nine do not
        // fit and are cut.
        GComponentUtil.setGTextFiled_Ellipsis(field, "股四头肌和股二头肌");
        Assert.Equal("股四头肌...", field.Text);
        GComponentUtil.setGTextFiled_Ellipsis(field, "");
        Assert.Equal("股四头肌...", field.Text);
    }
}
