namespace Osmer.Viewer.Scene;

/// <summary>What courseware has to do with a view.</summary>
public enum PPTRkeyMode
{
    None,
    CopyPTT,
    PPTPlayMode,
    PptTeach,
}
