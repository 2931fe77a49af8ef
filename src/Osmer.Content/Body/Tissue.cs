/*
 * Turns tissue names into colours for painting meshes, with each channel as a share of full
 * brightness. Colour looks a name up in one fixed table, and a name that isn't there is an error,
 * not a default colour. Every entry passes through Rgb, so the table can be written in the usual 0
 * to 255 while its readers get vectors from 0 to 1. Tendon stands beside the table for code that
 * needs no lookup, such as Sweep.Tendons.
 */
using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>The colours of what the body is made of.</summary>
public static class Tissue
{
    /// <summary>What boxes and frame lines are made of; each has its own colour.</summary>
    public const string Aid = "aid";

    /// <summary>
    /// Sweep.Tendons gives this to each vertex of its cords. It is a little darker than the
    /// "tendon" entry of the table and independent of it, so a change to one leaves the other as it
    /// was.
    /// </summary>
    public static readonly Vector3 Tendon = Rgb(218, 204, 180);

    /// <summary>
    /// Names match exactly, upper and lower case included. A name entered twice raises no error:
    /// the later line replaces the earlier one. Aid has no entry, because such things bring their
    /// own colour, so it must not be passed to Colour.
    /// </summary>
    private static readonly Dictionary<string, Vector3> Colours = new()
    {
        ["bone"] = Rgb(229, 216, 188),
        ["tooth"] = Rgb(243, 240, 228),
        ["tooth_root"] = Rgb(226, 207, 164),
        ["enamel"] = Rgb(250, 250, 246),
        ["dentine"] = Rgb(236, 208, 140),
        ["cementum"] = Rgb(204, 176, 132),
        ["pulp"] = Rgb(204, 72, 76),
        ["spongy"] = Rgb(222, 186, 146),
        ["red_marrow"] = Rgb(176, 96, 78),
        ["shade"] = Rgb(52, 40, 33),
        ["cartilage"] = Rgb(200, 210, 208),
        ["disc"] = Rgb(176, 194, 200),
        ["muscle"] = Rgb(160, 70, 58),
        ["tendon"] = Rgb(222, 212, 190),
        ["ligament"] = Rgb(222, 214, 196),
        ["skin"] = Rgb(224, 176, 148),
        ["blush"] = Rgb(226, 164, 140),
        ["fair"] = Rgb(255, 212, 186),
        ["artery"] = Rgb(190, 42, 38),
        ["vein"] = Rgb(62, 84, 150),
        ["nerve"] = Rgb(226, 200, 92),
        ["heart"] = Rgb(164, 58, 50),
        ["fat"] = Rgb(232, 202, 120),
        ["breast"] = Rgb(230, 192, 156),
        ["liver"] = Rgb(122, 50, 38),
        ["lung"] = Rgb(214, 150, 146),
        ["connective"] = Rgb(236, 196, 184),
        ["eye"] = Rgb(240, 238, 232),
        ["iris"] = Rgb(96, 70, 44),
        ["pupil"] = Rgb(18, 16, 16),
        ["cornea"] = Rgb(150, 120, 92),
        ["lip"] = Rgb(196, 118, 106),
        ["rosy"] = Rgb(206, 113, 106),
        ["areola"] = Rgb(213, 153, 131),
        ["fascia"] = Rgb(194, 128, 106),
        ["mouth"] = Rgb(198, 132, 116),
        ["brow"] = Rgb(92, 68, 54),
        ["nail"] = Rgb(236, 184, 170),
        ["nail_edge"] = Rgb(246, 226, 212),
        ["fold"] = Rgb(212, 158, 131),
        ["nail_fold"] = Rgb(206, 148, 122),
        ["hair"] = Rgb(60, 44, 36),
        ["brain"] = Rgb(222, 178, 168),
        ["cerebellum"] = Rgb(206, 150, 140),
        ["grey_matter"] = Rgb(176, 158, 148),
        ["white_matter"] = Rgb(238, 226, 204),
        ["marrow"] = Rgb(236, 214, 176),
        ["gland"] = Rgb(206, 130, 96),
        ["adrenal"] = Rgb(206, 160, 100),
        ["prostate"] = Rgb(186, 118, 88),
        ["stomach"] = Rgb(214, 142, 124),
        ["bowel"] = Rgb(222, 152, 132),
        ["colon"] = Rgb(200, 136, 108),
        ["gall"] = Rgb(104, 122, 82),
        ["spleen"] = Rgb(124, 48, 58),
        ["kidney"] = Rgb(146, 62, 48),
        ["bladder"] = Rgb(222, 170, 132),
        ["lymph"] = Rgb(136, 166, 90),
        ["airway"] = Rgb(206, 206, 190),
        ["womb"] = Rgb(204, 124, 118),
        ["mucosa"] = Rgb(190, 84, 88),
        ["raphe"] = Rgb(122, 66, 58),
        ["scrotum"] = Rgb(172, 118, 98),
        ["gonad"] = Rgb(226, 204, 192),
        ["testis"] = Rgb(208, 168, 154),
        ["erectile"] = Rgb(166, 92, 104),
        ["membrane"] = Rgb(206, 200, 214),
        ["fluid"] = Rgb(126, 180, 214),
        ["nucleus"] = Rgb(176, 132, 138),
        ["retina"] = Rgb(226, 138, 92),
        ["lens"] = Rgb(214, 228, 232),
        ["cloth"] = Rgb(216, 216, 218),
        ["seam"] = Rgb(182, 181, 181),
        ["jersey"] = Rgb(150, 58, 54),
        ["shorts"] = Rgb(54, 62, 82),
        ["vest"] = Rgb(150, 66, 104),
        ["rubber"] = Rgb(62, 62, 72),
        ["sole"] = Rgb(232, 232, 228),
        ["chestnut"] = Rgb(88, 54, 38),
        ["tress"] = Rgb(92, 58, 40),
        ["mat"] = Rgb(122, 132, 160),
        ["wood"] = Rgb(186, 146, 102),
        ["marker"] = Rgb(70, 130, 230),
        ["region"] = Rgb(168, 186, 204),
    };

    /// <summary>
    /// An unknown name stops with a FormatException that lists all known ones, so that a misspelt
    /// tissue shows at once. A null name fails earlier, in the lookup itself, with an
    /// ArgumentNullException.
    /// </summary>
    public static Vector3 Colour(string tissue) =>
        Colours.TryGetValue(tissue, out var colour) ? colour : throw new FormatException($"unknown tissue '{tissue}'; known are {string.Join(", ", Colours.Keys)}");

    /// <summary>
    /// The vector holds floats before it is divided, so nothing is lost to whole numbers: 218, 204,
    /// 180 becomes about 0.855, 0.8, 0.706. Nothing is clamped, so arguments must stay within 0 to
    /// 255.
    /// </summary>
    private static Vector3 Rgb(int r, int g, int b) => new Vector3(r, g, b) / 255;
}
