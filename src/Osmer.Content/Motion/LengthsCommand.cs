using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Checks the roles of the movements: prints by how many per cent each muscle grows longer, with "!" where that speaks against its role,
/// and how many millimetres it has on the way, to be laid beside measured ones.</summary>
public static class LengthsCommand
{
    /// <summary>A change of fewer per cent says nothing.</summary>
    private const float Slight = 3;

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

    /// <summary>Gives back 1 when a muscle does the opposite of its role.</summary>
    public static int Run(string root)
    {
        string content = Path.Combine(root, "content"), cache = Path.Combine(root, "build", "cache");
        var animations = new Animations(content);
        var built = new BodyBuilder(Path.Combine(content, "body"), Detail.Named("small"), cache).Build();
        var muscles = new Rigger(animations.Body, built, cache).BindAll().Where(part => part.Built.Tissue == "muscle").ToDictionary(part => part.Built.Name, Own);
        var isSound = true;
        foreach (var movement in animations.Movements)
        {
            Console.WriteLine(movement.Name.English);
            var (from, to) = (movement.Clip.At(movement.Start), movement.Clip.At(movement.End));
            foreach (var (role, names) in Roles.Zip(movement.Roles))
                Console.WriteLine($"  {role}: {string.Join(", ", names.Where(muscles.ContainsKey).Select(name => $"{name} {Change(muscles[name], role)}"))}");

            string Change(Strand[] strands, string role)
            {
                // Nobody can tell the length of a wide sheet.
                if (strands.Length == 0) return "?";
                var change = strands.Average(strand => strand.Length(to)) / strands.Average(strand => strand.Length(from)) * 100 - 100;
                // A synergist may steady a bone, or cross a second joint that stretches it.
                var isWrong = (role == Roles[0] && change > Slight) || (role == Roles[^1] && change < -Slight);
                isSound &= !isWrong;
                return $"{change:+0;-0;0}{(isWrong ? "!" : "")}";
            }
        }

        foreach (var (name, text, shares) in Measured)
        {
            Console.WriteLine(name);
            var degrees = animations.Body.Skeleton.ReadDegrees(text.Split(' '));
            var poses = Array.ConvertAll(shares, share => new Pose(animations.Body.Skeleton, (movement, _) => degrees.GetValueOrDefault(movement) * share));
            foreach (var (muscle, strands) in muscles.Where(muscle => muscle.Key.Contains("_R") && muscle.Value.Length > 0).OrderBy(muscle => muscle.Key, StringComparer.Ordinal))
            {
                var lengths = Array.ConvertAll(poses, pose => strands.Average(strand => strand.LengthIn(pose)));
                var bellies = Array.ConvertAll(poses, pose => strands.Average(strand => strand.Belly(pose)));
                if (lengths.Max() - lengths.Min() < 1) continue;
                var warning = bellies.Min() < Shortest || bellies.Max() > Longest ? $" belly {bellies.Min():0.00} to {bellies.Max():0.00}!" : "";
                Console.WriteLine($"  {muscle}: {string.Join(' ', lengths.Select(length => $"{length:0}"))}{warning}");
            }
        }

        return isSound ? 0 : 1;

        // Behind its own line may stand that of the muscle whose tendon it ends in.
        static Strand[] Own(RiggedPart part) => part.Strands is [var own, ..] && own.Name == part.Built.Name ? [own] : part.Strands;
    }
}
