using Osmer.Ui;

namespace Osmer.Courseware;

/// <summary>One lettered answer of a shown question. Beside its colour a sign tells its state, for the two blues are hard to tell apart.</summary>
internal sealed class AnswerOption
{
    private static readonly Colour initColor = Colour.FromHex("68D5F0");
    private static readonly Colour selectColor = Colour.FromHex("5BECF2");
    private static readonly Colour rightColor = Colour.FromHex("37E346");
    private static readonly Colour errorColor = Colour.FromHex("EE3535");

    /// <param name="text">Asked for again when the language has changed.</param>
    public AnswerOption(UiComponent list, char letter, Func<string> text, bool isRight)
    {
        (Button, IsRight) = (PageStage.Create<UiButton>(list, "VqaAnswer"), isRight);
        (Button.Name, Button.Require<UiText>("optionText").Text) = ($"Answer{letter}", $"{letter}");
        AnswerText.Say(() => AnswerText.Text = text());
        Show(initColor, "open");
    }

    public UiButton Button { get; }

    public UiText AnswerText => Button.Require<UiText>("AnswerText");

    public bool IsRight { get; }

    public bool IsPicked { get; private set; }

    public void TogglePick()
    {
        IsPicked = !IsPicked;
        Show(IsPicked ? selectColor : initColor, IsPicked ? "picked" : "open");
    }

    public void ShowJudgement()
    {
        if (IsRight) Show(rightColor, IsPicked ? "right" : "missed");
        else if (IsPicked) Show(errorColor, "wrong");
    }

    private void Show(Colour colour, string state)
    {
        Button.Require<UiShape>("backImg").Fill = colour;
        Button.RequireController("State").SelectedPage = state;
    }
}
