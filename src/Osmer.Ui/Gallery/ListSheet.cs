/*
 * Fills the lists and the tree of a gallery page with sample content. Fill finds them by name,
 * hands the plain lists to FillWith and the tree to Grow. The page must hold "long", "several",
 * "pages" and "tree", each name once, or the lookup fails.
 */
namespace Osmer.Ui;

/// <summary>Lists, pages and a tree with content to try out.</summary>
internal static class ListSheet
{
    private const int Many = 10000;

    private static readonly string[] Names = ["股骨", "股直肌", "股四头肌", "股二头肌", "股薄肌", "股动脉", "股静脉", "股神经"];

    public static void Fill(UiComponent page)
    {
        var lists = page.Descendants().OfType<UiList>().ToDictionary(list => list.Name);
        // The names repeat every eight items, the numbers run on: index 8 gives "股骨 9".
        FillWith(lists["long"], Many, index => $"{Names[index % Names.Length]} {index + 1}");
        FillWith(lists["several"], 15, index => $"{index + 1}");
        lists["several"].AddSelection(3);
        lists["several"].AddSelection(7);
        // Indexes Names without wrapping round, so the count below must not exceed its eight
        // entries.
        lists["pages"].ItemRenderer = (index, item) => ((UiComponent)item).GetChild<UiText>("title")!.Text = Names[index];
        lists["pages"].ItemCount = 4;
        Grow((UiTree)lists["tree"]);
    }

    private static void FillWith(UiList list, int count, Func<int, string> text)
    {
        // Set before the count, so that the renderer is there as soon as the list has items.
        list.ItemRenderer = (index, item) => ((UiButton)item).Title = text(index);
        list.ItemCount = count;
    }

    private static void Grow(UiTree tree)
    {
        foreach (var (system, parts) in new[] { ("骨骼", Array.Empty<string>()), ("关节", []), ("肌肉", ["头颈肌", "躯干肌", "上肢肌", "下肢肌"]), ("动脉", []) })
        {
            var folder = tree.Root.AddChild(new UiTreeNode(true) { Text = system, Icon = parts.Length > 0 ? "part-partly" : "part-shown" });
            foreach (var part in parts)
            {
                var below = folder.AddChild(new UiTreeNode(true) { Text = part, Icon = "part-shown" });
                foreach (var name in Names) below.AddChild(new UiTreeNode(false) { Text = name, Icon = "part-shown" });
            }

            folder.Expanded = parts.Length > 0;
        }

        // Opens the last part of the third system, the only one with parts. The selection is found
        // through the node's row, so the folders above it are opened first.
        var last = tree.Root.Children[2].Children[^1];
        last.Expanded = true;
        tree.SelectedIndex = tree.GetChildIndex(last.Children[2].Row!);
    }
}
