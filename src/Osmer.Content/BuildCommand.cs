namespace Osmer.Content;

/// <summary>Builds all content from the command line: what a start needs, and what is else made behind it or when somebody asks.</summary>
public static class BuildCommand
{
    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="levels">The levels of detail, "small" and "full".</param>
    /// <returns>The exit code.</returns>
    public static async Task<int> RunAsync(string root, params IReadOnlyList<string> levels)
    {
        using var cancel = new CancellationTokenSource();
        Console.CancelKeyPress += (_, e) =>
        {
            e.Cancel = true;
            cancel.Cancel();
        };
        try
        {
            foreach (var level in levels) await BuildAsync(root, level, cancel.Token);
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
            Console.Error.WriteLine($"The content can't be written: {e.Message}");
            return 1;
        }
        catch (OperationCanceledException)
        {
            return 130;
        }
    }

    private static async Task BuildAsync(string root, string level, CancellationToken cancel)
    {
        using (var bar = new ProgressBar(Console.Error, !Console.IsErrorRedirected)) await ContentBuild.EnsureAsync(root, level, bar, cancel);
        await Task.WhenAll(ContentBuild.PaintAsync(root, level, besideViewer: false, cancel), ContentBuild.MakeCardsAsync(root, level));
    }
}
