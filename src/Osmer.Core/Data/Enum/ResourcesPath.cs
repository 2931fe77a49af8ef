namespace Osmer.Core.Data;

/// <summary>Where the engine keeps its own templates. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class ResourcesPath
{
    public const string Blueform = "Blueform/";
}
