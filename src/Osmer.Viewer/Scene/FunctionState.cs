namespace Osmer.Viewer.Scene;

/// <summary>The start-up of a function; it takes commands in Run.</summary>
public enum FunctionState
{
    NULL,
    Init,
    UIInstance,
    UIInstanceAfter,
    ReadyToRun,
    Run,
    BackGround,
}
