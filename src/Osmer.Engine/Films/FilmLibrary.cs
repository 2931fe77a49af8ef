using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>The library that reads cameras and films: it doesn't come to every system, and is of no use where others are missing that it needs.</summary>
public static class FilmLibrary
{
    private static readonly Lazy<nint> Loaded = new(() =>
    {
        try
        {
            return NativeLibrary.Load("OpenCvSharpExtern", typeof(OpenCvSharp.Cv2).Assembly, null);
        }
        catch (DllNotFoundException error)
        {
            EngineLog.Error($"Neither films nor cameras can be read: {error.Message}");
            return 0;
        }
    });

    /// <summary>Takes a moment when it is asked for the first time.</summary>
    public static bool IsThere => Handle != 0;

    internal static nint Handle => Loaded.Value;
}
