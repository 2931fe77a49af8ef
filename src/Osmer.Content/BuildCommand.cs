namespace Osmer.Content;

/// <summary>Builds all content from the command line: what a start needs, and what is else made behind it or when somebody asks.</summary>
public static class BuildCommand
{
    /// <summary>All levels of detail.</summary>
    public static readonly string[] Levels = ["small", "full"];

    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="levels">The levels of detail.</param>
    /// <returns>The exit code.</returns>
    public static Task<int> RunAsync(string root, params IReadOnlyList<string> levels) => RunAsync(root, besideViewer: false, levels);

    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="besideViewer">Makes only what a viewer asks for by itself, and leaves half of the cores to it as soon as it can start.</param>
    /// <param name="levels">The levels of detail.</param>
    /// <returns>The exit code.</returns>
    internal static async Task<int> RunAsync(string root, bool besideViewer, IReadOnlyList<string> levels)
    {
        using var cancel = new CancellationTokenSource();
        Console.CancelKeyPress += (_, e) =>
        {
            e.Cancel = true;
            cancel.Cancel();
        };
        try
        {
            foreach (var level in levels) await BuildAsync(root, level, besideViewer, cancel.Token);
            return 0;
        }
        catch (ContentException e)
        {
            Console.Error.WriteLine("The content can't be built:");
            Console.Error.WriteLine(e.Message);
            return 1;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The content can't be read or written: {e.Message}");
            return 1;
        }
        catch (OperationCanceledException)
        {
            return 130;
        }
        catch (Exception e)
        {
            Console.Error.WriteLine("The content can't be built. The builder has met something for which it has no words; its own are these:");
            Console.Error.WriteLine(e);
            return 1;
        }
    }

    private static async Task BuildAsync(string root, string level, bool besideViewer, CancellationToken cancel)
    {
        // Its last steps keep few cores busy.
        var painting = new Lazy<Task>(() => ContentBuild.PaintAsync(root, level, besideViewer, cancel));
        using (var bar = new ProgressBar(Console.Error, !Console.IsErrorRedirected))
            await ContentBuild.EnsureAsync(root, level, bar, cancel, partsBuilt: () => _ = painting.Value);
        await Task.WhenAll(painting.Value, besideViewer ? Task.CompletedTask : ContentBuild.MakeCardsAsync(root, level));
    }
}
