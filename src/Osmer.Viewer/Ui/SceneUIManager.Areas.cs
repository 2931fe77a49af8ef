using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The areas of the screen: in each of them one component is on show, the last that was shown, and hiding it brings back the one below.</summary>
public sealed partial class SceneUIManager
{
    private const int AreaCount = (int)UIDisplayArea.Null;

    private readonly List<UniversalUIComponent>[] AreaDisplayPanelList = [.. Enumerable.Range(0, AreaCount).Select(_ => new List<UniversalUIComponent>())];
    private readonly Dictionary<UniversalUIComponent, (bool Visible, PanelSpace Space)> hidden = [];

    public void Show(UIGcomponentAgent agent, object? data) => Show(agent.UniversalPanel, agent.Area, data);

    public void Show(UIPanelProxy proxy, object? data) => Show(proxy.UniversalPanel!, proxy.Area, data);

    public void Show(UniversalUIComponent component, UIDisplayArea area, object? data)
    {
        if (area < UIDisplayArea.Null)
        {
            var stack = AreaDisplayPanelList[(int)area];
            stack.Remove(component);
            stack.LastOrDefault()?.AcutalShow(false);
            stack.Add(component);
        }
        component.Show(data);
    }

    public void Hide(UIGcomponentAgent agent) => Hide(agent.UniversalPanel, agent.Area);

    public void Hide(UIPanelProxy proxy) => Hide(proxy.UniversalPanel!, proxy.Area);

    public void Hide(UniversalUIComponent component, UIDisplayArea area)
    {
        component.Hide();
        if (area >= UIDisplayArea.Null) return;
        var stack = AreaDisplayPanelList[(int)area];
        var wasOnShow = stack.LastOrDefault() == component;
        stack.Remove(component);
        if (wasOnShow) stack.LastOrDefault()?.Show(null);
    }

    /// <summary>Only the body is seen, and the button that brings the rest back.</summary>
    public bool IsBare => hidden.Count > 0;

    /// <summary>Hides everything but one component until <see cref="ShowAllPanel"/>; panels go whatever their name.</summary>
    public void HideAllPanel(string TargetName)
    {
        hidden.Clear();
        foreach (var component in UniversalUIComponentList)
        {
            if (component.agent?.TargetPanel is { } panel)
            {
                if (panel.Name == TargetName) continue;
                hidden[component] = (panel.Visible, default);
                panel.Visible = false;
            }
            else if (CanvasOf(component) is { } canvas)
            {
                hidden[component] = (true, canvas.Space);
                canvas.Space = PanelSpace.Scene;
            }
        }
    }

    public void ShowAllPanel(string TargetName)
    {
        foreach (var (component, before) in hidden)
        {
            // What was shown or hidden meanwhile stays so.
            if (component.agent?.TargetPanel is { IsDisposed: false } panel) panel.Visible |= before.Visible && component.Active && !IsCovered(component);
            else if (CanvasOf(component) is { } canvas) canvas.Space = before.Space;
        }
        hidden.Clear();
    }

    private bool IsCovered(UniversalUIComponent component) => Array.Exists(AreaDisplayPanelList, stack => stack.Contains(component) && stack[^1] != component);

    private static PanelCanvas? CanvasOf(UniversalUIComponent component) => component.proxy?.entita?.Get<PanelCanvas>();
}
