/*
 * Reads and writes both values on one State object, fetched anew from the current ViewerContext at
 * each access, instead of holding them in static fields.
 */
namespace Osmer.Core;

/// <summary>Whether newer configuration packages are fetched, and from where.</summary>
public static class VersionManager
{
    public static bool isCheckConfig { get => Now.IsChecked; set => Now.IsChecked = value; }

    public static string cdnUrl { get => Now.Address; set => Now.Address = value; }

    private static State Now => ViewerContext.Current.Shared<State>();

    private sealed class State
    {
        public bool IsChecked;
        public string Address = "";
    }
}
