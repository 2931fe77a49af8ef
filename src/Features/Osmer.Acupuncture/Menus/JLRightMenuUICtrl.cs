using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>The entry of one line in a list.</summary>
public sealed class JLRightMenuUICtrl(UiButton button, OsmerAcuJlBuweiDefinition row)
{
    /// <summary>The number of the line, by which messages name it.</summary>
    public string lineName => row.JlNo;

    public int lineNum => row.JlId - 1;

    public JLState currentState { get; private set; }

    public void InitBtn(string text) => (button.Name, button.Title) = (lineName, text);

    public void SetButtonColor(JLState state)
    {
        currentState = state;
        (button.Selected, button.Icon) = (state == JLState.Blue, state == JLState.Black ? "part-hidden" : "part-shown");
    }

    /// <summary>Takes its state from the line manager, which is the truth.</summary>
    public void Follow(ACULineManager lines) =>
        SetButtonColor(lines.StatusOf(lineNum) switch { ACUStatus.Selelct => JLState.Blue, ACUStatus.Show => JLState.HalfBlue, _ => JLState.Black });
}
