namespace Osmer.Core.Data;

/// <summary>Where the classes of the panels are. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public static class NamespacePrefix
{
    public const string OsmerPanel = "Osmer.Module.";
}
