using Osmer.Engine;

namespace Osmer.Desktop;

/// <summary>
/// Draws sections and sonograms when a view asks the content server for them. What they are cut from fills some hundred megabytes and takes
/// seconds to read, so it stays as long as the view that needs it, and no longer: what is still being drawn by then is given up.
/// </summary>
/// <param name="makeDrawer">Makes what draws the picture behind an address; it reads the body when it first draws.</param>
public sealed class DrawnPictures(Func<Func<string, CancellationToken, byte[]?>> makeDrawer)
{
    /// <summary>A view that needs such pictures has asked for one by then; who asks later only waits longer.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly QuietScheduler quiet = new();
    private readonly Lock gate = new();
    private Func<string, CancellationToken, byte[]?>? drawer;

    /// <summary>Ends all that the drawer is at.</summary>
    private CancellationTokenSource? end;

    private int running;

    /// <summary>The view in front has asked for a picture.</summary>
    private bool isNeeded;

    /// <summary>The picture behind an address; none where nothing is drawn.</summary>
    /// <exception cref="OperationCanceledException">Nobody waits for it any more.</exception>
    public async Task<byte[]?> Draw(string path)
    {
        try
        {
            return await Begin(path).ConfigureAwait(false);
        }
        finally
        {
            lock (gate) running--;
            LetGoUnlessNeeded();
        }
    }

    /// <summary>Another view is about to open.</summary>
    public void ChangeView()
    {
        LetGoUnlessNeeded();
        lock (gate)
        {
            isNeeded = false;
            if (end is null) return;
        }

        _ = Task.Delay(Patience).ContinueWith(_ => LetGoUnlessNeeded(), TaskScheduler.Default);
    }

    private Task<byte[]?> Begin(string path)
    {
        lock (gate)
        {
            running++;
            isNeeded = true;
            // One that was told to end finishes nothing more.
            if (drawer is null) (drawer, end) = (makeDrawer(), new());
            var (draw, cancel) = (drawer, end!.Token);
            return quiet.Run(() => draw(path, cancel));
        }
    }

    private void LetGoUnlessNeeded()
    {
        lock (gate)
        {
            if (isNeeded || end is null) return;
            drawer = null;
            end.Cancel();
            // The last one that ends comes here again.
            if (running > 0) return;
            end = null;
        }

        BackgroundCollector.GiveBack();
    }
}
