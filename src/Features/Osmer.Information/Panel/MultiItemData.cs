namespace Osmer.Information;

/// <summary>One structure in the list of those selected together: its model name and the name to show.</summary>
public sealed record MultiItemData(string key, string title);
