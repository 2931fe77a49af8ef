using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>Words that people type beside a name, and that don't tell which structure they mean.</summary>
internal static partial class IdleWords
{
    /// <summary>With which people begin a question, or a complaint.</summary>
    private static readonly HashSet<string> Questions =
    [
        "the", "my", "your", "ur", "our", "his", "her", "i", "im", "you", "u", "we", "me", "it", "this", "that", "these", "those", "there", "is", "are", "was", "were", "do", "does", "did", "have", "has", "can", "could",
        "what", "whats", "wats", "wat", "where", "wheres", "wher", "which", "who", "why", "how", "when", "many", "much", "called", "name", "find", "show", "see", "please", "pls", "thing", "things", "for", "of", "in", "on",
        "hurt", "hurts", "broke", "broken", "injured", "tore", "let", "lets", "s",
    ];

    private static readonly HashSet<string> Joining = ["a", "the", "of", "in", "my", "your", "ur", "our"];

    /// <summary>What ails the whole body, or any part of it.</summary>
    private static readonly HashSet<string> Everywhere =
        ["fever", "coughing", "cold", "common cold", "flu", "influenza", "allergy", "allergies", "obesity", "obese", "worms", "tremor", "tired", "fatigue", "stress", "illness", "disease", "disorder", "problem", "problems", "trouble", "difficulty"];

    private static readonly HashSet<string> Fillers =
    [
        "a", "the", "of", "in", "my", "your", "you", "on", "at", "to", "for", "from", "with", "and", "that", "is", "are", "do", "does", "behind",
        "left", "right", "sinister", "sinistra", "sinistrum", "dexter", "dextra", "dextrum", "area", "region",
        "pain", "painful", "ache", "aches", "aching", "hurt", "hurts", "hurting", "sore", "broke", "injured", "injury", "tear", "torn", "strain", "sprain", "fracture", "fractured", "broken", "syndrome",
        "infection", "inflammation", "swelling", "surgery", "replacement", "cancer", "chart", "map", "diagram", "picture", "pictures", "pic", "pics", "photo", "photos", "image", "images", .. Everywhere,
    ];

    /// <summary>People say "deltoid muscle", which the names leave out, but also "neck muscles", which they don't.</summary>
    private static readonly HashSet<string> Tissues = ["muscle", "muscles", "bone", "bones"];

    /// <summary>The same in a language that writes no blanks.</summary>
    private static readonly string[] JoinedFillers = ["穴位", "穴", "左侧", "右侧", "左", "右"];

    private static readonly HashSet<string> Kinds =
    [
        "muscle", "muscles", "nerve", "nerves", "artery", "arteries", "vein", "veins", "bone", "bones", "joint", "joints", "ligament", "ligaments", "tendon", "tendons", "disc", "discs", "gland", "glands", "organ", "organs", "behind", "bottom", "point", "points",
        "肌肉", "神经", "动脉", "静脉", "血管", "骨头", "骨骼", "关节", "韧带", "肌腱", "淋巴", "腺体", "器官",
    ];

    public static bool Asks(string word) => Questions.Contains(word);

    public static bool MayAskForMuscle(string text) => MuscleOrQuestion().IsMatch(text);

    /// <summary>Whether a sentence asks for a muscle by what it does.</summary>
    public static bool AsksForMuscle(string text) => MuscleAsked().IsMatch(text);

    /// <summary>Whether a verb follows, rather than a place: "what muscle do you ch", but not "what muscles do you have".</summary>
    public static bool AsksForDeed(string text) => DeedToCome().IsMatch(text);

    /// <summary>Whether what the muscle does is still to come, or has hardly begun: "muscle that", "which muscle be".</summary>
    public static bool BeginsToAskForMuscle(string text) => MuscleToCome().IsMatch(text);

    /// <summary>Whether it is an illness without a place. Who has a fever means no part of "hay fever".</summary>
    public static bool IsEverywhere(string text) => Everywhere.Contains(text);

    /// <summary>What is asked for, without the words in front of it that only ask: "where is the heart".</summary>
    public static string Asked(string text)
    {
        text = AskedInChinese().Replace(text, "");
        var words = Letters().Matches(text);
        var first = words.FirstOrDefault(word => !Asks(word.Value));
        return words.Count < 2 || words[0] == first ? text : first is null ? "" : text[first.Index..];
    }

    /// <summary>Whether names and sentences have it without meaning anything by it.</summary>
    public static bool Joins(string word) => Joining.Contains(word);

    public static bool Contains(string word) => Fillers.Contains(word) || Tissues.Contains(word);

    public static bool IsTissue(string word) => Tissues.Contains(word);

    /// <summary>The one of which a part is meant, if any was typed: "bone" or "muscle".</summary>
    public static string? TissueIn(string text) => WordForms.PlainWords(text).FirstOrDefault(Tissues.Contains);

    /// <summary>Whether it is what all structures of one kind are called.</summary>
    public static bool IsKind(string letters) => Kinds.Contains(letters);

    /// <summary>What ails somebody without how it does: 右冠状动脉 for 右冠状动脉疼.</summary>
    public static string Ailing(string text) => Complaint().Replace(text, "");

    /// <summary>What people call acupuncture, as the names of its views say it: "points on the leg" for "leg acupuncture", 头部腧穴 for 头部穴位.</summary>
    public static string WithPoints(string text) => Acupuncture().Replace(AroundPoints().Replace(PointsInChinese().Replace(text, "腧穴"), ""), "points");

    /// <summary>What somebody wants points for: of "points for insomnia" the last word.</summary>
    public static string WithoutPoints(string text) => text.Replace("points", "").Replace("腧穴", "").Trim();

    /// <summary>"Kidney 1 point" is no more than "kidney 1".</summary>
    public static string WithoutPointOfCode(string text) => PointOfCode().Replace(text, "");

    /// <summary>A Chinese text with blanks in their place.</summary>
    public static string LeftOut(string text) => JoinedFillers.Aggregate(Ailing(text), (left, filler) => left.Replace(filler, " "));

    [GeneratedRegex("^(?:请问|使|让|我的|人的|人体的?|中医|哪里是|哪个是|什么是|哪块是)|(?:在|是|叫|长在)?(?:哪里|哪儿|哪|什么地方|什么位置|哪个位置|哪个部位|哪边|的位置|什么|哪[个块根条])[?？]?$|的?(?:示意|解剖|位置)?图[片解]?$")]
    private static partial Regex AskedInChinese();

    [GeneratedRegex(@"\b(?:muscles?|what|which|who)\b|肌|什么|哪")]
    private static partial Regex MuscleOrQuestion();

    [GeneratedRegex(@"\bmuscles? (?:that|which|who|for|to|used?|you)\b|\b(?:which|what) muscles?\b")]
    private static partial Regex MuscleAsked();

    [GeneratedRegex(@"^(?:(?:which|what|the) )*muscles? (?:tha?t?|wh?i?c?h?|to|for|yo?u?|atta?c?|(?:(?:that|which|to|for|you|used?) )+[a-z]{0,3})$|^(?:which|what) muscles? [a-z]{1,3}$")]
    private static partial Regex MuscleToCome();

    [GeneratedRegex(@"\bdo (?:you|u|i|we|people) (?!h)")]
    private static partial Regex DeedToCome();

    /// <summary>The IT band is no question.</summary>
    [GeneratedRegex(@"it band|\w+")]
    private static partial Regex Letters();

    [GeneratedRegex(@"\b(?:(?:ac+up[a-z]*|needling|moxibustion|cupping|moxa)(?: (?:points?|needles?))?|pressure points?)\b")]
    private static partial Regex Acupuncture();

    [GeneratedRegex("(?:按摩|针灸)?穴[位道]|针灸|针刺|艾灸|拔罐|扎针|按摩|刮痧|经穴")]
    private static partial Regex PointsInChinese();

    [GeneratedRegex(@"(?<=\d) (?:acu)?points?$")]
    private static partial Regex PointOfCode();

    /// <summary>What stands between the region, or what hurts there, and the points.</summary>
    [GeneratedRegex("(?:上|里|周围|附近)?(?:疼|痛|酸)*(?:有|扎|按|揉|灸|用)*(?:哪[个些]|什么)?的?(?=腧穴)")]
    private static partial Regex AroundPoints();

    /// <summary>What ails a structure stands behind it.</summary>
    [GeneratedRegex("(?:综合征|疼痛|酸痛|疼|痛|骨折|断裂|撕裂|损伤|拉伤|扭伤|劳损|脱位|脱臼|发炎|炎|增生|囊肿|肌瘤|肿瘤|癌|溃疡|出血|梗塞|积水|麻木|发?麻|发?酸|肿胀|[水浮]?肿|抽筋|不舒服|难受|感冒|发[烧热]|中暑|胀|溢血|血栓|虚|抖|痉挛|不适|硬化|息肉|肥大|肿大|坏死|病)+$")]
    private static partial Regex Complaint();
}
