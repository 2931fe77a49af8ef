/*
 * Checks the layer that offers interface objects as entities of the engine, with components such
 * as PanelRect, PanelButton and PanelCanvas, whose Node or Drawn is the object on the screen.
 * Panels are made from files under panels/, found by path and changed through their components.
 * Frames then carry the changes over to the drawn objects, which the tests read or click. Pictures
 * that belong to one object are checked here as well.
 */
using System.Numerics;
using Osmer.Engine;
using SkiaSharp;

namespace Osmer.Ui.Tests;

public sealed class PanelTests : IDisposable
{
    private readonly UiFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void A_panel_is_found_by_path_cloned_and_ordered_like_any_entity()
    {
        ui.Write("panels/Tip.xml", """
            <box><column name="Total" w="400"><text name="Title" visible="false"/>
              <button name="Row" style="listrow" title="one"/></column></box>
            """);
        var panel = ui.Ui.Panels.Create("TipH");
        var row = panel.Find("Total/Row")!;
        panel.Find("Total/Title")!.Get<PanelText>()!.Text = "标题";
        // The copy is made before its title and click handler are set, so whatever shows up on the
        // first row later would mean that the two share state.
        var copy = row.Clone(row.Parent);
        copy.Get<PanelButton>()!.Drawn.Title = "two";
        var clicked = 0;
        copy.Get<PanelButton>()!.OnClick.Set(_ => clicked++);
        copy.Get<PanelRect>()!.SetAsFirstSibling();
        ui.Frames();
        Assert.Equal(("one", "two"), (row.Get<PanelButton>()!.Drawn.Title, copy.Get<PanelButton>()!.Drawn.Title));
        // The copy now comes first and the row follows it at its height of 88. The title adds
        // nothing, since it is hidden.
        Assert.Equal((0f, 88f), (copy.Get<PanelRect>()!.Node.Y, row.Get<PanelRect>()!.Node.Y));
        ui.Click(copy.Get<PanelRect>()!.Node);
        ui.Click(row.Get<PanelRect>()!.Node);
        // Both rows were clicked, but only the copy has a handler.
        Assert.Equal(1, clicked);
        panel.SetActive(false);
        ui.Frames();
        Assert.False(row.Get<PanelRect>()!.Node.IsShown);
        panel.Destroy();
        // The entity's drawn object has to leave the root too, and the check comes only after
        // frames have run.
        ui.Frames(2);
        Assert.Equal(0, ui.Ui.Panels.Root.ChildCount);
    }

    [Fact]
    public void An_object_is_seen_when_both_its_entity_and_its_page_want_it()
    {
        ui.Write("panels/Pages.xml", """
            <box><controller name="Mode"/><text name="first" on="Mode:0" text="a"/><text name="second" on="Mode:1" text="b"/><text name="off" visible="false" text="c"/></box>
            """);
        var panel = ui.Ui.Panels.Create("Pages");
        // Goes by IsShown, in which the entity's state and the page's wish meet, and lists the
        // names in the order of the children.
        string Seen() => string.Concat(panel.Children.Where(child => child.Get<PanelRect>()!.Node.IsShown).Select(child => child.Name + " "));
        ui.Frames();
        Assert.Equal("first ", Seen());
        ((UiComponent)panel.Get<PanelRect>()!.Node).GetController("Mode")!.SelectedIndex = 1;
        // What the markup hides with visible="false" starts as an entity that is off, so switching
        // the entity on is enough to show it.
        panel.Find("off")!.SetActive(true);
        ui.Frames();
        Assert.Equal("second off ", Seen());
        // The controller still wants this text, but an entity that is off wins.
        panel.Find("second")!.SetActive(false);
        ui.Frames();
        Assert.Equal("off ", Seen());
    }

    [Fact]
    public void Anchors_count_from_the_bottom_left()
    {
        var parent = new Entity(ui.World, "Parent");
        PanelRect.Of(parent).Node.Size = new Vector2(400f, 200f);
        var rect = PanelRect.Of(new Entity(ui.World, "Child", parent));
        rect.SetAnchors(Vector2.Zero, Vector2.Zero);
        rect.Pivot = Vector2.Zero;
        rect.SizeDelta = new Vector2(50f, 30f);
        rect.AnchoredPosition = new Vector2(10f, 20f);
        ui.Frames();
        // Anchors and positions count upward, the node's place downward. The child's lower edge is
        // 20 above the parent's, so its top is at 200 - 20 - 30 = 150.
        Assert.Equal(new Vector2(10f, 150f), rect.Node.Position);
        rect.SetAnchors(Vector2.Zero, Vector2.One);
        rect.OffsetMin = new Vector2(5f, 10f);
        rect.OffsetMax = new Vector2(-15f, -40f);
        ui.Frames();
        // Stretched over the parent, the offsets are distances from the lower left and upper right
        // corners. The width is 400 - 5 - 15 = 380, the height 200 - 10 - 40 = 150, and the node
        // begins 40 from the top.
        Assert.Equal((new Vector2(5f, 40f), new Vector2(380f, 150f)), (rect.Node.Position, rect.Node.Size));
    }

    /// <summary>Else it would fill memory until the runtime looks, which doesn't know how large it is.</summary>
    [Fact]
    public void A_picture_that_one_object_alone_shows_goes_with_it()
    {
        Photo[] photos = [.. Enumerable.Range(0, 3).Select(_ => new Photo(SKImage.Create(new SKImageInfo(4, 4))))];
        var page = ui.Show("<column><image name='own'/><image name='shared'/></column>");
        var image = page.Require<UiImage>("own");
        image.OwnPicture = photos[0];
        page.Require<UiImage>("shared").Picture = photos[2];
        // A copy must come without the owned picture, or two objects would hold it and the first
        // to go would destroy it for the other.
        Assert.Null(((UiImage)image.Copy()).Picture);
        AssertLiving(true, true, true);
        // A new own picture frees the one before it at once. Disposing the page frees the second,
        // but not the third, which was only lent through Picture.
        image.OwnPicture = photos[1];
        AssertLiving(false, true, true);
        page.Dispose();
        AssertLiving(false, false, true);

        // SkiaSharp sets the handle of a disposed object to zero, so this tells freed images from
        // living ones without drawing them.
        void AssertLiving(params bool[] living) => Assert.Equal(living, photos.Select(photo => photo.Image.Handle != 0));
    }

    [Fact]
    public void An_alert_takes_the_click_while_the_pages_below_are_off()
    {
        ui.Write("panels/Alert.xml", "<box><button name='Yes' w='200' h='200'/></box>");
        ui.Show("<box><button name='below' w='200' h='200'/></box>");
        ui.Ui.Pages.Touchable = false;
        var alert = ui.Ui.Panels.Create("Alert");
        var late = ui.Ui.Panels.Create("Alert");
        // Both alerts cover the same spot, and the one made later would lie on top. The order
        // lifts the first above it, and must decide the pointer's target as well.
        alert.Get<PanelCanvas>()!.SortingOrder = PanelCanvas.AlertOrder;
        ui.Frames();
        ui.MoveTo(new Vector2(50f, 50f));
        // Three buttons lie under this point. The one on the page is out because Pages isn't
        // touchable, which must not switch off the panels too.
        Assert.Same(alert.Find("Yes")!.Get<PanelRect>()!.Node, ui.Ui.Pointers.ControlUnder());
        Assert.True(ui.Ui.Pointers.IsOverPanel());
        late.Destroy();
    }
}
