namespace Osmer.Viewer.Ui.Stack;

/// <summary>Where the files of several panel types lie.</summary>
public sealed record UIPanelInfoList(List<UIPanelInfo> panelInfoList);
