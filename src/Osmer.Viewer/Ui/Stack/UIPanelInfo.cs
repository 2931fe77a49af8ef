namespace Osmer.Viewer.Ui.Stack;

/// <summary>Where the file of a panel type lies.</summary>
public sealed record UIPanelInfo(string panelType, string path);
