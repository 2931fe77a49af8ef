namespace Osmer.Core.Data;

/// <summary>A named number of the configuration package. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record SelfParam(string name, float param1);
