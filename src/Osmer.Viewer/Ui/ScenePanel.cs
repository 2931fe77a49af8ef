/*
 * Lets the scene's UI manager treat a UIPanelProxy like a page component, telling listeners when
 * it shows or hides.
 */
namespace Osmer.Viewer.Ui;

/// <summary>A panel among what a scene has on the screen.</summary>
internal sealed class ScenePanel(UIPanelProxy panel) : UniversalUIComponent
{
    public override bool IsZUIK => false;

    public override UIPanelProxy proxy => panel;

    /// <summary>
    /// Already true while the panel loads, whereas visible needs its object.
    /// </summary>
    public override bool Active => panel.isView;

    public override bool visible
    {
        get => panel.entita is { ActiveSelf: true };
        set => panel.SetVisible(value);
    }

    public override void Enable()
    {
    }

    public override void Show(object? data)
    {
        // Only stored, since the reset in Show hands it to the panel; refreshing here would run
        // Init twice.
        panel.resetData(data, false);
        panel.Show(isEvent: true, isReset: true, isResume: false);
    }

    public override void InitData(object? data) => panel.resetData(data, true);

    public override void Hide() => panel.Hide(isEvent: true, isOpenPanel: false);

    public override void ChangeColor()
    {
    }

    public override void Dispose() => panel.Dispose();
}
