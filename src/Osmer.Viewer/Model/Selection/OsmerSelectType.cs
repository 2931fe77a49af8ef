namespace Osmer.Viewer.Models;

/// <summary>The kinds of steps in the history of a view's selection; those after the right menu's belong to the acupuncture views.</summary>
public enum OsmerSelectType
{
    None,
    SSModels,
    MSModels,
    Hide,
    CancelHide,
    HideOthers,
    CancelHideOthers,
    Transparent,
    CancelTransparent,
    TransparentOthers,
    CancelTransparentOthers,
    EnterMultimode,
    ExitMultiMode,
    RightMenuAdd,
    RightMenuMins,
    ACULine,
    ACUPoint,
    ACUPointFoucs,
    GDFC,
    BJD,
    Others,
}
