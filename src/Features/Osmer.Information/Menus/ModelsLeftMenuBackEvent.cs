namespace Osmer.Information;

/// <summary>A tool was switched; for undo and redo.</summary>
/// <param name="State">Whether it was on afterwards.</param>
public sealed record ModelsLeftMenuBackEvent(LeftMenuType LeftMenuType, bool State);
