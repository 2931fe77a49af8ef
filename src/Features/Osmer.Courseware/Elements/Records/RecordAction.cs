namespace Osmer.Courseware.PPTPlayer;

/// <summary>The operations on a page's model that can be recorded; files carry the names.</summary>
public enum RecordAction
{
    Show,
    ShowAll,
    ShowOthers,
    Choose,
    Hide,
    HideOthers,
    Fade,
    FadeOthers,
    Splite,
    toggleMs,
    toggleSp,
    ChangeLayer,
    cpRot,
    camPos,
    reset,
    cancleSelect,
}
