using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Buttons of which exactly one is chosen: pens, colours or widths.</summary>
public sealed class ChoiceRow
{
    private readonly UiButton[] buttons;

    public ChoiceRow(IEnumerable<UiButton> row, Action<int> clicked)
    {
        buttons = [.. row];
        foreach (var (index, button) in buttons.Index())
        {
            button.OnClick.Add(() =>
            {
                Choose(index);
                clicked(index);
            });
        }
        Choose(0);
    }

    public int Index { get; private set; }

    /// <summary>Shows a choice, without telling anybody.</summary>
    public void Choose(int index)
    {
        Index = index;
        for (var i = 0; i < buttons.Length; i++) buttons[i].Selected = i == index;
    }

    /// <summary>Gives each button the colour that it stands for.</summary>
    public ChoiceRow InColours(IReadOnlyList<Colour> colours)
    {
        for (var i = 0; i < buttons.Length; i++) buttons[i].Require<UiShape>("ink").Fill = colours[i];
        return this;
    }
}
