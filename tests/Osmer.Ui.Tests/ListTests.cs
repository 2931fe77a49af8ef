/*
 * Checks lists, scrolling and trees: reuse of rows, virtual lists, selection, where a scrolled
 * object stands after its size or content changes, and folders that open. The tests build a list
 * from markup, fill it through ItemCount, the pool or tree nodes, and click rows through the
 * fixture. Files for rows are written before the list that names them is shown. Frames are run
 * wherever scrolling or a new size has to take effect.
 */
namespace Osmer.Ui.Tests;

public sealed class ListTests : IDisposable
{
    private readonly UiFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Fact]
    public void Items_come_from_the_pool_and_return_to_it()
    {
        ui.Write("Test/Tab.xml", "<button style='tab'/>");
        var list = ui.Show("<box><list name='list' flow='row' item='Tab'/></box>").GetChild<UiList>("list")!;
        var first = list.AddItemFromPool();
        list.AddItemFromPool();
        list.RemoveChildrenToPool();
        Assert.Equal(0, list.ChildCount);
        // Both items have gone back, and the one returned first is handed out first. Being the
        // same object shows that nothing new was made.
        Assert.Same(first, list.AddItemFromPool());
    }

    [Fact]
    public void A_long_list_keeps_only_visible_items_and_remembers_what_is_chosen()
    {
        var list = ui.Show("<box><list name='list' scroll='down' virtual='true' w='300' h='880'><item><button h='88'/></item></list></box>").GetChild<UiList>("list")!;
        var rendered = new List<int>();
        // Runs whenever a row is given an index, also a used one. The name it sets is what lets
        // GetChild find a row by its index below.
        list.ItemRenderer = (index, item) =>
        {
            rendered.Add(index);
            ((UiButton)item).Name = $"row {index}";
        };
        list.ItemCount = 10000;
        ui.Frames();
        // The view of 880 shows ten rows of 88, so fewer than 15 leaves a few spare ones at the
        // edges but not one object for each of the 10000 items.
        Assert.True(list.ChildCount < 15);
        ui.Click(list.GetChild("row 2")!);
        rendered.Clear();
        list.ScrollToItem(5000);
        ui.Frames();
        // Going to row 5000 must jump there. Rendering the rows passed on the way would raise the
        // count far above 30.
        Assert.True(list.ChildCount < 15 && rendered.Count < 30, $"{list.ChildCount} items, {rendered.Count} rendered");
        var row = list.GetChild("row 5000")!;
        Assert.Equal((5000, 5000 * 88f), (list.ItemIndexOf(row), row.Y));
        // The choice belongs to the index, so it outlives the row, and the content keeps its full
        // height of 880000 although few rows exist.
        Assert.Equal((2, 10000 * 88f), (list.SelectedIndex, list.Scroller!.ContentSize.Y));
        // The button that showed row 2 may now show another row, and it must not bring its
        // selected look along.
        Assert.DoesNotContain(list.Children, item => ((UiButton)item).Selected);
    }

    /// <summary>
    /// The clicks go to rows 0, 1, 1 and 2. With "single" the last one wins. With "several" a
    /// second click takes a row out again, so 1 is gone and 0 and 2 stay.
    /// </summary>
    [Theory]
    [InlineData("single", new[] { 2 })]
    [InlineData("several", new[] { 0, 2 })]
    [InlineData("none", new int[0])]
    public void Clicks_choose_one_or_several(string selection, int[] chosen)
    {
        var list = ui.Show($"<box><list name='list' select='{selection}' w='300'><item><button h='88'/></item></list></box>").GetChild<UiList>("list")!;
        list.ItemCount = 3;
        foreach (var index in new[] { 0, 1, 1, 2 }) ui.Click(list.GetChildAt(index));
        Assert.Equal(chosen, list.SelectedIndexes);
    }

    [Fact]
    public void A_row_that_was_wide_for_a_while_shows_what_it_showed_before()
    {
        var row = ui.Show("<box><row name='row' scroll='across' w='300' h='100'><shape w='300'/><shape w='300'/><shape w='300'/></row></box>").GetChild<UiComponent>("row")!;
        // The content is 900 wide, so a view of 300 can scroll as far as 600 and 450 is allowed.
        // At a width of 700 only 200 is possible and at 1000 nothing, but the place asked for must
        // be remembered through both.
        row.Scroller!.Position = new(450, 0);
        foreach (var width in new[] { 700, 1000, 300 })
        {
            row.Width = width;
            ui.Frames();
        }

        Assert.Equal(450, row.Scroller.Position.X);
    }

    [Fact]
    public void Rows_move_down_when_the_last_one_goes_from_a_list_that_stands_at_its_end()
    {
        var list = ui.Show("<box><column name='list' scroll='down' w='300' h='100'><shape h='60'/><shape h='60'/><shape h='60'/></column></box>").GetChild<UiComponent>("list")!;
        // At the end of 180 units of content the view of 100 stands at 80. When the last shape
        // goes, 120 are left and the view has to go back to 20.
        list.Scroller!.PercentDown = 1;
        ui.Frames();
        list.GetChildAt(2).Dispose();
        ui.Frames();
        // The lower edge of the new last shape must meet the lower edge of the view, with no empty
        // strip beneath it.
        Assert.Equal(list.ToRoot(new(0, 100)), list.GetChildAt(1).ToRoot(new(0, 60)));
    }

    [Fact]
    public void A_paged_list_stops_at_whole_pages()
    {
        var scroller = ui.Show("<box><row name='pages' scroll='across' paged='true' w='300' h='100'><shape w='300'/><shape w='300'/><shape w='300'/></row></box>")
            .GetChild<UiComponent>("pages")!.Scroller!;
        Assert.Equal(3, scroller.PageCount);
        // Pages count from 0, so page 2 is the last and begins at 2 * 300 = 600. The frames give
        // the scroller time to arrive.
        scroller.Page = 2;
        ui.Frames(30);
        Assert.Equal((600f, 2), (scroller.Position.X, scroller.Page));
    }

    [Fact]
    public void A_tree_opens_folders_and_makes_rows_for_what_can_be_seen()
    {
        ui.Write("Test/Entry.xml", "<button style='treerow'/>");
        var tree = ui.Show("<box><tree name='tree' item='Entry' w='600'/></box>").GetChild<UiTree>("tree")!;
        var folder = tree.Root.AddChild(new UiTreeNode(true) { Text = "肌肉" });
        var leaf = folder.AddChild(new UiTreeNode(false) { Text = "股直肌", Data = 7 });
        tree.Root.AddChild(new UiTreeNode(true) { Text = "骨骼" });
        var clicked = new List<object?>();
        tree.NodeClicked += node => clicked.Add(node.Data);
        // The folder is still closed, so its child has a node but no row.
        Assert.Null(leaf.Row);
        ui.Click(folder.Row!);
        Assert.Equal(["肌肉", "股直肌", "骨骼"], tree.Children.Select(row => ((UiButton)row).Title));
        ui.Click(leaf.Row!);
        // A click on a folder is told as well as one on a leaf. The folder has no Data, hence the
        // null.
        Assert.Equal([null, 7], clicked);
        Assert.Same(leaf, tree.SelectedNode);
        folder.Expanded = false;
        // Closing takes the leaf's row away and leaves the two folders. The root has no row of its
        // own.
        Assert.Equal(2, tree.ChildCount);
    }
}
