using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Checks the roles of the movements: prints by how many per cent each muscle grows longer, with "!" where that speaks against its role.</summary>
public static class LengthsCommand
{
    /// <summary>A change of fewer per cent says nothing.</summary>
    private const float Slight = 3;

    private static readonly string[] Roles = ["prime movers", "synergists", "antagonists"];

    /// <summary>Gives back 1 when a muscle does the opposite of its role.</summary>
    public static int Run(string root)
    {
        string content = Path.Combine(root, "content"), cache = Path.Combine(root, "build", "cache");
        var animations = new Animations(content);
        var built = new BodyBuilder(Path.Combine(content, "body"), Detail.Named("small"), cache).Build();
        var muscles = new Rigger(animations.Body, built, cache).BindAll().Where(part => part.Built.Tissue == "muscle").ToDictionary(part => part.Built.Name, part => part.Strand);
        var isSound = true;
        foreach (var movement in animations.Movements)
        {
            Console.WriteLine(movement.Name.English);
            var (from, to) = (movement.Clip.At(movement.Start), movement.Clip.At(movement.End));
            foreach (var (role, names) in Roles.Zip(movement.Roles))
                Console.WriteLine($"  {role}: {string.Join(", ", names.Where(muscles.ContainsKey).Select(name => $"{name} {Change(muscles[name], role)}"))}");

            string Change(Strand? strand, string role)
            {
                // Nobody can tell the length of a wide sheet.
                if (strand is null) return "?";
                var change = strand.Length(to) / strand.Length(from) * 100 - 100;
                // A synergist may steady a bone, or cross a second joint that stretches it.
                var isWrong = (role == Roles[0] && change > Slight) || (role == Roles[^1] && change < -Slight);
                isSound &= !isWrong;
                return $"{change:+0;-0;0}{(isWrong ? "!" : "")}";
            }
        }

        return isSound ? 0 : 1;
    }
}
