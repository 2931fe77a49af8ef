using Osmer.Content.Body;
using Osmer.Content.Motion;

namespace Osmer.Content;

/// <summary>Builds the sample content, or draws parts of the body for those who work on it.</summary>
public static class Program
{
    private const string Usage = """
        Builds the content of the viewer into build/packaged, as far as it is missing or out of date,
        and tells which structures of content/body/expected.csv the body lacks.

          dotnet run --project src/Osmer.Content -- [--detail small|full] [--root FOLDER]
          dotnet run --project src/Osmer.Content -- look PART... [--views front,left]
          dotnet run --project src/Osmer.Content -- needles [CODE...] [--sections FOLDER]
          dotnet run --project src/Osmer.Content -- texts
          dotnet run --project src/Osmer.Content -- lengths
          dotnet run --project src/Osmer.Content -- moves AM012 [MUSCLE...] [--views right,back] [--at knee_R] [--span 360] [--moments 4]

        """;

    public static async Task<int> Main(string[] arguments)
    {
        if (arguments is ["look", .. var rest]) return LookCommand.Run(rest);
        if (arguments is ["needles", .. var codes]) return Acupuncture.NeedlesCommand.Run(codes);
        if (arguments is ["texts"]) return Parts.TextsCommand.Run("content");
        if (arguments is ["lengths"]) return LengthsCommand.Run(Path.GetFullPath("."));
        if (arguments is ["moves", .. var moved]) return MovesCommand.Run(Path.GetFullPath("."), moved);
        string detail = "full", root = ".";
        for (var i = 0; i < arguments.Length; i += 2)
        {
            switch (arguments[i..Math.Min(i + 2, arguments.Length)])
            {
                case ["--detail", "small" or "full"]:
                    detail = arguments[i + 1];
                    break;
                case ["--root", var folder]:
                    root = folder;
                    break;
                default:
                    Console.Error.Write(Usage);
                    return 2;
            }
        }
        return await BuildAsync(Path.GetFullPath(root), detail);
    }

    private static async Task<int> BuildAsync(string root, string detail)
    {
        using var cancel = new CancellationTokenSource();
        Console.CancelKeyPress += (_, e) =>
        {
            e.Cancel = true;
            cancel.Cancel();
        };
        using var bar = new ProgressBar(Console.Error, !Console.IsErrorRedirected);
        try
        {
            await ContentBuild.EnsureAsync(root, detail, bar, cancel.Token);
            bar.Dispose();
            foreach (var system in ContentBuild.CoverageOf(root)) Console.WriteLine(system);
            await ContentBuild.PaintAsync(root, detail, cancel.Token);
            await ContentBuild.MakeCardsAsync(root, detail);
            return 0;
        }
        catch (ContentException e)
        {
            bar.Dispose();
            Console.Error.WriteLine("The content can't be built:");
            Console.Error.WriteLine(e.Message);
            return 1;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            bar.Dispose();
            Console.Error.WriteLine($"The content can't be written: {e.Message}");
            return 1;
        }
        catch (OperationCanceledException)
        {
            return 130;
        }
    }
}
