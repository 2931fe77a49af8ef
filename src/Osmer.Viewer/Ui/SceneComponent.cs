/*
 * Lets the scene's UI manager treat a page component like a panel by passing its calls on to the
 * agent.
 */
namespace Osmer.Viewer.Ui;

/// <summary>A component of the page among what a scene has on the screen.</summary>
internal sealed class SceneComponent(UIGcomponentAgent component) : UniversalUIComponent
{
    public override bool IsZUIK => true;

    public override UIGcomponentAgent agent => component;

    public override bool Active => component.Active;

    /// <summary>
    /// Touches only the target panel, past SetShown; Active is asked of the agent instead.
    /// </summary>
    public override bool visible
    {
        get => component.TargetPanel.Visible;
        set => component.TargetPanel.Visible = value;
    }

    public override void Enable() => component.Enable();

    /// <summary>
    /// The data goes no further; only the shown state changes.
    /// </summary>
    public override void Show(object? data) => component.SetShown(true);

    public override void Hide() => component.SetShown(false);

    public override void ChangeColor() => component.ChangeColor();

    public override void Dispose() => component.Dispose();
}
