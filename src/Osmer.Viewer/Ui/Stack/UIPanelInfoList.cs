namespace Osmer.Viewer.Ui.Stack;

/// <summary>Where the files of several panel types lie. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record UIPanelInfoList(List<UIPanelInfo> panelInfoList);
