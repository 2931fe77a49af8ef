namespace Osmer.Viewer.Scene;

/// <summary>What a menu selection asks for besides the selection.</summary>
public enum InputCommandType
{
    None,
    RightMenuADD,
    RightMenuMins,
    EnterMultiMode,
    ExitMultiMode,
}
