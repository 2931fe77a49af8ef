using System.Numerics;
using Osmer.Content.Body;
using Osmer.Engine;

namespace Osmer.Content.Figures;

/// <summary>
/// Another person, for whom the one described body serves too: a folder with her measures, and parts that have another shape on her.
/// Its files are written in words like those of the body.
/// </summary>
public static class Figure
{
    private static readonly Dictionary<string, float> NoNames = [];

    private const string SmallSet = "XIAOREN", BoneSet = "GG";

    public static string FolderIn(string sources) => Path.Combine(sources, "figures");

    /// <summary>All parts of the body, those among them that the figure describes anew in her shape. They still have his measures.</summary>
    public static List<Part> PartsOf(Description body, string folder) => Replaced(body.Parts, OwnParts(body, folder));

    /// <summary>Reads the measures in millimetres of the description; places beside the middle count for both sides.</summary>
    /// <exception cref="InvalidDataException">Tells file and line of what is wrong.</exception>
    public static Reshaping MeasuresOf(string folder) => ReadMeasures(folder)[""];

    /// <summary>What gives his bones the form of hers, beside the measures that all parts get.</summary>
    public static Reshaping BonesOf(string folder) => new([], Read(folder).Pulls.Where(pull => pull.Set == BoneSet).Select(pull => pull.Pull));

    /// <summary>The measures of the body under an empty name, and under their own those of the sets that have further ones.</summary>
    public static Dictionary<string, Reshaping> ReadMeasures(string folder)
    {
        var (places, pulls) = Read(folder);
        return pulls.Select(pull => pull.Set).Append("").Distinct()
            .ToDictionary(set => set, set => new Reshaping(places, pulls.Where(pull => pull.Set == "" || pull.Set == set).Select(pull => pull.Pull)));
    }

    /// <summary>Writes for each figure its measures and the parts of its own, into sets named like those that hold the parts they stand for.</summary>
    public static List<string> Write(string figures, string description, Detail level, string cache, string target)
    {
        List<string> files = [];
        if (!Directory.Exists(figures)) return files;
        var standing = Description.Read(description);
        var (body, posture) = (standing.Described, standing.Posture);
        var names = PartNames.Read(description);
        foreach (var figure in Directory.GetDirectories(figures))
        {
            var name = Path.GetFileName(figure);
            var measures = ReadMeasures(figure).ToDictionary(entry => entry.Key, entry => entry.Value.At(posture.Moved).In(0.001f, BuiltPart.Origin));
            WriteMeasures(Physique.MeasuresFile, measures[""]);
            WriteMeasures(Physique.MeasuresFileOf(SmallSet), measures[""].In(BuiltPart.SmallFigure, default));
            foreach (var (set, further) in measures.Where(entry => entry.Key.Length > 0)) WriteMeasures(Physique.MeasuresFileOf(set), further);

            var store = new MeshStore(Path.Combine(cache, name, level.Name));
            var parts = OwnParts(body, figure);
            var builder = new MeshBuilder(Replaced(body.Parts, parts));
            var built = SideBySide.Select(parts, part =>
                posture.Moved(part, store.Take(builder.Key(part, level), () => builder.Build(part, level)))
                    .Select((mesh, i) => new BuiltPart(names.All(part, i == 0 ? 'L' : 'R')[0], part, mesh)))
                .SelectMany(sides => sides).ToList();
            store.DropUnused();
            foreach (var set in built.GroupBy(part => part.Set))
            {
                files.Add(Path.Combine(target, name, set.Key + ".glb"));
                GlbWriter.Write(files[^1], [.. set]);
            }

            void WriteMeasures(string file, Reshaping of)
            {
                files.Add(Path.Combine(target, name, file));
                SafeFile.Write(files[^1], of.ToString());
            }
        }

        return files;
    }

    private static (List<Reshaping.Place> Places, List<(string Set, Reshaping.Pull Pull)> Pulls) Read(string folder)
    {
        var file = Path.Combine(folder, Physique.MeasuresFile);
        List<Reshaping.Place> places = [];
        List<(string Set, Reshaping.Pull Pull)> pulls = [];
        var line = 0;
        foreach (var text in OrdinaryFile.ReadLines(file))
        {
            line++;
            var words = text.Split('#')[0].Replace(";", " ; ").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                var options = new Options(words[1..], NoNames);
                foreach (var row in options.Rows[0]) Add(words[0], row, options.Text("of")?.Split(',') ?? [""]);
            }
            catch (FormatException e)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)} line {line}: {e.Message} in '{text.Trim()}'", e);
            }
        }

        return (places, pulls);

        void Add(string word, float[] row, string[] sets)
        {
            switch (word, row.Length)
            {
                case ("around", 12) when sets is [""]:
                    foreach (var side in Sides(row)) places.Add(new(At(row, 0) * side, At(row, 3), At(row, 6) * side, At(row, 9)));
                    break;
                case ("pull", 7):
                    pulls.AddRange(from side in Sides(row) from set in sets select (set, new Reshaping.Pull(At(row, 0) * side, row[3], At(row, 4) * side)));
                    break;
                default:
                    throw new FormatException("expected 'around' with twelve numbers (place, reach, move, size) or 'pull' with seven (x y z reach dx dy dz)");
            }
        }
    }

    private static List<Part> OwnParts(Description body, string folder) => body.With(folder).Parts[body.Parts.Count..];

    private static List<Part> Replaced(List<Part> all, List<Part> own)
    {
        var byName = own.ToDictionary(part => part.Name);
        return all.ConvertAll(part => byName.GetValueOrDefault(part.Name, part));
    }

    private static Vector3[] Sides(float[] row) => row[0] == 0 ? [Vector3.One] : [Vector3.One, new Vector3(-1, 1, 1)];

    private static Vector3 At(float[] row, int first) => new(row.AsSpan(first, 3));
}
