using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>Points the toolbar at the main canvas of the layout in use, and keeps that out of sight unless a view without a scene is in front.</summary>
internal sealed class ScreenChange
{
    private readonly UIFunction toolbar;
    private readonly Layout portrait;
    private readonly Layout landscape;
    private Layout? inUse;

    public ScreenChange(Entity view, UIFunction toolbar)
    {
        this.toolbar = toolbar;
        Vertical = new Entity(view.World, "Vertical", view);
        portrait = new Layout(Vertical);
        landscape = new Layout(new Entity(view.World, "Canvas_PC", view));
    }

    public Entity Vertical { get; }

    /// <summary>Made at the first question: most runs show only scenes and never need it.</summary>
    public MainCanvas Canvas
    {
        get
        {
            var wanted = UIManager.IsHorizontal ? landscape : portrait;
            if (wanted != inUse) Use(wanted);
            return wanted.Canvas!;
        }
    }

    /// <summary>Shows or hides the canvas as the scenes stand now.</summary>
    public void Follow()
    {
        var isSeen = (SceneManagement.instance.CurrentMainScene ?? SceneManagement.instance.CurrentSubScene) is not null && FrontView.OwnScene is null;
        if (isSeen) Canvas.GreyWhatIsMissing();
        inUse?.Holder.SetActive(isSeen);
    }

    public void SetActive(bool active)
    {
        portrait.Holder.Parent!.SetActive(active);
        landscape.Holder.Parent!.SetActive(active);
    }

    private void Use(Layout layout)
    {
        var before = inUse;
        inUse = layout;
        layout.Canvas ??= new MainCanvas(layout.Holder, layout == landscape, toolbar);
        if (before is not null)
        {
            before.Holder.SetActive(false);
            // What the clear-UI button has hidden belongs to the other layout.
            if (toolbar.isMan) toolbar.ClearBtnClick(null);
            layout.Canvas.TakeOver(before.Canvas!);
        }

        if (layout == landscape) ViewerContext.Current.Neighbours.LittleMap.SetLittleMapHorzontal();
    }

    private sealed class Layout
    {
        public Layout(Entity parent)
        {
            Holder = new Entity(parent.World, "Main", parent);
            Holder.SetActive(false);
        }

        public Entity Holder { get; }

        public MainCanvas? Canvas { get; set; }
    }
}
