namespace Osmer.Information;

/// <summary>The pages of the information panel.</summary>
public enum ModeChooseType
{
    Null = 0,

    /// <summary>Nothing is selected.</summary>
    MainPage = 0,

    /// <summary>All about the selected structure, and what can be done with it.</summary>
    NormalPage = 1,

    /// <summary>Names and all tabs.</summary>
    SimpleAllMenu = 2,

    /// <summary>Names and the introduction.</summary>
    SimpleInfo = 3,

    OnlyText = 4,
}
