using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>Puts panels, which are entities, on a scene's page, so that they lie among its menus and come and go with them.</summary>
internal static class PageLayer
{
    public const string Package = "Painting";

    /// <summary>An empty component for them to be drawn in.</summary>
    public static UiComponent Add(BaseFunction function, int order) =>
        function.UiManager.CreateGcomponentAgent(function, Package, "Layer", true, UIDisplayArea.Null, order, AnchorPoint.Null).TargetPanel;

    public static Entity Show(string panel, Entity parent, UiComponent layer)
    {
        var root = UIManager.Ui.Panels.Create(UIManager.Ui.Packages.Create(Package, panel), panel, parent);
        PanelRect.Of(root).DrawnIn = layer;
        return root;
    }
}
