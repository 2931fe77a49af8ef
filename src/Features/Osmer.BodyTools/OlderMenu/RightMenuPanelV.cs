namespace Osmer.Module;

/// <summary>The right menu as a module in portrait; the menu draws itself, so there is nothing to refresh.</summary>
public sealed class RightMenuPanelV : BasePanel;
