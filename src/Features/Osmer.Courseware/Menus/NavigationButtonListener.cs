using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>The button of one page in the function panel: a small white sheet, or an orange one for the chosen page.</summary>
internal sealed class NavigationButtonListener
{
    private static readonly Colour Orange = Colour.FromHex("E76802");

    private readonly UiButton button = (UiButton)UIManager.Ui.Packages.Create("Courseware", "PageButton");
    private readonly int index;

    public NavigationButtonListener(UiComponent row, int index, string title, Action<int> navButtonSelect)
    {
        (this.index, button.Name, button.Title) = (index, $"Page{index}", title);
        button.Require<UiText>("number").Text = $"{index}";
        button.OnClick.Add(() => navButtonSelect(index));
        row.AddChild(button);
    }

    /// <summary>A pointer comes over the button. Nothing in this program listens, nor to what follows; they are for a preview of the page.</summary>
    public Listeners OnMouseEnter => button.OnEnter;

    public Listeners OnMouseExit => button.OnExit;

    public Listeners OnMouseClick => button.OnClick;

    /// <summary>Takes the button off the row. It is for decks that lose a page while they are open.</summary>
    [Offered]
    public void DestroyButton() => button.Dispose();

    public void changeButtonColor(int page) => button.Require<UiShape>("sheet").Fill = page == index ? Orange : Colour.White;
}
