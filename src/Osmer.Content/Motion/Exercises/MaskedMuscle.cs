using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>A muscle that shines through the skin in some exercises.</summary>
/// <param name="Role">The number of its role there.</param>
/// <param name="IsOnlyRight">The left limb rests.</param>
/// <param name="Beside">The muscles that shine through whenever it does.</param>
public sealed record MaskedMuscle(Part Muscle, int Role, bool IsOnlyRight, Part[] Beside)
{
    public static string NameOf(string garment, (Part Muscle, int Role, bool IsOnlyRight) mask) => $"{garment}_mask_{mask.Muscle.Name}_{mask.Role}{(mask.IsOnlyRight ? "_R" : "")}";

    public string NameOn(string garment) => NameOf(garment, (Muscle, Role, IsOnlyRight));
}
