namespace Osmer.Module;

/// <summary>
/// The right menu as a module in portrait; the menu draws itself, so there is nothing to refresh.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class RightMenuPanelV : BasePanel;
