using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>A movement that muscles make, as the content tells it and as people ask for it in either language: "what opens the jaw", 张口的肌肉, "jaw opener".</summary>
/// <param name="Part">What moves.</param>
/// <param name="Ways">How, such as "turn" and "out"; none for any movement.</param>
/// <param name="IsAsked">Whether a muscle is asked for. If none does that, another would be wrong.</param>
internal sealed partial record MuscleAction(string Part, IReadOnlySet<string> Ways, bool IsAsked)
{
    /// <summary>With which the content begins what a muscle does. "Also" follows once for each that does more of it.</summary>
    private const string Told = "muscle that ";

    /// <summary>Each line has a part that muscles move, and how it is called. Of two that stand at one place, the longer is meant.</summary>
    private const string Parts = """
        jaw: (?:lower )?jaws?|mandible|chin|mouth|teeth|下?颌骨?|下颚|下巴|嘴巴?|口|牙齿?|牙关
        lips: lips?|嘴唇|唇
        upper lip: upper lip|上嘴?唇
        lower lip: lower lip|下嘴?唇
        corner: corners? of (?:the |your |ur |my )?(?:mouth|lips?)|mouth corners?|嘴角|口角
        cheek: cheeks?|脸颊|腮帮子?
        nose: nose|鼻子
        nostrils: nostrils?|鼻孔|鼻翼
        eyebrows: (?:eye)?brows?|眉毛|眉头|眉
        forehead: forehead|额头|前额
        eyelid: (?:upper |lower )?(?:eye)?lids?|[上下]?眼[皮睑]
        eye: eye(?:ball)?s?|look(?:s|ing)?|眼[睛球]?
        ear: ears?|耳朵?
        tongue: tongue|舌头?
        soft palate: (?:soft )?palate|软?腭
        eardrum: ear ?drum|tympanic membrane|鼓膜|耳膜
        hyoid: hyoid(?: bone)?|舌骨
        larynx: larynx|voice box|adam'?s apple|喉头?|喉结
        vocal cords: vocal (?:cords?|chords?|folds?)|glottis|声带|声门
        anus: anus|肛门?
        testis: test(?:is|es|icles?)|scrotum|睾丸|阴囊
        head: head|neck|cervical spine|头部?|颈[部椎]?|脖子|脑袋
        shoulder blade: shoulder ?blades?|scapula[er]?|肩胛骨?
        shoulder: shoulders?|肩膀|肩部|肩关节|肩
        arm: (?:upper )?arms?|humerus|上臂|大臂|手臂|胳膊|上肢|臂
        elbow: elbows?|胳膊肘|肘关节|肘部?
        forearm: forearms?|lower arms?|前臂|小臂
        wrist: wrists?|手腕|腕关节|腕部?
        hand: hands?|手
        palm: palms?|手[掌心]|掌心?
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
        arch: arch(?:es)?(?: of (?:the |your |my )?(?:foot|feet))?|足弓
        heel: heels?|脚后?跟|足跟
        toes: toes?|脚趾头?|足趾|趾头?
        great toe: (?:big|great) toes?|hallux|大脚?趾|踇趾?
        little toe: (?:little|small|pink(?:ie|y)) toes?|小脚?趾
        """;

    /// <summary>The same for movements, of which a line can tell several; English verbs stand first.</summary>
    private const string Movements = """
        : move pull push draw bring take stick suck hold wiggle; 活动|动(?!脉)
        up: raise lift elevate hoist shrug hunch; elevation|up(?:wards?)?|升[起高]?|竖起?|抬[起高]?来?|举[起高]?来?|上[抬举提扬]|提起?|耸起?|扬起?|翘起?|[向往朝]上
        down: lower depress drop; down(?:wards?)?|放下|下[降拉压沉垂]|降低?|低下|低(?=头)|[向往朝]下
        open: open flare; 张开|(?<![紧扩])张|打开|睁开?|开(?=[口嘴])
        close: close shut clench blink wink; mak(?:es?|ing)(?= a fist)|闭[上合紧]?|合[上拢]|合(?=[眼嘴口])|咬[合紧]|咬(?=牙)|握[紧住]?|眨
        bend: bend flex curl; flexion|弯曲?|掌?屈曲?|蜷[曲缩]?
        straighten: straighten extend stretch; extens(?:ion|ors?)|arch(?:es|ing)|伸[直展开]?|绷直|挺直?|后?仰起?
        turn: turn rotate twist roll; rotation|转(?!子)动?|旋转?|扭[转动]|翻转?
        apart: abduct spread splay separate; abduction|apart|away|外展|展开?|分开|叉开|岔开|劈开
        together: adduct squeeze; adduction|together|(?:to|towards?) (?:the |your |my )?(?:body|midline|middle|each other)|内收|[拉靠贴]近|[拉向往朝贴靠]+(?:着|近)?(?:身体|躯干|中线)|并拢|夹紧?|收拢
        forward: protract protrude; protrusion|forwards?|[向往朝]前|前伸
        back: retract; retraction|back(?:wards?)?|[向往朝]后|后缩
        in: inhale; inspirat(?:ion|ory)|inwards?|internally|medially|(?<=(?:pull|suck|draw|breathe|breathing)s? )in|in(?=\W*$)|[向往朝]内|收(?=[腹肚])|吸(?=气)
        out: exhale; expirat(?:ion|ory)|outwards?|externally|out|[向往朝]外|呼(?=气)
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
        cross: cross; across (?:the |your |my )?(?:body|chest|midline)|交叉|[跷翘架]二郎
        tuck: tuck; (?:to|towards?|against) (?:the |your |my )?chest|[到向贴]胸[前口]?
        hold: support stabilise stabilize steady; 稳定|稳住|支[撑持]|固定
        tighten: tighten tense; [收绷拉]紧|紧张
        wrinkle: wrinkle crinkle furrow scrunch frown; 皱起?
        purse: purse pucker; [撅噘嘟]起?
        """;

    /// <summary>What somebody does as a whole, for which nobody names a part: the muscle for jumping.</summary>
    private const string Activities = """
        breathes: breath(?:es?|ing)?|respiration|呼吸|喘气
        chews: chew(?:s|ing)?|masticat[a-z]+|bit(?:es?|ing)|grind(?:s|ing)?|eat(?:s|ing)?|咀嚼|嚼|咬|吃[东饭]?
        swallows: swallow(?:s|ing)?|gulp(?:s|ing)?|吞咽?|咽(?=[东口的时])
        speaks: speak(?:s|ing)?|talk(?:s|ing)?|sing(?:s|ing)?|说话|讲话|唱歌|发声
        smiles: smil(?:es?|ing)|laugh(?:s|ing)?|grin(?:s|ning)?|微?笑|咧嘴?
        cries: cr(?:y|ies|ying)|sad|哭|难过
        kisses: kiss(?:es|ing)?|pout(?:s|ing)?|亲嘴|亲吻|接吻
        blows: blow(?:s|ing)?(?: up)?|whistl(?:es?|ing)|suck(?:s|ing)?|puff(?:s|ing)?|trumpet|吹|鼓(?=[腮脸嘴])|吸吮
        coughs: cough(?:s|ing)?|sneez(?:es?|ing)|咳嗽|打?喷嚏
        walks: walk(?:s|ing)?|run(?:s|ning)?|jog(?:s|ging)?|sprint(?:s|ing)?|march(?:es|ing)?|走路?|步行|行走|跑步?
        jumps: jump(?:s|ing)?|hop(?:s|ping)?|leap(?:s|ing)?|squat(?:s|ting)?|stand(?:s|ing)? up|get(?:s|ting)? up|climb(?:s|ing)?(?: (?:the )?stairs)?|cycl(?:es?|ing)|跳(?!动)[跃高远绳]?|深?蹲|站起来?|起立|爬楼梯?|上楼梯?|骑车
        kicks: kick(?:s|ing)?|踢
        does push-ups: pushing$|(?:push|press)[- ]?ups?|bench press|punch(?:es|ing)?|throw(?:s|ing)?|俯卧撑|卧推|推|投[掷篮球]?|扔|出拳|打拳
        does pull-ups: pulling$|(?:pull|chin)[- ]?ups?|rowing|swim(?:s|ming)?|引体向上|游泳|划船|攀爬|攀岩
        sits: sit(?:s|ting)?|坐(?!骨)
        sits up: sit(?:s|ting)?[- ]?ups?|crunch(?:es)?|仰卧起坐|卷腹
        grips: grip(?:s|ping)?|grab(?:s|bing)?|grasp(?:s|ing)?|抓[握住]?|握[住力]?
        holds the urine: (?:hold|stop|control|keep)[a-z]* .*(?:pee|peeing|urine|urinating|wee)|憋尿|忍尿|控制(?:小便|排尿)
        holds the stool: (?:hold|stop|control|keep)[a-z]* .*(?:poo|poop|pooping|stool|fa?eces|fart|farting|wind)|憋(?:大便|屎|屁)|控制(?:大便|排便)
        """;

    private static readonly IReadOnlyList<(string Meaning, Regex Said)> KnownParts = [.. Lines(Parts).Select(line => (line.Meaning, Whole(line.Said)))];

    private static readonly IReadOnlyList<(string Meaning, Regex Said)> KnownActivities = [.. Lines(Activities).Select(line => (line.Meaning, Whole(line.Said)))];

    private static readonly IReadOnlyList<(string Meaning, Regex Said)> KnownMovements =
    [
        .. from line in Lines(Movements)
           let forms = VerbsIn(line.Said).Select(verb => $"{verb.TrimEnd('e')}(?:es?|s|[eo]rs?|[a-z]?ing)?")
           select (line.Meaning, Whole(string.Join('|', forms.Append(line.Said.Split("; ")[^1].TrimEnd(';'))))),
    ];

    /// <summary>What is stretched when it bends back or up. The knee isn't.</summary>
    private static readonly HashSet<string> BentBack = ["head", "trunk", "wrist", "hand", "fingers", "index finger", "little finger", "thumb", "toes", "great toe"];

    /// <summary>Verbs that have their part in them.</summary>
    private static readonly Dictionary<string, string> OwnParts = new() { ["nod"] = "head", ["blink"] = "eye", ["wink"] = "eye", ["眨"] = "eye", ["shrug"] = "shoulder", ["frown"] = "eyebrows", ["pucker"] = "lips", ["inhal"] = "breath", ["inspir"] = "breath", ["exhal"] = "breath", ["expir"] = "breath", ["plantar"] = "foot", ["dorsi"] = "foot", ["inver"] = "foot", ["ever"] = "foot" };

    /// <summary>The verbs that it knows.</summary>
    public static IEnumerable<string> Verbs => Lines(Movements).SelectMany(line => VerbsIn(line.Said)).SelectMany(verb => new[] { verb, $"{verb}s" });

    /// <summary>How many others do more of it than the muscle of which it is told.</summary>
    public int Place { get; private init; }

    /// <summary>The movements one by one, if there are several: "bends and turns the knee".</summary>
    public IReadOnlyList<MuscleAction> Steps { get; private init; } = [];

    /// <summary>What the same muscle shall do besides: "bends the knee and straightens the hip".</summary>
    public IReadOnlyList<MuscleAction> Others { get; private init; } = [];

    /// <summary>Whether the part is still being typed: "what raises the ey".</summary>
    public bool IsBegun { get; private init; }

    /// <summary>What the content tells of a muscle; nothing for any other name.</summary>
    public static MuscleAction? ToldIn(string name) =>
        name.StartsWith(Told, StringComparison.Ordinal) && In(name) is { } action ? action with { Place = Also().Count(name) } : null;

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
        var activities = NamesMuscle().IsMatch(text) ? Longest(KnownActivities, text) : [];
        // Who blows something up raises nothing.
        movements.RemoveAll(movement => activities.Exists(activity => Overlap(movement.Said, activity.Said) && activity.Said.Length > movement.Said.Length));
        if ((movements.Count == 0 || parts.Count == 0) && activities is [var done, ..]) return new(done.Meaning, new HashSet<string>(), IsAsked: true);
        if (movements.Count == 0) return null;
        var rest = RestOf(text, movements.Concat(parts).Select(word => word.Said).Concat(AsksForMuscle().Matches(text)));
        if (parts.Count == 0) return isAsked ? WithoutPart(movements, Article().Replace(rest, "")) : null;
        if (!isAsked && rest.Length > 0) return null;
        List<MuscleAction> actions = [.. movements.GroupBy(movement => movement.Meaning is "supinate" or "pronate" ? "forearm" : Nearest(parts, movement.Said)).Select(moved => Of(moved.Key, [.. moved], isAsked))];
        return actions[0] with { Others = actions[1..] };
    }

    /// <summary>Whether it is just this movement, or says more or less of it: who turns the arm turns it in or out, but who turns it in doesn't turn it out.</summary>
    public bool Fits(MuscleAction other, bool exactly) =>
        (Part == other.Part || (other.IsBegun && Part.StartsWith(other.Part, StringComparison.Ordinal)))
        && (exactly ? Ways.SetEquals(other.Ways) : Ways.IsSubsetOf(other.Ways) || other.Ways.IsSubsetOf(Ways));

    /// <summary>Whether what the muscle does is still to come, or has hardly begun: "muscle that", "which muscle be".</summary>
    public static bool IsToCome(string text) => ToCome().IsMatch(text);

    /// <summary>Whether a sentence asks for a muscle by what it does. If that isn't understood, no name that looks like it is meant.</summary>
    public static bool IsSentence(string text) => Sentence().IsMatch(text);

    private static HashSet<string> WaysOf(IEnumerable<(string Meaning, Match Said)> movements) =>
        [.. movements.SelectMany(movement => movement.Meaning.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    private static HashSet<string> AsSaidOf(string part, HashSet<string> ways) => BentBack.Contains(part) && ways.Contains("bend") && ways.Overlaps(["back", "up"]) ? ["straighten"] : ways;

    /// <summary>The last verb may still be on its way: "what straigh".</summary>
    private static string WithWholeVerb(string text) =>
        LastWord().Match(text) is { Success: true } last && Verbs.FirstOrDefault(verb => verb.StartsWith(last.Value, StringComparison.Ordinal)) is { } verb ? text[..last.Index] + verb : text;

    /// <param name="begun">What was typed of the part.</param>
    private static MuscleAction? WithoutPart(List<(string Meaning, Match Said)> movements, string begun)
    {
        var verb = movements[0].Said.Value;
        return OwnParts.FirstOrDefault(own => verb.StartsWith(own.Key, StringComparison.Ordinal)).Value is { } part ? Of(part, movements, isAsked: true)
            // "Across the chest" is no movement on its way.
            : Verbs.Any(known => verb.StartsWith(known.TrimEnd('e'), StringComparison.Ordinal)) && KnownParts.Any(known => known.Meaning.StartsWith(begun, StringComparison.Ordinal)) ? new(begun, WaysOf(movements), IsAsked: true) { IsBegun = true }
            : null;
    }

    private static MuscleAction Of(string part, List<(string Meaning, Match Said)> movements, bool isAsked) =>
        new(part, AsSaidOf(part, WaysOf(movements)), isAsked) { Steps = movements.Count > 1 ? [.. movements.Select(movement => Of(part, [movement], isAsked))] : [] };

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
    [GeneratedRegex(@"\b(?:nerves?|bones?|joints?|ligaments?|tendons?|arter(?:y|ies)|veins?|(?:pressure|trigger|acu(?:puncture)?) ?points?|(?:runs?|running|lies|lying|located|attach(?:es|ed)?|connect(?:s|ed)?) (?:on|in|at|to|along|down|up|from|across|over|through|between|behind|under|beside|next|into)|pain|hurts?|sore|aches?|can'?t|cannot)\b|神经|骨头|(?<!肌.*)关节(?!.*肌)|韧带|肌?腱|动脉|静脉|穴|疼|痛|酸|麻|[扭拉损]伤")]
    private static partial Regex NoMuscle();

    [GeneratedRegex(@"\bmuscles?\b|肌")]
    private static partial Regex NamesMuscle();

    [GeneratedRegex(@"^(?:(?:which|what|the) )*muscles? (?:tha?t?|to|for|(?:that|which|to|for) [a-z]{0,3})$|^(?:which|what) muscles? [a-z]{1,3}$")]
    private static partial Regex ToCome();

    [GeneratedRegex(@"\bmuscles? (?:that|which|who|for|to|used?|you)\b|\b(?:which|what) muscles?\b")]
    private static partial Regex Sentence();

    [GeneratedRegex(@"\balso\b")]
    private static partial Regex Also();

    [GeneratedRegex("[a-z]{4,}$")]
    private static partial Regex LastWord();

    /// <summary>That of the part, on its way.</summary>
    [GeneratedRegex("^(?:th?|yo?u?)$")]
    private static partial Regex Article();

    [GeneratedRegex(@"\b(?:the|your|ur|my|of|to|a|an|at|that)\b|[\s的地得把将使让你我您人被能会用来去其部时]")]
    private static partial Regex Filler();
}
