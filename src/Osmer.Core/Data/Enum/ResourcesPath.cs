namespace Osmer.Core.Data;

/// <summary>Where the engine keeps its own templates.</summary>
public static class ResourcesPath
{
    public const string Blueform = "Blueform/";
}
