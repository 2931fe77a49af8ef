using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The entry of one line in a list.</summary>
public sealed partial class JLRightMenuUICtrl(UiButton button, string number, int index)
{
    public JLRightMenuUICtrl(UiButton button, OsmerAcuJlBuweiDefinition row) : this(button, row.JlNo, row.JlId - 1)
    {
    }

    /// <summary>The number of the line, by which messages name it.</summary>
    public string lineName => number;

    public int lineNum => index;

    public JLState currentState { get; private set; }

    public void InitBtn(string text) => (button.Name, button.Title) = (lineName, text);

    public void SetButtonColor(JLState state)
    {
        currentState = state;
        ShowLook(state != JLState.Black, state == JLState.Blue);
    }

    /// <summary>Takes its state from the line manager, which is the truth.</summary>
    public void Follow(ACULineManager lines) =>
        SetButtonColor(lines.StatusOf(lineNum) switch { ACUStatus.Selelct => JLState.Blue, ACUStatus.Show => JLState.HalfBlue, _ => JLState.Black });

    private void ShowLook(bool isShown, bool isSelected)
    {
        var isNew = isSelected && !button.Selected;
        (button.Selected, button.Icon) = (isSelected, isShown ? "part-shown" : "part-hidden");
        // A turned window, a lesson and the search also select lines that the list has scrolled away.
        if (isNew) button.Parent?.Scroller?.Show(button);
    }
}
