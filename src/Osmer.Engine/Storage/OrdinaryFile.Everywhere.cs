namespace Osmer.Engine;

/// <summary>For all who use the engine. The content server, which doesn't, has the rest for itself.</summary>
public static partial class OrdinaryFile;
