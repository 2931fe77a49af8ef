namespace Osmer.Information;

/// <summary>What is open below the tabs of the information panel.</summary>
public enum ShowPanelCtrlType
{
    hide,

    /// <summary>A text.</summary>
    show1,

    /// <summary>The list of bony entries.</summary>
    show2,

    show3,

    /// <summary>The list of animations.</summary>
    show4,

    /// <summary>The list of videos.</summary>
    show5,

    show6,
    show7,
}
