using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Prints by how many per cent each muscle of a movement grows longer, how many millimetres it has on the way, to be laid beside measured ones,
/// and at the end who doesn't play the role that it is named for.</summary>
public static class LengthsCommand
{
    /// <summary>No flesh grows shorter or longer than this, measured by its rest.</summary>
    private const float Shortest = 0.5f, Longest = 1.6f;

    /// <summary>Movements of which measured lengths are known, each with the shares of the way at which they were taken.</summary>
    private static readonly (string Name, string Degrees, float[] Shares)[] Measured =
    [
        ("Elbow, 0 30 60 90 120 130 degrees", "elbow 130", [0, 30 / 130f, 60 / 130f, 90 / 130f, 120 / 130f, 1]),
        ("Knee, 0 30 60 90 120 degrees", "knee 120", [0, 0.25f, 0.5f, 0.75f, 1]),
        ("Squat, in quarters", "hip 100 knee 110 ankle 25", [0, 0.25f, 0.5f, 0.75f, 1]),
    ];

    private static readonly string[] Roles = ["prime movers", "synergists", "antagonists"];

    /// <summary>Gives back 1 when a muscle plays another role, which also stops the build.</summary>
    public static int Run(string root)
    {
        string content = Path.Combine(root, "content"), cache = Path.Combine(root, "build", "cache");
        var animations = new Animations(content);
        var built = new BodyBuilder(Path.Combine(content, "body"), Detail.Named("small"), cache).Build();
        var (rigged, rest) = (new Rigger(animations.Body, built, cache).BindAll(), new Pose(animations.Body.Skeleton));
        var muscles = rigged.Where(part => part.Built.Tissue == "muscle").ToDictionary(part => part.Built.Name, part => new MuscleLength(part, rest));
        foreach (var movement in animations.Movements)
        {
            Console.WriteLine(movement.Name.English);
            var (from, to) = (movement.Clip.At(movement.Start), movement.Clip.At(movement.End));
            foreach (var (role, names) in Roles.Zip(movement.Roles))
                Console.WriteLine($"  {role}: {string.Join(", ", names.Where(name => muscles.TryGetValue(name, out var muscle) && muscle.IsKnown).Select(name => $"{name} {muscles[name].In(to) / muscles[name].In(from) * 100 - 100:+0;-0;0}"))}");
        }

        foreach (var (name, text, shares) in Measured)
        {
            Console.WriteLine(name);
            var degrees = animations.Body.Skeleton.ReadDegrees(text.Split(' '));
            var poses = Array.ConvertAll(shares, share => new Pose(animations.Body.Skeleton, (movement, _) => degrees.GetValueOrDefault(movement) * share));
            foreach (var (muscle, length) in muscles.Where(muscle => muscle.Key.Contains("_R") && muscle.Value.HasLine).OrderBy(muscle => muscle.Key, StringComparer.Ordinal))
            {
                var (lengths, bellies) = (Array.ConvertAll(poses, length.In), Array.ConvertAll(poses, length.BellyIn));
                if (lengths.Max() - lengths.Min() < 1) continue;
                var warning = bellies.Min() < Shortest || bellies.Max() > Longest ? $" belly {bellies.Min():0.00} to {bellies.Max():0.00}!" : "";
                Console.WriteLine($"  {muscle}: {string.Join(' ', lengths.Select(one => $"{one:0}"))}{warning}");
            }
        }

        var faults = MuscleRoles.FindFaults(animations, rigged, new PelvicFiles(animations.Body, rigged, built).Parts);
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0 ? 0 : 1;
    }
}
