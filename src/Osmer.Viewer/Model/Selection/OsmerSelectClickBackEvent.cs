using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>What undoes one step of a selection: the entry before it, its own, and the information menu as it stood.</summary>
public sealed record OsmerSelectClickBackEvent(OsmerSelectInformation Last, OsmerSelectInformation Target, RecordMenuStateData? BottomMenuState);
