/*
 * Checks tools that change what is on the screen: centring the view on some parts, asking whether
 * one panel lies within another, and greying a button. The tests share no state, since each case
 * gets its own PartsFixture, whose world holds the parts and the panels.
 */
using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Util;

public sealed class ViewToolTests : IDisposable
{
    private readonly PartsFixture body = new();

    public void Dispose() => body.Dispose();

    [Theory]
    [InlineData("Head_2")]
    [InlineData("Arm,Rib")]
    public void The_middle_of_some_parts_comes_to_the_middle_of_the_picture(string names)
    {
        var parts = names.Split(',').Select(name => body.View.CurrentModelData[name]).ToList();
        PublicTools.AutoSetCamera(parts);
        // The parts' own positions are measured, not the camera's. With two parts their mean must
        // be 0, so they may stand on either side of it.
        Assert.Equal(0, parts.Average(part => part.Transform.Position.X), 3);
    }

    [Fact]
    public void A_panel_holds_what_lies_deep_in_it_and_a_grey_button_gets_its_colours_back()
    {
        var ground = new Entity(body.World, "Ground");
        PanelRect.Of(ground).Node.Size = new Vector2(100);
        var border = PanelRect.Of(new Entity(body.World, "Border", ground));
        var icon = PanelRect.Of(new Entity(body.World, "Icon", border.Entity));
        body.Rest();
        // Icon is a grandchild of Ground, so the search must go past Border. The second question
        // is asked upside down and must be denied.
        Assert.Equal((true, false), (PublicTools.IsEntitaFather(PanelRect.Of(ground).Node, icon.Node), PublicTools.IsEntitaFather(icon.Node, border.Node)));

        PublicTools.DisableBtnColor(ground, icon.Entity, border.Entity);
        Assert.True(icon.Node.Alpha < PanelRect.Of(ground).Node.Alpha);
        PublicTools.EnableBtnColor(ground, icon.Entity, border.Entity);
        Assert.Equal(1, icon.Node.Alpha);
    }
}
