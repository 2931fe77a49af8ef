/*
 * Chooses a command by the first argument and returns its result as the exit code; without a
 * command it builds the content. The patterns are tried from top to bottom, and arguments that fit
 * none are read as pairs of option and value. Only a build that returns 0 is followed by the
 * coverage report.
 */
using System.Globalization;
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
        // Where the environment brings languages back, numbers in files, tables and requests would else follow the user's.
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        if (arguments is ["look", .. var rest]) return LookCommand.Run(rest);
        if (arguments is ["needles", .. var codes]) return Acupuncture.NeedlesCommand.Run(codes);
        // Matches only when it stands alone: "texts x" falls through to the option loop, fits no
        // pair there and ends with the usage text and 2.
        if (arguments is ["texts"]) return Parts.TextsCommand.Run("content");
        if (arguments is ["lengths"]) return LengthsCommand.Run(Path.GetFullPath("."));
        if (arguments is ["moves", .. var moved]) return MovesCommand.Run(Path.GetFullPath("."), moved);
        if (arguments is ["ahead", var home, var start, .. var options]) return await AheadCommand.RunAsync(Path.GetFullPath(home), int.Parse(start, CultureInfo.InvariantCulture), options);
        string detail = "full", root = ".";
        for (var i = 0; i < arguments.Length; i += 2)
        {
            // The end is clipped so that a last option without its value gives a slice of one,
            // which reaches the default case instead of throwing. Of a repeated option the last
            // value counts.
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
        // Resolved after the loop, so a relative --root and the default "." both start from the
        // working directory.
        root = Path.GetFullPath(root);
        var result = await BuildCommand.RunAsync(root, detail);
        if (result == 0) Console.WriteLine(string.Join(Environment.NewLine, ContentBuild.CoverageOf(root)));
        return result;
    }
}
