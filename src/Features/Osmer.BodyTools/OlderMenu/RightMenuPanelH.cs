namespace Osmer.Module;

/// <summary>The right menu as a module in landscape; the menu draws itself, so there is nothing to refresh.</summary>
public sealed class RightMenuPanelH : BasePanel;
