/*
 * Holds the fixed table of needling warnings, each with its word, its sentence in two languages
 * and the tissues it concerns. Named finds an entry by its word, and Nerve builds the entries that
 * differ only in the nerve. Where no tissue is given, as for moxa or pregnancy, Of is an empty
 * array and not null, so it can be walked without a check. The order of All carries meaning, so a
 * new entry belongs where it should be told.
 */
namespace Osmer.Content.Acupuncture;

/// <summary>What a needle must mind, by the word that stands for it in points.csv.</summary>
/// <param name="Of">The tissues and parts that it warns of.</param>
public sealed record Caution(string Word, string Chinese, string English, params string[] Of)
{
    /// <summary>
    /// These name entries of All, not tissues, though some words serve as both: "carotid" is an
    /// entry of its own and also a part listed under the artery entry. The list for lung_organ is
    /// written out as the lung plus the eight parts of organ, so a part added to organ doesn't
    /// reach it by itself.
    /// </summary>
    public const string Lung = "lung", Organ = "organ", LungAndOrgan = "lung_organ", Artery = "artery";

    /// <summary>In the order in which they are told.</summary>
    public static readonly IReadOnlyList<Caution> All =
    [
        new("moxa", "可用艾灸。", "It is warmed with moxa instead."),
        new("fetus", "矫正胎位用艾灸，不针。", "For a child that lies wrongly it is warmed with moxa, not needled."),
        new("sternum", "再将针尖转向下，紧贴胸骨柄后面缓慢刺入 0.5～1 寸。", "Then turn the tip down and go slowly 0.5–1 cun, close behind the sternum."),
        new(Lung, "不可深刺，以免伤肺。", "Never deeper: the lung lies below.", "lung"),
        new(Organ, "不可深刺，以免伤及内脏。", "Never deeper: organs lie below.", "heart", "liver", "gall", "stomach", "bowel", "colon", "spleen", "kidney"),
        new(LungAndOrgan, "不可深刺，以免伤肺和内脏。", "Never deeper: lung and organs lie below.", "lung", "heart", "liver", "gall", "stomach", "bowel", "colon", "spleen", "kidney"),
        new("cord", "不可深刺，以免伤及脊髓。", "Never deeper: the spinal cord lies below.", "marrow"),
        new("brainstem", "不可深刺，以免伤及延髓。", "Never deeper: the brain stem lies below.", "marrow", "brain", "cerebellum"),
        // Those whose pulse a hand feels, or might.
        new(Artery, "避开动脉。", "Keep clear of the artery.",
            "superficial_temporal_artery", "facial_artery", "external_carotid", "brachial_artery", "radial_artery", "ulnar_artery",
            "popliteal_artery", "anterior_tibial_artery", "posterior_tibial_artery", "dorsalis_pedis_artery", "external_iliac_artery",
            "carotid", "internal_carotid", "subclavian", "axillary_artery", "femoral_artery"),
        new("carotid", "避开颈动脉和颈内静脉。", "Keep clear of the carotid artery and the internal jugular vein.", "carotid", "internal_carotid", "external_carotid", "jugular_vein"),
        new("subclavian", "避开锁骨下动脉和臂丛。", "Keep clear of the subclavian artery and the brachial plexus.",
            "subclavian", "subclavian_vein", "superior_trunk", "middle_trunk", "inferior_trunk", "lateral_cord", "posterior_cord", "medial_cord"),
        new("axillary", "避开腋动脉和臂丛。", "Keep clear of the axillary artery and the brachial plexus.",
            "axillary_artery", "axillary_vein", "brachial_artery", "lateral_cord", "posterior_cord", "medial_cord", "median_nerve", "ulnar_nerve", "radial_nerve"),
        new("femoral", "避开股动脉、股静脉和股神经。", "Keep clear of the femoral artery, vein and nerve.",
            "femoral_artery", "femoral_vein", "femoral_nerve", "external_iliac_artery", "external_iliac_vein"),
        new("iliac", "避开髂外动脉和髂外静脉。", "Keep clear of the external iliac artery and vein.",
            "external_iliac_artery", "external_iliac_vein", "femoral_artery", "femoral_vein"),
        Nerve("median", "正中神经", "median nerve", "median_nerve"),
        Nerve("ulnar", "尺神经", "ulnar nerve", "ulnar_nerve"),
        Nerve("radial", "桡神经", "radial nerve", "radial_nerve"),
        Nerve("sciatic", "坐骨神经", "sciatic nerve", "sciatic_nerve"),
        Nerve("tibial", "胫神经", "tibial nerve", "tibial_nerve"),
        Nerve("fibular", "腓总神经", "common fibular nerve", "fibular_nerve"),
        Nerve("facial", "面神经", "facial nerve", "facial_nerve"),
        new("eye", "推开眼球，沿眶缘缓慢进针，不提插捻转。", "Ease the eyeball aside, go slowly along the socket and keep the needle still.", "eye"),
        new("bladder", "针前排空膀胱。", "The bladder must be empty.", "bladder"),
        new("pregnancy", "孕妇不宜针。", "Not in pregnancy."),
        new("infant", "囟门未闭的小儿禁针。", "Not while the fontanelle is open."),
    ];

    /// <summary>
    /// Compares the whole word, case included, and takes the first match, so a second entry with
    /// the same word would never be found. An unknown word throws InvalidOperationException instead
    /// of giving null.
    /// </summary>
    public static Caution Named(string word) => All.First(caution => caution.Word == word);

    /// <summary>
    /// Sets the names into one sentence per language, so the English one comes without an article:
    /// "ulnar nerve" gives "The ulnar nerve lies here: …". The part is the only tissue in Of.
    /// </summary>
    private static Caution Nerve(string word, string chinese, string english, string part) =>
        new(word, $"此处有{chinese}：出现触电感即稍退针，不再提插。", $"The {english} lies here: after an electric feeling draw back a little, and don't lift and thrust.", part);
}
