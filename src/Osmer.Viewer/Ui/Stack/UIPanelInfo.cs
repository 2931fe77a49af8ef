namespace Osmer.Viewer.Ui.Stack;

/// <summary>Where the file of a panel type lies. Nothing in this program reads them; they are words shared with servers, deliveries and hosts.</summary>
public sealed record UIPanelInfo(string panelType, string path);
