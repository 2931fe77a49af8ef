using Osmer.Content;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop;

/// <summary>Covers the window from its first picture until the viewer's own cover takes over, and shows how far the content is built.</summary>
public sealed class PreparingCover : IProgress<BuildProgress>, IDisposable
{
    /// <summary>How much of the first start the build is.</summary>
    private const float BuildShare = 0.9f;

    private readonly World world;
    private readonly IProgress<BuildProgress> next;
    private readonly UiComponent cover;

    /// <param name="next">Is told the progress too.</param>
    public PreparingCover(UiSystem ui, World world, IProgress<BuildProgress> next)
    {
        this.world = world;
        this.next = next;
        cover = ui.Packages.Create("host", "Preparing");
        ui.Panels.Root.AddChild(cover);
    }

    /// <summary>How far it has counted; a build with nothing to do leaves it at 0.</summary>
    public float Counted { get; private set; }

    /// <summary>Called on the threads of the build.</summary>
    public void Report(BuildProgress value)
    {
        next.Report(value);
        world.MainThread.Post(() => Show((float)value.Fraction));
    }

    public void Dispose() => cover.Dispose();

    private void Show(float fraction)
    {
        if (cover.IsDisposed) return;
        Counted = Math.Max(Counted, fraction * BuildShare);
        cover.GetController("Building")!.SelectedIndex = 1;
        cover.GetChild<UiProgress>("bar")!.Value = Counted;
        cover.GetChild<UiText>("percent")!.Text = $"{(int)(Counted * 100)}%";
    }
}
