namespace Osmer.Ui;

/// <summary>Lists and trees with content to try out.</summary>
internal static class ListSheet
{
    private static readonly string[] names = ["股骨", "股直肌", "股四头肌", "股二头肌", "股薄肌", "股动脉", "股静脉", "股神经"];

    public static void Fill(UiComponent page)
    {
        foreach (var child in page.Descendants().ToList())
        {
            if (child is not UiList list || list.ItemCount > 0) continue;
            list.ItemRenderer = (index, item) => ((UiButton)item).Title = $"{names[index % names.Length]} {index + 1}";
            list.ItemCount = 20;
        }
    }
}
