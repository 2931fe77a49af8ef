namespace Osmer.Viewer.Ui;

/// <summary>A canvas whose second child keeps clear of the status bar.</summary>
public sealed class CanvasOtherEntity : CanvasHolder
{
    protected override void Adapt()
    {
        if (Entity.Children is [_, var second, ..]) PublicTools.SetTopAdapter(second);
    }
}
