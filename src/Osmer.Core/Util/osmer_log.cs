using System.Globalization;

namespace Osmer.Core.Util;

/// <summary>The viewer's own log lines; they appear only while the print-log setting is on, and cost nothing else.</summary>
public static class osmer_log
{
    /// <summary>Writes info and warning lines whatever the setting says.</summary>
    public static bool SetFixPrint
    {
        get => ViewerContext.Exists && ViewerContext.Current.Shared<State>().IsFixed;
        set => ViewerContext.Current.Shared<State>().IsFixed = value;
    }

    internal static bool PrintsInfo => SetFixPrint || PrintsErrors;

    internal static bool PrintsErrors =>
        ViewerContext.Exists && ViewerContext.Current.Settings.GetString("PrintLog", "false") is not ("false" or "False");

    public static void osmer_write_log(object? content)
    {
        if (PrintsInfo) EngineLog.Write(Stamp(content));
    }

    /// <summary>The text is put together only when it will be written.</summary>
    public static void osmer_write_log(InfoLogText content)
    {
        if (content.IsWanted) EngineLog.Write(Stamp(content.ToString()));
    }

    public static void LogWarning(object? content)
    {
        if (PrintsInfo) EngineLog.Warn(Stamp(content));
    }

    public static void LogWarning(InfoLogText content)
    {
        if (content.IsWanted) EngineLog.Warn(Stamp(content.ToString()));
    }

    public static void error_log(object? content)
    {
        if (PrintsErrors) EngineLog.Error(Stamp(content));
    }

    public static void error_log(ErrorLogText content)
    {
        if (content.IsWanted) EngineLog.Error(Stamp(content.ToString()));
    }

    private static string Stamp(object? content) =>
        ViewerContext.Current.World.Clock.Now.ToString("G", CultureInfo.CurrentCulture) + ":" + content;

    private sealed class State
    {
        public bool IsFixed;
    }
}
