using System.Collections.Concurrent;
using System.Numerics;
using Osmer.Content.Motion;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

/// <summary>The rig that all movements share, as computers without a graphics card play it.</summary>
public sealed class BuiltRigTests
{
    /// <summary>A muscle ends on the bones that lie so near, in metres, and wanders no farther on them.</summary>
    private const float Beside = 0.01f, Farthest = 0.01f;

    /// <summary>So much of a muscle's way is its end.</summary>
    private const float End = 0.03f;

    private const int Moments = 4;

    /// <summary>What a muscle's end lies beside at rest: a place on a bone, told from that bone, and how far it is.</summary>
    private readonly record struct Hold(string Muscle, bool IsOrigin, int Vertex, string Bone, Vector3 Place, float Distance);

    [Fact]
    public async Task Muscles_keep_both_ends_at_their_bones_through_each_movement()
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        var loose = LooseEnds(Path.Combine(ProgramRuns.Root, "content"), Path.Combine(ProgramRuns.Root, "build", "packaged", "models", "small"));
        Assert.True(loose.Count == 0, string.Join('\n', loose));
    }

    private static List<string> LooseEnds(string content, string models)
    {
        var animations = new Animations(content);
        var body = animations.Body;
        // The tendon of several muscles begins in their flesh.
        var tendons = body.Parts.Values.Where(part => part.Tissue == "tendon").SelectMany(part => body.NamesOf(part.Name, null)).Select(name => RigFile.MusclePrefix + name).ToHashSet();
        var world = new World();
        var set = Load(RigFile.Set);
        var holds = Holds(set.Instantiate(world)).Where(hold => !hold.IsOrigin || !tendons.Contains(hold.Muscle)).ToLookup(hold => (hold.Muscle, hold.IsOrigin));
        Assert.True(holds.Count > 600, $"only {holds.Count} ends of muscles lie beside bones");

        var whole = animations.Analyses.Concat(animations.Exercises.Where(exercise => exercise.IsYoga).Select(exercise => exercise.Animation)).Select(animation => (animation.ClipSet, Shown: (HashSet<string>?)null));
        // A movement of one joint shows no others than its own muscles.
        var single = animations.Movements.Select(movement => (movement.ClipSet, Shown: (HashSet<string>?)[.. movement.Roles.SelectMany(role => role).Select(name => RigFile.MusclePrefix + name)]));
        return [.. whole.Concat(single).SelectMany(clip => Wandering(clip.ClipSet, holds.Where(end => clip.Shown?.Contains(end.Key.Muscle) != false)))];

        PartSet Load(string name) => PartSet.Load(Path.Combine(models, name + ".glb"));

        IEnumerable<string> Wandering(string clip, IEnumerable<IGrouping<(string Muscle, bool IsOrigin), Hold>> ends)
        {
            var figure = set.Instantiate(world);
            var parts = figure.Children.ToDictionary(part => part.Name);
            var player = Load(clip).Instantiate(world, figure).Get<TimelinePlayer>()!;
            player.Bind(0, figure);
            var farthest = new Dictionary<(string, bool), float>();
            for (var moment = 0; moment <= Moments; moment++)
            {
                player.Time = player.Duration * moment / Moments;
                player.Evaluate();
                foreach (var end in ends) farthest[end.Key] = MathF.Max(farthest.GetValueOrDefault(end.Key), Way(end));
            }

            figure.DestroyNow();
            return farthest.Where(end => end.Value > Farthest).Select(end => $"{clip}: {end.Key.Item1} leaves its {(end.Key.Item2 ? "origin" : "insertion")} by {end.Value * 1000:0} mm");

            // Half of an end may slide or give way to a neighbour; each spot counts by the bone that it keeps to best.
            float Way(IEnumerable<Hold> end)
            {
                var now = parts[end.First().Muscle].Get<SkinnedDrawing>()!.BakeMesh()!.Positions;
                float[] ways = [.. end.GroupBy(hold => hold.Vertex, hold => Vector3.Distance(now[hold.Vertex], Vector3.Transform(hold.Place, parts[hold.Bone].Transform.LocalMatrix)) - hold.Distance).Select(spot => spot.Min()).Order()];
                return ways[ways.Length / 2];
            }
        }
    }

    private static IEnumerable<Hold> Holds(Entity figure)
    {
        var drawn = figure.Children.Where(part => part.Get<MeshDrawing>()?.Mesh is not null).ToLookup(part => part.Get<SkinnedDrawing>() is null, part => (part.Name, part.Transform, Mesh: part.Get<MeshDrawing>()!.Mesh!));
        var bones = drawn[true].Select(bone => (bone.Name, bone.Mesh, Places: Array.ConvertAll(bone.Mesh.Positions, place => Vector3.Transform(place, bone.Transform.LocalMatrix)))).Select(bone => (bone, Box: Bounds.Of(bone.Places))).ToList();
        var holds = new ConcurrentBag<Hold>();
        Parallel.ForEach(drawn[false].Where(muscle => muscle.Name.StartsWith(RigFile.MusclePrefix, StringComparison.Ordinal) && muscle.Mesh.TextureCoordinates is not null), muscle =>
        {
            // The second coordinate runs from the insertion to the origin.
            float[] along = [.. Enumerable.Range(0, muscle.Mesh.Positions.Length).Select(vertex => muscle.Mesh.TextureCoordinates![vertex].Y)];
            var (insertion, origin) = (along.Min() + End, along.Max() - End);
            var ends =
                from vertex in Enumerable.Range(0, along.Length)
                where along[vertex] < insertion || along[vertex] > origin
                let place = muscle.Mesh.Positions[vertex]
                from near in bones
                where Vector3.Distance(place, Vector3.Clamp(place, near.Box.Min, near.Box.Max)) < Beside
                let spot = near.bone.Places.Index().MinBy(one => Vector3.DistanceSquared(one.Item, place))
                let distance = Vector3.Distance(spot.Item, place)
                where distance < Beside
                select new Hold(muscle.Name, along[vertex] > origin, vertex, near.bone.Name, near.bone.Mesh.Positions[spot.Index], distance);
            foreach (var end in ends) holds.Add(end);
        });
        return holds;
    }
}
