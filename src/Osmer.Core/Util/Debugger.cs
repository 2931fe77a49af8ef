namespace Osmer.Core.Util;

/// <summary>Log lines that only developers want to see.</summary>
public static class Debugger
{
    private static State Now => ViewerContext.Current.Shared<State>();

    /// <summary>Lets the lines through.</summary>
    public static bool isEditor { get => Now.IsEditor; set => Now.IsEditor = value; }

    public static void Log(object? message)
    {
        if (isEditor) EngineLog.Write($"{message}");
    }

    private sealed class State
    {
        public bool IsEditor;
    }
}
