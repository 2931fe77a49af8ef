using Osmer.Content;
using Osmer.Engine;
using Osmer.Ui;

namespace Osmer.Desktop;

/// <summary>Covers the window while the content is built, and shows how far it is; the skeleton can be turned as soon as it is there.</summary>
public sealed class PreparingCover : IProgress<BuildProgress>, IDisposable
{
    /// <summary>How much of the first start the build is.</summary>
    private const float BuildShare = 0.9f;

    private readonly World world;
    private readonly IProgress<BuildProgress> next;
    private readonly UiSystem ui;
    private UiComponent? cover;
    private SkeletonPreview? skeleton;
    private bool isDisposed;

    /// <param name="next">Is told the progress too.</param>
    public PreparingCover(UiSystem ui, World world, IProgress<BuildProgress> next)
    {
        this.world = world;
        this.next = next;
        this.ui = ui;
    }

    /// <summary>It comes with the first news of the build.</summary>
    public bool IsShown => cover is not null;

    /// <summary>How far it has counted; a build with nothing to do leaves it at 0.</summary>
    public float Counted { get; private set; }

    /// <summary>Called on the threads of the build.</summary>
    public void Report(BuildProgress value)
    {
        next.Report(value);
        // Read here: a task would wait for a thread until the build is over.
        var bones = value.Skeleton is { } file ? PartSet.Load(file) : null;
        world.MainThread.Post(() => Show((float)value.Fraction, bones, value.IsElsewhere));
    }

    public void Dispose()
    {
        isDisposed = true;
        cover?.Dispose();
        skeleton?.Dispose();
    }

    private void Show(float fraction, PartSet? bones, bool isElsewhere)
    {
        if (isDisposed) return;
        if (cover is null) ui.Panels.Root.AddChild(cover = ui.Packages.Create("host", "Preparing"));
        if (bones is not null)
        {
            skeleton = new SkeletonPreview(world, bones, ui.Theme.Colour(ui.Theme.RoleNumber("coverTop")));
            cover.GetController("Skeleton")!.SelectedIndex = 1;
        }

        cover.GetController("Builder")!.SelectedIndex = isElsewhere ? 1 : 0;
        Counted = Math.Max(Counted, fraction * BuildShare);
        cover.GetChild<UiProgress>("bar")!.Value = Counted;
        cover.GetChild<UiText>("percent")!.Text = $"{(int)(Counted * 100)}%";
    }
}
