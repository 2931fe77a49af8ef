using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>A movement that muscles make, as the content tells it and as people ask for it in either language: "what opens the jaw", 张口的肌肉, "jaw opener".</summary>
/// <param name="Part">What moves.</param>
/// <param name="Ways">How, such as "turn" and "out"; none for any movement.</param>
/// <param name="IsAsked">Whether a muscle is asked for. If none does that, another would be wrong.</param>
internal sealed partial record MuscleAction(string Part, IReadOnlySet<string> Ways, bool IsAsked)
{
    /// <summary>With which the content begins what a muscle does, and what others do more than it.</summary>
    private const string Told = "muscle that ", ToldOfHelper = "muscle that also ";

    /// <summary>Each line has a part that muscles move, and how it is called. Of two that stand at one place, the longer is meant.</summary>
    private const string Parts = """
        jaw: (?:lower )?jaws?|mandible|chin|mouth|teeth|下颌骨?|下颚|下巴|嘴巴?|口|牙齿?|牙关
        lips: lips?|嘴唇|唇
        upper lip: upper lip|上嘴?唇
        lower lip: lower lip|下嘴?唇
        corner: corners? of (?:the |your |ur |my )?(?:mouth|lips)|mouth corners?|嘴角|口角
        cheek: cheeks?|脸颊|腮帮子?
        nose: nose|鼻子
        nostrils: nostrils?|鼻孔|鼻翼
        eyebrows: (?:eye)?brows?|眉毛|眉头|眉
        forehead: forehead|额头|前额
        eyelid: (?:upper |lower )?(?:eye)?lids?|[上下]?眼[皮睑]
        eye: eye(?:ball)?s?|look(?:s|ing)?|眼[睛球]?
        ear: ears?|耳朵?
        tongue: tongue|舌头?
        head: head|neck|cervical spine|头部?|颈[部椎]?|脖子|脑袋
        shoulder blade: shoulder ?blades?|scapula[er]?|肩胛骨?
        shoulder: shoulders?|肩膀|肩部|肩关节|肩
        arm: (?:upper )?arms?|humerus|上臂|大臂|手臂|胳膊|上肢|臂
        elbow: elbows?|胳膊肘|肘关节|肘部?
        forearm: forearms?|lower arms?|前臂|小臂
        wrist: wrists?|手腕|腕关节|腕部?
        hand: hands?|palms?|手[掌心]?|掌心
        fingers: (?:middle |ring )?fingers?|fists?|手?指头|手指|中指|环指|无名指|指|拳头?
        index finger: (?:index|pointer) finger|食指|示指
        little finger: little finger|pink(?:ie|y)|小拇?指
        thumb: thumbs?|大?拇指
        trunk: trunk|torso|you(?= (?:back|forward|side))|(?:upper )?body|spine|(?:the|your|ur|my|lower|upper) back|backbone|waist|躯干|身体|上身|脊[柱椎]|腰[部椎]?|背部?|lumbar
        ribs: ribs?|rib ?cage|chest|肋骨?|胸廓
        belly: belly|abdomen|stomach|tummy|肚子|腹部?
        breath: breath(?:es?|ing)?|气
        pelvis: pelvis|骨盆
        hip: hips?|髋关节|髋部?|胯
        thigh: thighs?|upper legs?|大腿
        leg: legs?|lower limbs?|下肢|双?腿
        lower leg: lower legs?|shins?|小腿
        knee: knees?|膝关节|膝盖?
        foot: foot|feet|soles?|ankles?|足部?|脚[踝腕掌板背]|双?脚|踝关节|踝部?
        heel: heels?|脚后?跟|足跟
        toes: toes?|脚趾头?|足趾|趾头?
        great toe: (?:big|great) toes?|hallux|大脚?趾|踇趾?
        little toe: (?:little|small|pink(?:ie|y)) toes?|小脚?趾
        """;

    /// <summary>The same for movements, of which a line can tell several; English verbs stand first.</summary>
    private const string Movements = """
        : move pull push draw bring take stick suck hold wiggle; 活动|动(?!脉)
        up: raise lift elevate hoist shrug; elevation|up(?:wards?)?|抬[起高]?来?|举[起高]?来?|上[抬举提扬]|提起?|耸起?|扬起?|翘起?|[向往朝]上
        down: lower depress drop; down(?:wards?)?|放下|下[降拉压沉垂]|降低?|低下|低(?=头)|[向往朝]下
        open: open flare; 张开|(?<![紧扩])张|打开|睁开?|开(?=[口嘴])
        close: close shut clench blink wink; mak(?:es?|ing)(?= a fist)|闭[上合紧]?|合[上拢]|合(?=[眼嘴口])|咬[合紧]|咬(?=牙)|握[紧住]?|眨
        bend: bend flex curl; flexion|弯曲?|掌?屈曲?
        straighten: straighten extend stretch; extens(?:ion|ors?)|伸[直展开]?|绷直|挺直?|后?仰起?
        turn: turn rotate twist roll; rotation|转(?!子)动?|旋转?|扭[转动]|翻转?
        apart: abduct spread splay separate; abduction|apart|away|外展|展开?|分开|叉开|岔开|劈开
        together: adduct squeeze; adduction|together|内收|并拢|夹紧?|收拢
        forward: protract protrude; protrusion|forwards?|[向往朝]前|前伸
        back: retract; retraction|back(?:wards?)?|[向往朝]后|后缩
        in: ; inwards?|internally|medially|(?<=(?:pull|suck|draw|breathe|breathing)s? )in|in(?=\W*$)|[向往朝]内|收(?=[腹肚])|吸(?=气)
        out: ; outwards?|externally|out|[向往朝]外|呼(?=气)
        sideways: ; side(?:ways|wards)|aside|laterally|(?:to|from) (?:the |one )?side|[向往朝]一?侧面?|歪
        turn in: ; (?:internal|medial)(?:ly)? rotat(?:es?|ors?|ion|ing)|rotat(?:es?|ors?|ion|ing) (?:internal|medial)ly|内旋|旋内
        turn out: ; (?:external|lateral)(?:ly)? rotat(?:es?|ors?|ion|ing)|rotat(?:es?|ors?|ion|ing) (?:external|lateral)ly|外旋|旋外
        bend forward: nod; 前屈|点(?=头)
        bend sideways: ; lateral flexion|side[- ]?bend(?:s|ing)?|侧[屈弯]
        bend up: dorsiflex; dorsi-?flexion|背[屈伸]|勾(?=脚)
        bend down: plantarflex; plantar[ -]?flex(?:es|ors?|ion|ing)?|跖屈|踮起?|绷(?=脚)
        straighten back: ; 后伸
        supinate: supinate; supination|旋后
        pronate: pronate; pronation|旋前
        invert: invert; inversion|内翻
        evert: evert; eversion|外翻
        oppose: oppose; opposition|to (?:the |your )?(?:little finger|pinky|other fingers)|对[掌指]
        point: point;
        tilt: tilt; 倾斜
        tighten: tighten tense; [收绷]紧
        wrinkle: wrinkle crinkle furrow scrunch frown; 皱起?
        purse: purse pucker; [撅噘嘟]起?
        """;

    private static readonly IReadOnlyList<(string Meaning, Regex Said)> KnownParts = [.. Lines(Parts).Select(line => (line.Meaning, Whole(line.Said)))];

    private static readonly IReadOnlyList<(string Meaning, Regex Said)> KnownMovements =
    [
        .. from line in Lines(Movements)
           let forms = VerbsIn(line.Said).Select(verb => $"{verb.TrimEnd('e')}(?:es?|s|[eo]rs?|[a-z]?ing)?")
           select (line.Meaning, Whole(string.Join('|', forms.Append(line.Said.Split("; ")[^1].TrimEnd(';'))))),
    ];

    /// <summary>What is stretched when it bends back or up. The knee isn't.</summary>
    private static readonly HashSet<string> BentBack = ["head", "trunk", "wrist", "hand", "fingers", "index finger", "little finger", "thumb", "toes", "great toe"];

    /// <summary>Verbs that have their part in them.</summary>
    private static readonly Dictionary<string, string> OwnParts = new() { ["nod"] = "head", ["blink"] = "eye", ["wink"] = "eye", ["眨"] = "eye", ["shrug"] = "shoulder", ["frown"] = "eyebrows", ["pucker"] = "lips" };

    /// <summary>The verbs that it knows.</summary>
    public static IEnumerable<string> Verbs => Lines(Movements).SelectMany(line => VerbsIn(line.Said)).SelectMany(verb => new[] { verb, $"{verb}s" });

    /// <summary>Whether others do more of it than the muscle of which it is told.</summary>
    public bool IsHelp { get; private init; }

    /// <summary>Whether the part is still being typed: "what raises the ey".</summary>
    private bool IsBegun { get; init; }

    /// <summary>What the content tells of a muscle; nothing for any other name.</summary>
    public static MuscleAction? ToldIn(string name) =>
        name.StartsWith(Told, StringComparison.Ordinal) && In(name) is { } action ? action with { IsHelp = name.StartsWith(ToldOfHelper, StringComparison.Ordinal) } : null;

    /// <summary>What somebody wants to be done; nothing unless he says little else, or asks for a muscle.</summary>
    public static MuscleAction? In(string text)
    {
        if (NoMuscle().IsMatch(text)) return null;
        var isAsked = AsksForMuscle().IsMatch(text);
        if (isAsked) text = WithWholeVerb(text);
        var movements = Longest(KnownMovements, text);
        // "The back" is a part, and "back" a way.
        var parts = Longest(KnownParts, text).Where(part => !movements.Exists(movement => Overlap(movement.Said, part.Said) && movement.Said.Length >= part.Said.Length)).ToList();
        movements.RemoveAll(movement => parts.Exists(part => Overlap(movement.Said, part.Said)));
        if (movements.Count == 0) return null;
        var rest = RestOf(text, movements.Concat(parts).Select(word => word.Said).Concat(AsksForMuscle().Matches(text)));
        var ways = movements.SelectMany(movement => movement.Meaning.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToHashSet();
        if (parts.Count == 0) return isAsked ? WithoutPart(movements[0].Said.Value, ways, Article().Replace(rest, "")) : null;
        if (!isAsked && rest.Length > 0) return null;
        var moved = Nearest(parts, movements[0].Said);
        return new(moved, BentBack.Contains(moved) && ways.Contains("bend") && ways.Overlaps(["back", "up"]) ? new HashSet<string> { "straighten" } : ways, isAsked);
    }

    /// <summary>Whether it is just this movement, or says more or less of it: who turns the arm turns it in or out, but who turns it in doesn't turn it out.</summary>
    public bool Fits(MuscleAction other, bool exactly) =>
        (Part == other.Part || (other.IsBegun && Part.StartsWith(other.Part, StringComparison.Ordinal)))
        && (exactly ? Ways.SetEquals(other.Ways) : Ways.IsSubsetOf(other.Ways) || other.Ways.IsSubsetOf(Ways));

    /// <summary>The last verb may still be on its way: "what straigh".</summary>
    private static string WithWholeVerb(string text) =>
        LastWord().Match(text) is { Success: true } last && Verbs.FirstOrDefault(verb => verb.StartsWith(last.Value, StringComparison.Ordinal)) is { } verb ? text[..last.Index] + verb : text;

    /// <param name="begun">What was typed of the part.</param>
    private static MuscleAction? WithoutPart(string verb, IReadOnlySet<string> ways, string begun) =>
        OwnParts.FirstOrDefault(own => verb.StartsWith(own.Key, StringComparison.Ordinal)).Value is { } part ? new(part, ways, IsAsked: true)
        : KnownParts.Any(known => known.Meaning.StartsWith(begun, StringComparison.Ordinal)) ? new(begun, ways, IsAsked: true) { IsBegun = true }
        : null;

    /// <summary>Of "the muscle of the arm that bends the elbow" the second, but that before it in "jaw opener".</summary>
    private static string Nearest(List<(string Meaning, Match Said)> parts, Match verb) =>
        parts.MinBy(part => part.Said.Index > verb.Index ? part.Said.Index - verb.Index - verb.Length : verb.Index - part.Said.Index - part.Said.Length + 0.5).Meaning;

    private static List<(string Meaning, Match Said)> Longest(IReadOnlyList<(string Meaning, Regex Said)> known, string text)
    {
        var found = known.SelectMany(word => word.Said.Matches(text).Select(said => (word.Meaning, Said: said))).OrderByDescending(word => word.Said.Length).ToList();
        return [.. found.Where((word, place) => !found.Take(place).Any(longer => Overlap(longer.Said, word.Said))).OrderBy(word => word.Said.Index)];
    }

    /// <summary>What is left of a text without the words that are understood, and those that only join them.</summary>
    private static string RestOf(string text, IEnumerable<Match> understood) =>
        Filler().Replace(understood.Aggregate(text, (left, word) => left.Remove(word.Index, word.Length).Insert(word.Index, new string(' ', word.Length))), "");

    private static bool Overlap(Match one, Match other) => one.Index < other.Index + other.Length && other.Index < one.Index + one.Length;

    private static IEnumerable<(string Meaning, string Said)> Lines(string words) =>
        from line in words.Split('\n')
        let end = line.IndexOf(':', StringComparison.Ordinal)
        select (line[..end], line[(end + 2)..]);

    private static string[] VerbsIn(string line) => line.Split(';')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static Regex Whole(string words) => new($"(?<![a-z])(?:{words})(?![a-z])", RegexOptions.CultureInvariant);

    [GeneratedRegex(@"\b(?:muscles?|what|which|who)\b|肌肉?|什么(?!地方|位置)|哪[个块些条]")]
    private static partial Regex AsksForMuscle();

    /// <summary>What else moves a part, holds it or hurts there.</summary>
    [GeneratedRegex(@"\b(?:nerves?|bones?|joints?|ligaments?|tendons?|arter(?:y|ies)|veins?|(?:pressure|trigger|acu(?:puncture)?) ?points?|pain|hurts?|sore|aches?|can'?t|cannot)\b|神经|骨头|关节(?!.*肌)|韧带|肌?腱|动脉|静脉|穴|疼|痛|酸|麻|[扭拉损]伤")]
    private static partial Regex NoMuscle();

    [GeneratedRegex("[a-z]{4,}$")]
    private static partial Regex LastWord();

    /// <summary>That of the part, on its way.</summary>
    [GeneratedRegex("^(?:th?|yo?u?)$")]
    private static partial Regex Article();

    [GeneratedRegex(@"\b(?:the|your|ur|my|of|to|a|an|at|that)\b|[\s的地得把将使让你我您人被能会用来去其部时]")]
    private static partial Regex Filler();
}
