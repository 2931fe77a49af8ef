/*
 * Translates a region name and a side into the name of a figure piece, through one fixed table.
 */
namespace Osmer.Content.Body;

/// <summary>The regions of the body by the names that the orientation figure's pieces have.</summary>
public static class BodyRegion
{
    /// <summary>
    /// Spelling and case are irregular, L_knee but R_Knee, so neither side can be derived from the
    /// other.
    /// </summary>
    private static readonly Dictionary<string, (string Left, string Right)> Names = new()
    {
        ["head"] = ("head", "head"),
        ["neck"] = ("neck", "neck"),
        ["chest"] = ("chest", "chest"),
        ["abdomen"] = ("Abdomen", "Abdomen"),
        ["back"] = ("Back", "Back"),
        ["pelvis"] = ("Basin", "Basin"),
        ["shoulder"] = ("L_shoulder", "R_shoulder"),
        ["upper_arm"] = ("L_upperarm", "R_upperarm"),
        ["forearm"] = ("L_underarm001", "R_underarm001"),
        ["hand"] = ("L_hand", "R_hand"),
        ["thigh"] = ("L_thigh", "R_thigh"),
        ["knee"] = ("L_knee", "R_Knee"),
        ["lower_leg"] = ("L_lowarleg", "R_lowarleg"),
        ["foot"] = ("L_foot", "R_foot"),
    };

    /// <summary>
    /// An unknown region gives null. Case counts: "Head" finds nothing, "head" does.
    /// </summary>
    public static string? Of(string region, bool right) => Names.TryGetValue(region, out var pair) ? right ? pair.Right : pair.Left : null;
}
