namespace Osmer.Core.Data;

/// <summary>A named number of the configuration package.</summary>
public sealed record SelfParam(string name, float param1);
