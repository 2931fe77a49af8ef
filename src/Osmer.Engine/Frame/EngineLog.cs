namespace Osmer.Engine;

/// <summary>The log that is always on; whoever wants the lines listens.</summary>
public static class EngineLog
{
    public static event Action<LogLevel, string>? Written;

    public static void Write(string text) => Written?.Invoke(LogLevel.Info, text);

    public static void Warn(string text) => Written?.Invoke(LogLevel.Warning, text);

    public static void Error(string text) => Written?.Invoke(LogLevel.Error, text);

    /// <summary>Tells a caught exception; <paramref name="what"/> says what failed.</summary>
    public static void Error(Exception exception, string what) => Error($"{what} failed: {exception}");
}
