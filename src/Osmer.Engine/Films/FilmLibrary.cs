using System.Runtime.InteropServices;

namespace Osmer.Engine;

/// <summary>The library that reads cameras and films: it doesn't come to every system, and is of no use where others are missing that it needs.</summary>
public static class FilmLibrary
{
    private static readonly Lazy<nint> Loaded = new(() =>
    {
        try
        {
            return NativeLibrary.Load("OpenCvSharpExtern", typeof(FilmLibrary).Assembly, null);
        }
        catch (DllNotFoundException error)
        {
            EngineLog.Error($"Neither films nor cameras can be read: {error.Message}");
            return 0;
        }
    });

    /// <summary>Takes a moment when it is asked for the first time.</summary>
    public static bool IsThere => Handle != 0;

    /// <summary>Comes before anything that reads films or cards: where the library is missing, what binds to it isn't there either.</summary>
    /// <exception cref="InvalidDataException">Nothing can be read here.</exception>
    public static void Demand()
    {
        if (!IsThere) throw new InvalidDataException("The library that reads films is missing.");
    }

    internal static nint Handle => Loaded.Value;
}
