/*
 * Builds the meshes of the parts named on a command line and draws them into pictures. Run reads
 * the arguments into names and options and turns expected errors into an exit code; Draw then does
 * the work in order. It reads the description, lets Chosen filter the parts and Build mesh them in
 * parallel, then Shown picks the sides, and optional steps move, reshape or recolour these meshes
 * in place before Sheets saves them. The options and the posture are shared by all these steps,
 * and Draw must set the posture before it calls Build.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Osmer.Content.Figures;
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>Draws parts and groups of the body from several sides into one picture, for those who work on their shapes.</summary>
public sealed class LookCommand
{
    private const float Gap = 20;

    /// <summary>The file whose parts stand in for male ones; they are drawn only when it or they are named.</summary>
    private const string Female = "female";

    private readonly List<string> names = [];
    /// <summary>
    /// Options that are read without asking whether they exist need their default here. Many others
    /// work by mere presence, so a default for them would switch them on.
    /// </summary>
    private readonly Dictionary<string, string> options = new()
    {
        ["views"] = "front,left,back,above",
        ["size"] = "1400x1000",
        ["detail"] = "full",
        ["body"] = ".",
        ["slowest"] = "0",
    };

    private readonly Stopwatch watch = Stopwatch.StartNew();

    private LookCommand(string[] arguments)
    {
        for (var i = 0; i < arguments.Length; i++)
        {
            // An option takes the next argument as its value whatever it is, so switches need one
            // too: "--each 1 arm" draws the arm, while "--each arm" uses the name up. A last
            // argument with dashes counts as a name.
            if (arguments[i].StartsWith("--", StringComparison.Ordinal) && i + 1 < arguments.Length)
                options[arguments[i][2..]] = arguments[++i];
            else
                names.Add(arguments[i]);
        }
    }

    public static int Run(string[] arguments)
    {
        try
        {
            new LookCommand(arguments).Draw();
            return 0;
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or FormatException or IOException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    private Posture posture = Posture.None;

    private void Draw()
    {
        var standing = Description.Read(options["body"]);
        // One looks at what one describes, so it is shown where it is described.
        var description = standing.Described;
        posture = options.ContainsKey("stands") ? standing.Posture : Posture.None;
        // GetFileName drops folders from the given name, so the figure comes from the figures' own
        // folder.
        var figure = options.TryGetValue("figure", out var name) ? Path.Combine(options["body"], "..", Figure.FolderIn(""), Path.GetFileName(name)) : null;
        var all = figure is null ? description.Parts : Figure.PartsOf(description, figure);
        var chosen = Chosen(all, names);
        // Four numbers are needed, the middle and the span: "0,900,50,100" reaches 50 to each side
        // of the middle. Any other count leaves the focus null, and whole parts are built.
        Bounds? focus = options.ContainsKey("at") && Numbers("at") is [var x, var y, var z, var span]
            ? new Bounds(new Vector3(x, y, z), new Vector3(x, y, z)).Grown(span / 2)
            : null;
        var read = watch.ElapsedMilliseconds;
        var parts = Build(all, chosen, focus);
        // Comes before the steps below that change meshes in place, so the models contain the
        // posture but neither the figure's measures nor the colours of "open".
        if (options.TryGetValue("models", out var folder)) WriteModels(folder, parts);
        var meshes = Shown(parts);
        if (options.TryGetValue("beside", out var others)) meshes.AddRange(Beside(meshes, Shown(Build(all, Chosen(all, [.. others.Split(',')]), focus))));
        if (figure is not null) Reshape(meshes, Figure.MeasuresOf(figure).At(posture.Moved));
        if (options.ContainsKey("open"))
        {
            foreach (var mesh in meshes) mesh.Colours = Array.ConvertAll(mesh.Openness, open => new Vector3(open));
        }
        var built = watch.ElapsedMilliseconds;

        var path = options.GetValueOrDefault("out", $"/tmp/look/{string.Join('-', names.DefaultIfEmpty("all"))}.png");
        var size = Numbers("size");
        View[] views = [.. options["views"].Split(',').Select(View.Named)];
        var cut = options.ContainsKey("cut") ? Numbers("cut")[0] : float.MaxValue;
        var around = options.TryGetValue("on", out var ground) ? Shown(Build(all, Chosen(all, [.. ground.Split(',')]), focus)) : [];
        if (options.ContainsKey("each")) Sheets.SaveEach(path, meshes, around, views, (int)size[0], (int)size[1], cut);
        else Sheets.Save(path, meshes, views, (int)size[0], (int)size[1], focus, cut, options.ContainsKey("checks"));
        Console.WriteLine($"{path}: {chosen.Count} parts, {meshes.Sum(mesh => mesh.Triangles.Length / 3):n0} triangles, "
            + $"{SideBySide.Select(meshes, mesh => mesh.OpenEdges()).Sum()} open edges; "
            + $"read {read} ms, built {built - read} ms, drawn {watch.ElapsedMilliseconds - built} ms");
    }

    /// <summary>
    /// Nothing asked, or "all" alone, means every part outside the female group. "without" and
    /// "layers" narrow either choice, the latter including the layer given. An empty result throws,
    /// so callers always get at least one part.
    /// </summary>
    private List<Part> Chosen(List<Part> all, List<string> asked)
    {
        var without = options.GetValueOrDefault("without", "").Split(',');
        // A group name skips parts that are also in the female group, unless that group itself is
        // the name; a part's own name always finds it. The same holds for "without".
        bool Named(Part part, IEnumerable<string> wanted) =>
            wanted.Any(name => part.Name == name || (part.Groups.Contains(name) && (name == Female || !part.Groups.Contains(Female))));
        var layers = options.ContainsKey("layers") ? Numbers("layers")[0] : float.MaxValue;
        var chosen = all.FindAll(part => (asked is [] or ["all"] ? !part.Groups.Contains(Female) : Named(part, asked)) && !Named(part, without) && part.Layer <= layers);
        return chosen.Count > 0 ? chosen
            : throw new ArgumentException($"nothing is called {string.Join(' ', asked)}; groups are {string.Join(", ", all.SelectMany(part => part.Groups).Distinct())}");
    }

    private List<(Part Part, List<Mesh> Meshes)> Build(List<Part> all, List<Part> chosen, Bounds? focus)
    {
        var builder = new MeshBuilder(all);
        var store = new MeshStore("/tmp/look/cache");
        var detail = Detail.Named(options["detail"]);
        var done = new ConcurrentBag<(Part Part, List<Mesh> Meshes, long Time)>();
        var parallel = new ParallelOptions { MaxDegreeOfParallelism = (int)float.Parse(options.GetValueOrDefault("threads", "4"), CultureInfo.InvariantCulture) };
        // Without buffering each thread fetches one part at a time, so no cheap parts wait in a
        // batch behind a costly one.
        Parallel.ForEach(Partitioner.Create(chosen, EnumerablePartitionerOptions.NoBuffering), parallel, part =>
        {
            var start = watch.ElapsedMilliseconds;
            var key = builder.Key(part, detail);
            // The key knows nothing of the focus. A whole mesh from the store serves for a focused
            // look, but a mesh built only for the box isn't handed to the store, where it would
            // later pass for the whole part.
            var meshes = focus is { } box
                ? store.Find(key) ?? builder.Build(part, detail, box.Grown(box.Size.X * 0.1f))
                : store.Take(key, () => builder.Build(part, detail));
            // A mesh limited to a box may lack ends and be open where it stops, so the warnings
            // would mean nothing.
            if (focus == null) Warn(part, meshes[0]);
            done.Add((part, meshes, watch.ElapsedMilliseconds - start));
        });
        foreach (var (part, made, time) in done.OrderByDescending(part => part.Time).Take((int)Numbers("slowest")[0]))
            Console.WriteLine($"{time,6} ms {made[0].Triangles.Length / 3,8:n0} triangles {made[0].Volume,7:n1} ml  {part.Name}");
        // The bag returns the parts in no fixed order; sorting by their place in the choice makes
        // the result independent of which thread was done first.
        return [.. done.OrderBy(built => chosen.IndexOf(built.Part)).Select(built => (built.Part, posture.Moved(built.Part, built.Meshes)))];
    }

    /// <summary>Of a group that lies wholly on one side, the left one is enough to look at.</summary>
    private List<Mesh> Shown(List<(Part Part, List<Mesh> Meshes)> parts)
    {
        // One part without Sides is enough to show both meshes of all the others too, unless
        // "each" is given; "both" overrules either.
        var oneSide = (options.ContainsKey("each") || parts.TrueForAll(built => built.Part.Sides)) && !options.ContainsKey("both");
        return [.. parts.SelectMany(built => built.Meshes.Take(oneSide ? 1 : 2))];
    }

    /// <summary>Writes model files as the content builder does, named after their sets, with these parts alone.</summary>
    private void WriteModels(string folder, List<(Part Part, List<Mesh> Meshes)> parts)
    {
        var table = PartNames.Read(options["body"]);
        // The order of the meshes decides the side: the first is L, the second R, and a lone mesh
        // gets L. A mesh with several namings goes into the file of each set.
        var models = from built in parts
                     from side in built.Meshes.Zip("LR")
                     from naming in table.All(built.Part, side.Second)
                     group new BuiltPart(naming, built.Part, side.First) by naming.Set;
        foreach (var set in models) GlbWriter.Write(Path.Combine(folder, set.Key + ".glb"), [.. set]);
    }

    /// <summary>Moves the others to the right of the first, as the first view sees them.</summary>
    private List<Mesh> Beside(List<Mesh> first, List<Mesh> others)
    {
        var right = View.Named(options["views"].Split(',')[0]).Right;
        IEnumerable<float> Across(List<Mesh> meshes) => meshes.SelectMany(mesh => mesh.Positions).Select(point => Vector3.Dot(point, right));
        // If the first reach 100 to the right and the others begin at -30, the move is 100 + 30 +
        // 20 = 150, and the others begin at 120, one gap further on.
        var move = right * (Across(first).Max() - Across(others).Min() + Gap);
        foreach (var mesh in others) mesh.Positions = Array.ConvertAll(mesh.Positions, point => point + move);
        return others;
    }

    private static void Reshape(List<Mesh> meshes, Reshaping measures) => Parallel.ForEach(meshes, mesh => measures.Move(mesh.Positions, mesh.Normals));

    /// <summary>
    /// Only parts without a Region are expected to be closed; the others are cut along a border and
    /// keep an open edge there.
    /// </summary>
    private static void Warn(Part part, Mesh mesh)
    {
        foreach (var lost in LostEnds.Of(part, mesh)) Console.WriteLine(lost);
        if (part.Region == null && mesh.OpenEdges() > 0) Console.WriteLine($"'{part.Name}' is not closed");
    }

    /// <summary>
    /// Splitting at both signs lets "1400x1000" and "0,900,50,100" go the same way. Parsing doesn't
    /// depend on the system's language, and a malformed number ends in the message that Run prints.
    /// </summary>
    private float[] Numbers(string option) => [.. options[option].Split(',', 'x').Select(text => float.Parse(text, CultureInfo.InvariantCulture))];
}
