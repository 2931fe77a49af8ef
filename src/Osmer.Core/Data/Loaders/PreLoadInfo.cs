namespace Osmer.Core.Data;

/// <summary>Something to load in advance, in a language. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record PreLoadInfo(string name, string lang = "");
