namespace Osmer.Core.Data;

/// <summary>Something to load in advance, in a language.</summary>
public sealed record PreLoadInfo(string name, string lang = "");
