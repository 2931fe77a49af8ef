using System.IO.Enumeration;
using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using Osmer.Engine;
using Mesh = Osmer.Content.Body.Mesh;

namespace Osmer.Content.Challenge;

/// <summary>Finds the questions of the challenge: for each level what is plainly seen in its view, and is one part.</summary>
public sealed class ChallengeLevels(string content, BodyCatalogue body, IEnumerable<BuiltPart> built)
{
    private const int QuestionCount = 10;
    private const string PartsType = "MODELS", Views = "tables/veva_noun.csv", Ends = "packaged/Cut/Regions.json";

    /// <summary>What leads on through the body ends where the region of a view does.</summary>
    private static readonly string[] LeadingOn = ["动脉", "静脉", "神经", "淋巴", "消化", "呼吸"];

    private readonly PartList parts = new([.. body.Parts.Where(part => !BodyRows.IsWhole(part))]);
    private readonly ILookup<string, BuiltPart> meshes = built.ToLookup(part => part.Name);
    private readonly HashSet<string> tightGroups = [.. body.Groups.Where(group => !group.Loose).Select(group => group.Name)];

    /// <summary>The heights between which a view shows that, by its number.</summary>
    private readonly JsonNode ends = JsonNode.Parse(OrdinaryFile.ReadAllText(Path.Combine(content, Ends)))!;

    /// <summary>English names that earlier levels have used up.</summary>
    private readonly HashSet<string> asked = [];

    /// <summary>Patterns of English names.</summary>
    private readonly List<string> unasked = [.. Rows(content, "challenge/unasked.csv").Select(row => row["name"])];

    public static string FolderIn(string content) => Path.Combine(content, "challenge");

    /// <summary>What the levels depend on beside the body and its areas.</summary>
    public static string[] Sources(string content) => [FolderIn(content), Path.Combine(content, Views), Path.Combine(content, Ends)];

    /// <summary>Writes all levels, in a file for each language, and the first one alone for developers; gives back the files.</summary>
    public List<string> Write(string folder)
    {
        var views = Rows(content, Views).ToLookup(view => view["nounNo"]);
        List<Level> levels = [.. Rows(content, "challenge/levels.csv").Select((row, place) => Make(place + 1, row, row.Read("view", number =>
            views[number].FirstOrDefault() ?? throw new FormatException($"expected the number of a view in {Views}, found \"{number}\""))))];
        var trial = Path.Combine(folder, "GameData.txt");
        SafeFile.Write(trial, levels[0].ToJson(english: false)["game"]!.ToJsonString());
        return [WriteIn("zh.json", english: false), WriteIn("en.json", english: true), trial];

        string WriteIn(string file, bool english)
        {
            var path = Path.Combine(folder, file);
            SafeFile.Write(path, new JsonArray([.. levels.Select(level => level.ToJson(english))]).ToJsonString());
            return path;
        }
    }

    private static IReadOnlyList<TableRow> Rows(string content, string file) => Table.Open("content/" + file, Path.Combine(content, file)).Rows;

    private Level Make(int number, TableRow row, TableRow view)
    {
        view.Read("submodelList", parts.PickView);
        var context = new RowContext(parts, view["submodelList"]);
        var camera = CameraText.Complete(view["camera_params"], context);
        var shown = context.States.Where(entry => entry.State is not (PartList.Hidden or PartList.Ghost or PartList.HiddenForGood))
            .Select(entry => entry.Part).DistinctBy(part => part.Name).ToDictionary(part => part.Name);
        var picture = Picture(shown.Values, JsonNode.Parse(camera)!, ends[view["nounNo"]]);
        var asksParts = row["type"] == PartsType;
        var seen = from answer in asksParts ? PartsAmong(row, shown) : AreasOf(row["type"], shown.Keys)
                   where !unasked.Exists(pattern => FileSystemName.MatchesSimpleExpression(pattern, answer.English))
                   let sighting = picture.LookAt(answer.Part, cover => asksParts && shown[cover].Tissue != "bone")
                   where sighting.IsPlain
                   select answer with { Sighting = sighting };
        List<Answer> answers = [.. seen.Where(answer => !asked.Contains(answer.English))
            .GroupBy(answer => answer.English)
            .OrderByDescending(sides => sides.Max(answer => answer.Plainness))
            .Take(QuestionCount)
            .Select(OneSide)];
        if (answers.Count < QuestionCount)
        {
            string[] used = [.. seen.Select(answer => answer.English).Where(asked.Contains).Distinct()];
            throw new ContentException(row.Fault("view", $"expected {QuestionCount} things that can be seen and asked, "
                + $"found {answers.Count} ({string.Join(", ", answers.Select(answer => answer.English))})"
                + (used.Length > 0 ? $"; levels above it ask {string.Join(", ", used)}" : "")));
        }

        asked.UnionWith(answers.Select(answer => answer.English));
        return new(number, row, camera, answers);
    }

    /// <summary>Where both sides are seen about as well, left and right take turns.</summary>
    private static Answer OneSide(IEnumerable<Answer> sides, int place)
    {
        const float AboutAsWell = 0.8f;
        List<Answer> good = [.. sides.Where(side => side.Plainness >= AboutAsWell * sides.Max(other => other.Plainness))];
        return good[place % good.Count];
    }

    private DepthPicture Picture(IEnumerable<PartEntry> shown, JsonNode camera, JsonNode? heights)
    {
        var turn = camera["parent_rot"]!;
        return new(
            shown.Select(part => (part.Name, heights is null || !LeadingOn.Contains(part.System)
                ? meshes[part.Name].First().Mesh
                : Between(meshes[part.Name].First().Mesh, (float)heights[0]!, (float)heights[1]!))),
            Angles.FromEuler(new Vector3((float)turn["x"]!, (float)turn["y"]!, (float)turn["z"]!)),
            (float)camera["parent_scale"]!["x"]!);
    }

    private static Mesh Between(Mesh mesh, float lowest, float highest) => new()
    {
        Positions = mesh.Positions,
        Triangles = [.. mesh.Triangles.Chunk(3).Where(corners => mesh.Positions[corners[0]].Y >= lowest && mesh.Positions[corners[0]].Y <= highest).SelectMany(corners => corners)],
    };

    /// <summary>A head of a muscle or a piece of a bone is no answer: a tap on the piece beside it would be wrong.</summary>
    private IEnumerable<Answer> PartsAmong(TableRow row, Dictionary<string, PartEntry> shown) =>
        from entry in row.Read("among", parts.PickStates)
        let part = entry.Part
        where shown.ContainsKey(part.Name) && !tightGroups.Contains(part.Group)
        select new Answer(part.Name, part.Chinese, part.English, part.Name is [.., '_', 'L' or 'R'] ? part.Name[^1] : null);

    /// <summary>An area that spans two bones has a box on each, and is no answer either.</summary>
    private IEnumerable<Answer> AreasOf(string type, IEnumerable<string> shown) =>
        from row in Rows(content, $"tables/{Landmarks.Table}.csv")
        from side in "LR"
        let start = $"{type}_{row["area"]}_{side}_"
        let boxes = shown.Where(name => name.StartsWith(start, StringComparison.Ordinal)).ToList()
        where boxes.Count == 1 && row["type"].Split(' ').Contains(type)
        select new Answer(boxes[0], row["sm_ch_name"], row["sm_en_name"]);
}
