using System.Numerics;
using Osmer.Content.Body;
using Osmer.Engine;

namespace Osmer.Content.Figures;

/// <summary>The measures of another person, by which the one described body serves for both. Its file is written in words like those of the body.</summary>
public static class Figure
{
    public const string Extension = ".measures";

    private static readonly Dictionary<string, float> NoNames = [];

    public static string FolderIn(string sources) => Path.Combine(sources, "figures");

    /// <summary>Writes the measures of all figures in the unit and from the origin of the model files.</summary>
    public static IEnumerable<string> Write(string folder, string target)
    {
        if (!Directory.Exists(folder)) yield break;
        foreach (var file in Directory.GetFiles(folder, "*" + Extension))
        {
            var written = Path.Combine(target, Path.GetFileName(file));
            SafeFile.Write(written, Read(file).In(0.001f, BuiltPart.Origin).ToString());
            yield return written;
        }
    }

    /// <summary>Reads the measures in millimetres of the description; places beside the middle count for both sides.</summary>
    /// <exception cref="InvalidDataException">Tells file and line of what is wrong.</exception>
    public static Reshaping Read(string file)
    {
        List<Reshaping.Place> places = [];
        List<Reshaping.Pull> pulls = [];
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            line++;
            var words = text.Split('#')[0].Replace(";", " ; ").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                foreach (var row in new Options(words[1..], NoNames).Rows[0]) Add(words[0], row);
            }
            catch (FormatException e)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)} line {line}: {e.Message} in '{text.Trim()}'", e);
            }
        }

        return new Reshaping(places, pulls);

        void Add(string word, float[] row)
        {
            switch (word, row.Length)
            {
                case ("around", 12):
                    foreach (var side in Sides(row)) places.Add(new(At(row, 0) * side, At(row, 3), At(row, 6) * side, At(row, 9)));
                    break;
                case ("pull", 7):
                    foreach (var side in Sides(row)) pulls.Add(new(At(row, 0) * side, row[3], At(row, 4) * side));
                    break;
                default:
                    throw new FormatException("expected 'around' with twelve numbers (place, reach, move, size) or 'pull' with seven (x y z reach dx dy dz)");
            }
        }
    }

    private static Vector3[] Sides(float[] row) => row[0] == 0 ? [Vector3.One] : [Vector3.One, new Vector3(-1, 1, 1)];

    private static Vector3 At(float[] row, int first) => new(row.AsSpan(first, 3));
}
