/*
 * Renders a grid of pictures, with a column for each moment and a row for each view, and prints
 * where it was saved. The words before the first option choose the muscles, and the options choose
 * bones, joint, views and scale. Only the chosen parts are bound, then thinned out by limb, posed
 * for each moment and drawn around one joint.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Draws moments of a movement from several sides into one picture, close up, for those who work on muscles.</summary>
public static class MovesCommand
{
    private const int Field = 440;

    /// <param name="root">The project's folder.</param>
    /// <param name="arguments">The number of a movement or the name of a clip, perhaps further muscles by their described names, and options.</param>
    public static int Run(string root, string[] arguments)
    {
        if (arguments is not [var number, .. var rest]) throw new ArgumentException("expected a movement, such as AM012");
        // Options are read as pairs of words, so one without a value, such as --limb, must come
        // last: elsewhere it takes the next word as its value and shifts the pairs behind it.
        var options = rest.SkipWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).Chunk(2).ToDictionary(pair => pair[0][2..], pair => pair[^1]);
        string content = Path.Combine(root, "content"), cache = Path.Combine(root, "build", "cache");
        var animations = new Animations(content);
        var body = animations.Body;
        var skeleton = body.Skeleton;
        var movement = animations.Movements.Find(one => one.Number == number);
        // Without a movement of that number the word is taken as a clip's name, and movement stays
        // null from here on.
        var clip = movement?.Clip ?? Clip.ReadAll(Path.Combine(body.Folder, "clips.text"), skeleton)[number];

        var muscles = rest.TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).SelectMany(name => body.NamesOf(name, 'R')).ToHashSet();
        // The movement's own muscles are the default; with --roles they join the named ones.
        if (muscles.Count == 0 || options.ContainsKey("roles")) muscles.UnionWith(movement?.Roles.SelectMany(role => role) ?? []);
        var built = new BodyBuilder(Path.Combine(content, "body"), Detail.Named(options.GetValueOrDefault("detail", "small")), cache).Build();
        var sets = options.GetValueOrDefault("with", "GG").Split(',');
        var left = body.Parts.Values.Where(part => part.Sides).SelectMany(part => body.NamesOf(part.Name, 'L'));
        // Taking away the left names leaves the right side and the unpaired bones, to match the
        // muscles above.
        var bones = built.Where(part => sets.Contains(part.Set)).Select(part => part.Name).Except(left);
        var parts = new Rigger(body, built, cache).BindOnly(muscles.Concat(bones).ToHashSet());

        // Drops what hangs on a joint without a side; parts with a negative carrier stay.
        if (options.ContainsKey("limb")) parts.RemoveAll(part => part.Carrier >= 0 && skeleton.Joints[part.Carrier].Side is null);

        // The default is the first joint not on the left that has the movement's axis, so a clip
        // without a movement needs --at.
        var joint = skeleton[options.TryGetValue("at", out var named)
            ? named
            : skeleton.Joints.First(one => one.Side != 'L' && one.Axes.ContainsKey(movement!.Angle!.Movement)).Name];
        // An arm would hang before the hip.
        var limb = skeleton.Limb(joint);
        if (limb >= 0) parts.RemoveAll(part => part.Carrier >= 0 && skeleton.Limb(part.Carrier) is >= 0 and var other && other != limb);
        // This place is given at rest; each pose carries it along with the joint, which keeps the
        // joint in the middle of each field.
        var centre = skeleton.Joints[joint].Centre + (options.TryGetValue("beside", out var beside) ? WordLines.Vector(beside) : Vector3.Zero);
        var span = WordLines.Number(options.GetValueOrDefault("span", "360"));
        View[] views = [.. options.GetValueOrDefault("views", "right,back").Split(',').Select(View.Named)];
        var moments = int.Parse(options.GetValueOrDefault("moments", "4"), System.Globalization.CultureInfo.InvariantCulture);
        var (start, end) = movement is null ? (0, clip.Length) : (0.25f, 2.25f);
        var rested = new Pose(skeleton);
        var picture = new Picture(Field * moments, Field * views.Length, false);
        for (var moment = 0; moment < moments; moment++)
        {
            // Four moments of a movement fall at 0.25, 0.92, 1.58 and 2.25; a single one takes the
            // end, which also avoids dividing by zero.
            var pose = clip.At(float.Lerp(start, end, moments == 1 ? 1 : (float)moment / (moments - 1)));
            var meshes = SideBySide.Select(parts, part => PosedPart.In(pose, rested, part));
            foreach (var (row, view) in views.Index())
                picture.Draw(meshes, view, moment * Field, row * Field, Field, Field, view.Turn(Vector3.Transform(centre, pose[joint])), span / Field, float.MaxValue);
        }

        var path = options.GetValueOrDefault("out", $"/tmp/look/{number}.png");
        picture.Save(path);
        Console.WriteLine(path);
        return 0;
    }
}
