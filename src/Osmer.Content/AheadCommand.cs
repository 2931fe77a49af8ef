using Osmer.Engine;

namespace Osmer.Content;

/// <summary>Makes the content that a first start is going to ask for, while the rest of the program is compiled.</summary>
internal static class AheadCommand
{
    /// <param name="root">The folder in which "content" lies.</param>
    /// <param name="start">The process that becomes the program.</param>
    /// <param name="options">What the program will be started with.</param>
    public static async Task<int> RunAsync(string root, int start, string[] options)
    {
        _ = Task.Factory.StartNew(EndWithInput, TaskCreationOptions.LongRunning);
        ToldProgress.Start = start;
        var isBuild = options.Contains("--build");
        try
        {
            var levels = options.SkipWhile(option => option != "--detail").Skip(1).FirstOrDefault() is { } level ? [level]
                : isBuild ? BuildCommand.Levels
                : [DrawsOnProcessor(options.Contains("--offscreen")) ? "small" : "full"];
            return levels.All(BuildCommand.Levels.Contains) ? await BuildCommand.RunAsync(root, besideViewer: !isBuild, levels) : 2;
        }
        catch (WindowException)
        {
            // The program will tell why.
            return 1;
        }
    }

    /// <summary>The program asks the same when its window is open.</summary>
    private static bool DrawsOnProcessor(bool offscreen)
    {
        using var window = new SdlWindow(new World(new FrameClock()), new WindowOptions("Osmer", 64, 64, offscreen, Hidden: true));
        return Renderer.DrawsOnProcessor(window.Gl);
    }

    /// <summary>Whoever started this holds the other end, and nobody else needs what is made.</summary>
    private static void EndWithInput()
    {
        using var input = Console.OpenStandardInput();
        while (input.ReadByte() >= 0)
        {
        }
        Environment.Exit(1);
    }
}
