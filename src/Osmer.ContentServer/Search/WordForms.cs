using System.Globalization;
using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>Words that mean the same within a name: whoever types "femoral head" or "kidney vein" means the head of the femur and the renal vein.</summary>
internal static partial class WordForms
{
    /// <summary>Each line has the words for one thing, in the language of names and in that of everybody, and in Latin where names keep it.</summary>
    private const string Alike = """
        femur femoral femoris thighbone
        tibia tibial tibiae shinbone
        fibula fibular fibulae peroneal
        humerus humeral humeri
        radius radial radii
        ulna ulnar
        scapula scapular
        clavicle clavicular collarbone
        sternum sternal sterni breastbone
        mandible mandibular mandibulae jaw jawbone
        patella patellar kneecap
        calcaneus calcaneal calcanei heel
        ilium iliac
        ischium ischial ischiadica
        pubis pubic
        sacrum sacral
        skull cranial
        vertebra vertebrae vertebral spinal
        rib ribs costal
        wrist carpal
        finger digital
        thumb pollicis
        hallux hallucis
        elbow cubital
        armpit axilla axillary
        groin inguinal
        buttock gluteal
        neck cervical collum
        head caput
        body shaft corpus
        angle angulus
        notch incisura
        crest crista
        spine spina
        arch arcus
        apex tip
        crus leg cruris
        ventricle ventriculus
        gland glandula
        cartilage cartilago
        lymph lymphoidei
        main principal principalis
        arm brachial
        thigh femoral
        voice vocal
        chest thorax thoracic
        nose nasal
        tongue lingual
        throat pharynx pharyngeal
        tooth teeth dental
        ear auricular
        eye ocular ophthalmic
        brain cerebral cerebri
        heart cardiac cordis
        lung lungs pulmonary
        liver hepatic
        spleen splenic lienalis
        stomach gastric gastricus gastrica
        bowel intestine intestinal
        kidney renal
        bladder vesical
        womb uterus uterine uteri
        ovary ovarian
        testis testicle testicular
        adrenal suprarenal
        windpipe trachea tracheal
        gullet oesophagus oesophageal
        skin cutaneous
        foot pedal pedis
        artery arteries pulse
        tubercle tuberosity tuber tuberculum
        sulcus groove fissure
        opening orifice ostium
        canal meatus
        recess pouch
        node nodi
        system tract apparatus systema
        greater major majus
        lesser minor minus
        great large magna magnus
        small parva short
        broad latum
        round teres
        middle media medius
        third tertius
        fourth quartus
        proper propria
        long longus
        common communis
        deep profundus profunda
        superficial superficialis
        first prima primus
        """;

    /// <summary>The same in Chinese, which writes no blanks: what everybody says, then what stands in the names.</summary>
    private static readonly (string Said, string Written)[] Chinese =
    [
        .. """
            肌肉 肌;骨头 骨;胳臂 臂;膀臂 臂;脖子 颈;屁股 臀;胳膊 臂;手臂 臂;大腿 股;膝盖 膝;脚踝 踝;脚腕 踝;手腕 腕;手指 指;指头 指;脚趾 趾;肚子 腹;后背 背;肩膀 肩;胸口 胸;
            眼睛 眼;耳朵 耳;鼻子 鼻;舌头 舌;牙齿 牙;脑袋 头;心脏 心;肝脏 肝;肾脏 肾;脾脏 脾;胰腺 胰;下颚 下颌;脚 足;胯 髋;后面的 ;前面的 ;上面的 ;下面的 ;背面的 ;侧面的 ;里面的 ;周围的 ;部 ;上的 ;里的 ;下的 ;的 
            """.Split([';', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(pair => pair.TrimStart().Split(' ')).Where(pair => pair.Length > 1).Select(pair => (pair[0], pair[1])),
    ];

    /// <summary>Taenia and taeniae, bronchus and bronchi, labium and labia, either way.</summary>
    private static readonly (string One, string Other)[] LatinNumbers = [("a", "ae"), ("ae", "a"), ("us", "i"), ("i", "us"), ("um", "a"), ("a", "um")];

    /// <summary>There are twelve ribs, cranial nerves and thoracic vertebrae, and of nothing more.</summary>
    private static readonly string[] Ordinals = ["first", "second", "third", "fourth", "fifth", "sixth", "seventh", "eighth", "ninth", "tenth", "eleventh", "twelfth"];

    private static readonly ILookup<string, string> Others =
        (from line in Alike.Split('\n') let words = line.Split(' ') from word in words from other in words where other != word select (word, other)).ToLookup(pair => pair.word, pair => pair.other);

    /// <summary>All that mean the same as others.</summary>
    public static IReadOnlyList<string> All => [.. Others.Select(word => word.Key)];

    /// <summary>"Fifth metatarsal" for "5th metatarsal" and "metatarsal 5".</summary>
    public static string WithOrdinals(string text) => Ordinal().Replace(Numbered().Replace(text, "$2th $1"), number => Ordinals[int.Parse(number.Groups[1].Value, CultureInfo.InvariantCulture) - 1]);

    /// <summary>What was typed in the words of the names: 腹肌 for 肚子肌肉.</summary>
    public static string Learned(string text) => Chinese.Aggregate(text, (said, pair) => said.Replace(pair.Said, pair.Written, StringComparison.Ordinal));

    /// <summary>The words of a name in the singular, without those that only join them.</summary>
    public static IReadOnlyList<string> PlainWords(string text) => [.. WordsOf(text).Select(Single)];

    /// <summary>Those of them that say what is meant: of "what pumps the blood" the last two.</summary>
    public static IReadOnlyList<string> TellingWords(string text) => [.. PlainWords(text).Where(word => !IdleWords.Asks(word) && (!IdleWords.Contains(word) || IdleWords.IsTissue(word)))];

    /// <summary>The words of a name as they stand, without those that only join them.</summary>
    public static IReadOnlyList<string> WordsOf(string text)
    {
        string[] words = [.. Separator().Split(text.ToLowerInvariant()).Where(word => word.Length > 0)];
        // The last may be on its way to another.
        return [.. words.Where((word, place) => place == words.Length - 1 || !IdleWords.Joins(word))];
    }

    /// <summary>By which a name is the same in the plural: "shoulder blades".</summary>
    public static string Plain(string text) => string.Concat(PlainWords(text));

    public static string Single(string word) => word switch
    {
        "feet" => "foot",
        "teeth" => "tooth",
        _ when word.EndsWith("ies", StringComparison.Ordinal) => $"{word[..^3]}y",
        _ => Plural().Replace(word, ""),
    };

    /// <summary>The word first, then its singular and plural, then what means the same.</summary>
    public static IEnumerable<string> Of(string word)
    {
        var single = Single(word);
        // "Coronaria" is no noun.
        var latin = from ending in LatinNumbers where word.Length > ending.One.Length + 3 && !word.EndsWith("aria", StringComparison.Ordinal) && word.EndsWith(ending.One, StringComparison.Ordinal) select word[..^ending.One.Length] + ending.Other;
        return new[] { word, single, $"{single}s" }.Concat(latin).Concat(Others[word]).Concat(Others[single]).Distinct();
    }

    /// <summary>"Trapezius" and "pelvis" are none, and "headaches" are no "headach".</summary>
    [GeneratedRegex("(?<=s|x|(?<!a)ch|sh)es$|(?<=..[^uis])s$")]
    private static partial Regex Plural();

    [GeneratedRegex(@"\b([1-9]|1[0-2])(?:st|nd|rd|th)\b")]
    private static partial Regex Ordinal();

    [GeneratedRegex(@"\b(cranial nerve|rib|metatarsal|metacarpal|molar|toe|finger|ventricle)(?: no\.?| number)? ([1-9]|1[0-2])\b")]
    private static partial Regex Numbered();

    [GeneratedRegex(@"[^\p{L}\p{N}']+|'s?")]
    private static partial Regex Separator();
}
