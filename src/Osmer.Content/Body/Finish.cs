/*
 * Maps a tissue's name to the settings of its material: roughness, relief, and whether it is
 * fibrous or slender. A table is filled once, when the type is initialised, and lookups only read
 * it afterwards. A name without an entry gets a plain finish of middling roughness instead of an
 * error.
 */
using Osmer.Engine;

namespace Osmer.Content.Body;

/// <summary>How a tissue takes the light: a material of the model files.</summary>
/// <param name="Tissue">The tissue's name, and the material's.</param>
/// <param name="Roughness">From 0, wet and shining, to 1, chalk.</param>
/// <param name="Fibrous">Made of fibres, along which its texture coordinates run.</param>
/// <param name="Relief">Its fine unevenness.</param>
/// <param name="Slender">It consists of cords that are thin for their length.</param>
public sealed record Finish(string Tissue, double Roughness, bool Fibrous = false, Relief Relief = Relief.None, bool Slender = false)
{
    private const double Usual = 0.5;

    /// <summary>
    /// Keyed by tissue, so each name may stand here only once: ToDictionary throws on a duplicate,
    /// and the type could then not be initialised at all. Keys are compared exactly, so "Bone"
    /// would not find "bone".
    /// </summary>
    private static readonly Dictionary<string, Finish> Known = new Finish[]
    {
        new("muscle", 0.46, Fibrous: true), new("tendon", 0.42, Fibrous: true), new("ligament", 0.45, Fibrous: true), new("film", 0.85),
        new("tress", 0.56, Fibrous: true, Relief: Relief.Satin),
        new("tooth", 0.3), new("eye", 0.2),
        Uneven("cloth", 0.95, Relief.Knitted), new("jersey", 0.9), new("shorts", 0.9), new("vest", 0.8), new("rubber", 0.7), new("mat", 0.9), Uneven("chestnut", 0.6, Relief.Satin),
        Uneven("bone", 0.6, Relief.Porous), Uneven("skin", 0.56, Relief.Leathery), Uneven("scrotum", 0.58, Relief.Wrinkled), Uneven("lung", 0.42, Relief.Spongy),
        Uneven("cartilage", 0.36, Relief.Satin), Uneven("disc", 0.45, Relief.Satin), Uneven("airway", 0.38, Relief.Satin), Cords("nerve", 0.42, Relief.Satin),
        Uneven("liver", 0.3, Relief.Granular), Uneven("spleen", 0.33, Relief.Granular), Uneven("kidney", 0.3, Relief.Granular), Uneven("lip", 0.38, Relief.Granular),
        Uneven("gland", 0.42, Relief.Spongy), Uneven("adrenal", 0.42, Relief.Spongy), Uneven("fat", 0.36, Relief.Spongy), Cords("lymph", 0.42, Relief.Granular),
        Uneven("stomach", 0.33, Relief.Wrinkled), Uneven("bowel", 0.31, Relief.Wrinkled), Uneven("colon", 0.33, Relief.Wrinkled), Uneven("bladder", 0.36, Relief.Wrinkled),
        Uneven("heart", 0.33, Relief.Wrinkled), Uneven("gall", 0.28, Relief.Moist), Cords("artery", 0.36, Relief.Moist), Cords("vein", 0.36, Relief.Moist),
        Uneven("womb", 0.34, Relief.Moist), Uneven("mucosa", 0.3, Relief.Moist), Uneven("gonad", 0.32, Relief.Moist), Uneven("testis", 0.4, Relief.Moist), Uneven("prostate", 0.36, Relief.Satin), Uneven("erectile", 0.4, Relief.Satin),
        new("membrane", 0.3), new("fluid", 0.2), new("lens", 0.15), Uneven("nucleus", 0.38, Relief.Moist),
        Uneven("brain", 0.35, Relief.Moist), Uneven("cerebellum", 0.37, Relief.Moist), Uneven("marrow", 0.4, Relief.Moist),
    }.ToDictionary(finish => finish.Tissue);

    /// <summary>
    /// A listed tissue gives the same shared instance each time, any other a new record that equals
    /// earlier ones by value. Of("horn"), which has no entry, gives roughness 0.5 without fibres,
    /// relief or slenderness. A null name throws in the lookup.
    /// </summary>
    public static Finish Of(string tissue) => Known.GetValueOrDefault(tissue) ?? new Finish(tissue, Usual);

    /// <summary>
    /// Leaves the tissue neither fibrous nor slender; one with both fibres and a relief, such as
    /// tress, has to use the constructor.
    /// </summary>
    private static Finish Uneven(string tissue, double roughness, Relief relief) => new(tissue, roughness, Relief: relief);

    /// <summary>
    /// Differs from Uneven only in setting Slender, which in the table holds for nerve, lymph,
    /// artery and vein alone.
    /// </summary>
    private static Finish Cords(string tissue, double roughness, Relief relief) => new(tissue, roughness, Relief: relief, Slender: true);
}
