namespace Osmer.Viewer.Ui;

/// <summary>The theme's first twelve colours by name.</summary>
public enum ColorType
{
    colorZero,
    colorOne,
    colorTwo,
    colorThree,
    colorFour,
    colorFive,
    colorSix,
    colorSeven,
    colorEight,
    colorNine,
    colorTen,
    colorEleven,
}
