using Osmer.Content;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop;

/// <summary>Covers the window while the content is built, and shows how far that is; a build with nothing to do shows nothing.</summary>
public sealed class PreparingCover : IProgress<BuildProgress>, IDisposable
{
    private readonly UiSystem ui;
    private readonly World world;
    private readonly IProgress<BuildProgress> next;
    private UiComponent? cover;
    private bool isOver;

    /// <param name="next">Is told the progress too.</param>
    public PreparingCover(UiSystem ui, World world, IProgress<BuildProgress> next)
    {
        this.ui = ui;
        this.world = world;
        this.next = next;
    }

    /// <summary>Called on the threads of the build.</summary>
    public void Report(BuildProgress value)
    {
        next.Report(value);
        world.MainThread.Post(() => Show((float)value.Fraction));
    }

    public void Dispose()
    {
        isOver = true;
        cover?.Dispose();
    }

    private void Show(float fraction)
    {
        if (isOver) return;
        if (cover is null)
        {
            cover = ui.Packages.Create("host", "Preparing");
            ui.Panels.Root.AddChild(cover);
        }
        cover.GetChild<UiProgress>("bar")!.Value = fraction;
    }
}
