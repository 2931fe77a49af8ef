/*
 * Rewrites medical words in a text into the plain name of the organ they concern, so that "acute
 * gastritis" becomes "acute stomach". Ailing runs three replacements from the inside out: aches
 * lose their ending, then words with a medical ending give up their root, and last a text that is
 * one unfinished word is tried. The last two look roots up in one table built from the list of
 * organs. The patterns know only lower-case letters, and a word whose root finds no organ stays as
 * typed.
 */
using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>Words made of an organ and what ails it, or what a surgeon does to it: "toothache", "urethritis", "gastroscopy". No name has them, so they would be taken for slips of others.</summary>
internal static partial class Ailments
{
    /// <summary>Each organ as people call it, then the roots that stand for it in such words.</summary>
    private const string Organs = """
        stomach: gastr gastroenter
        liver: hepat
        kidney: nephr pyelonephr glomerulonephr ren
        bladder: cyst
        gallbladder: cholecyst
        bile duct: cholang cholangi choledoch
        small intestine: enter duoden jejun ile
        colon: col colon diverticul
        rectum: proct rect
        appendix: append appendic
        pancreas: pancreat
        spleen: splen
        peritoneum: periton lapar
        oesophagus: oesophag esophag
        gums: gingiv periodont parodont
        mouth: stomat
        tongue: gloss
        teeth: odont dent pulp
        pharynx: pharyng
        larynx: laryng
        epiglottis: epiglott
        trachea: trache
        bronchi: bronch bronchiol
        lung: pneum pneumon
        pleura: pleur
        nose: rhin
        sinuses: sinus
        tonsils: tonsil tonsill
        adenoids: adenoid
        ear: ot
        eardrum: tympan myring
        mastoid process: mastoid
        labyrinth: labyrinth
        eye: ophthalm conjunctiv uve endophthalm
        cornea: kerat
        retina: retin
        iris: ir irid
        eyelid: blephar
        lacrimal sac: dacryocyst
        heart: card cardi myocard endocard cardiomy
        pericardium: pericard
        heart valves: valvul valv
        arteries: arter arteri
        aorta: aort
        veins: phleb thrombophleb
        blood vessels: vascul angi
        lymph nodes: lymphaden
        lymph vessels: lymphang lymphangi
        brain: encephal
        skull: crani
        meninges: mening
        spinal cord: myel
        nerves: neur polyneur radicul
        joints: arthr polyarthr osteoarthr synov burs
        bones: oste osteomyel periost
        vertebrae: spondyl
        vertebral arch: lamin
        intervertebral discs: disc disk
        sacroiliac joint: sacroili
        muscles: my myos polymyos fibromy
        tendons: tend tendin tendon tenosynov
        fascia: fasci
        cartilage: chondr
        costal cartilage: costochondr
        skin: derm dermat cellul
        hair follicle: follicul
        breast: mast mamm
        ovary: oophor ovar ovari
        uterine tube: salping
        uterus: hyster metr endometr
        cervix: cervic
        vagina: vagin
        vulva: vulv
        urethra: urethr
        ureter: ureter
        prostate: prostat
        testis: orch orchi orchid
        epididymis: epididym
        penis: balan balanoposth
        vas deferens: vas
        thyroid: thyroid
        parathyroid: parathyroid
        adrenal gland: adrenal adren
        parotid gland: parot parotid
        salivary glands: sialaden
        head: cephal
        back: dors
        lower back: lumb
        """;

    /// <summary>Of such long roots one letter may be wrong: "tonsilitis", "larangitis".</summary>
    private const int Long = 5;

    /// <summary>
    /// Turned round from the list: each root is a key, so "gastr" and "gastroenter" both lead to
    /// "stomach". A root may stand in the list only once, for ToDictionary throws on a second one,
    /// and then the class can't be used at all.
    /// </summary>
    private static readonly Dictionary<string, string> OrganOf =
        (from line in Organs.Split('\n') let names = line.Split(": ") from root in names[1].Split(' ') select (root, names[0])).ToDictionary(pair => pair.root, pair => pair.Item2);

    /// <summary>The same with each such word's organ in its place; other words stay.</summary>
    public static string Ailing(string text) =>
        Begun().Replace(Ailment().Replace(Ache().Replace(text, "$1"), word => OrganIn(word.Groups[1].Value) ?? word.Value), word => OrganOf.GetValueOrDefault(word.Groups[1].Value, word.Value));

    /// <summary>
    /// Null tells Ailing to leave the word alone.
    /// </summary>
    private static string? OrganIn(string root)
    {
        // This comes before the check of length, so that short roots count when they are exact:
        // "ot" of "otitis" gives the ear.
        if (OrganOf.TryGetValue(root, out var organ)) return organ;
        // A short root is too near to others to be guessed: "dia" of "diarrhoea" ends here, and
        // the word stays.
        if (root.Length < Long) return null;
        // Each long root is compared by letters and by sound, and the smaller number counts.
        // "Larang" is one letter away from "laryng". Of roots equally near, the first is taken.
        var (near, slips) = OrganOf.Keys.Where(known => known.Length >= Long).Select(known => (known, Math.Min(Spelling.Slips(root, known), Spelling.Slips(Spelling.SoundOf(root), Spelling.SoundOf(known))))).MinBy(pair => pair.Item2);
        return slips <= Spelling.Whole ? OrganOf[near] : null;
    }

    /// <summary>
    /// The ending may still be on its way: "toothac", "toothach" and "tooth-aches" all become
    /// "tooth".
    /// </summary>
    [GeneratedRegex(@"\b(back|tooth|ear|belly|tummy|neck|knee|heart|stomach|leg|arm|shoulder|hip|foot|jaw|face|muscle|bone|joint|eye|gut|throat)-?ac(?:h|hes?)?\b")]
    private static partial Regex Ache();

    /// <summary>"Arthri" is on its way to an arthritis, and no artery.</summary>
    [GeneratedRegex("^([a-z]{4,}?)it?i?$")]
    private static partial Regex Begun();

    /// <summary>
    /// The root is matched as short as possible, so "gastrectomy" gives "gastr" before "ectomy",
    /// not "gastrec" before "tomy". The "o" that joins the two goes with the ending, as in
    /// "gastroscopy"; roots in the list therefore stand without it.
    /// </summary>
    [GeneratedRegex(@"\b([a-z]{2,}?)(?:itis|algia|ectomy|o?(?:tomy|stomy|scopy|pathy|megaly|plasty|cele|ptosis|malacia|sclerosis|spasm|lithiasis|rrh(?:o?ea|agia))|osis|oma)\b")]
    private static partial Regex Ailment();
}
