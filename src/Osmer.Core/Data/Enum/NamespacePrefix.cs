namespace Osmer.Core.Data;

/// <summary>Where the classes of the panels are.</summary>
public static class NamespacePrefix
{
    public const string OsmerPanel = "Osmer.Module.";
}
