using System.Text.RegularExpressions;

namespace Osmer.ContentServer;

/// <summary>The acupoints against what ails somebody, in either language: "headache", "points for toothache", 治失眠的穴位. The texts of the points tell what they are used for.</summary>
internal sealed partial class AskedPoints
{
    /// <summary>Nobody needles more at once, and for a headache there are dozens.</summary>
    private const int Most = 12;

    /// <summary>Each line has what the texts say, then what people say.</summary>
    private const string Alike = """
        pain: ache; sore; painful; tender
        sleeplessness: insomnia; sleepless; can't sleep; cant sleep; cannot sleep; not sleep; trouble sleeping; poor sleep; better sleep; sleep
        dizziness: dizzy; vertigo; giddy; lightheaded; light headed
        vomiting: vomit; nausea; nauseous; sick; throwing up; travel sickness; motion sickness; car sickness; morning sickness; sea sick; seasickness
        diarrhoea: diarrhea
        shortness breath: asthma; short breath; breathless; breathlessness; wheezing
        cough: coughing
        cold: common cold
        high blood pressure: hypertension
        ringing ear: tinnitus; ear ringing
        blocked nose: stuffy nose; congested nose; nasal congestion
        running nose: runny nose
        nosebleed: nose bleed; nose bleeding; bleeding nose
        stiff neck: neck pain; pain neck; neck stiffness
        low back: lower back
        stomach pain: stomach cramp
        instep: foot
        shoulder pain: frozen shoulder
        elbow pain: tennis elbow
        abdominal pain: belly pain; tummy pain
        pain period: menstrual pain; menstrual cramp; period cramp
        calf cramp: leg cramp; cramp
        constipation: constipated
        hiccup: hiccough
        pile: hemorrhoid; haemorrhoid
        facial palsy: bell palsy; facial paralysis
        poor appetite: no appetite; loss appetite
        tiredness: tired; fatigue; exhaustion
        anxiety: anxious; stress; stressed; restlessness
        low mood: depression; depressed
        bloating: bloated
        acid reflux: heartburn
        tired eye: eye strain; eyestrain
        short sight: myopia; nearsighted; shortsighted
        swelling: swollen
        itching: itchy; itch
        numb: numbness
        fainting: faint; passed out; pass out; unconscious
        痛: 酸痛; 不舒服; 不适; 难受
        失眠: 失眠多梦; 睡不着; 睡不好; 睡眠不好; 睡眠差; 入睡困难; 安眠; 助眠
        发热: 发烧; 退烧
        眩晕: 头晕; 头昏
        呕吐: 恶心; 呕; 想吐; 晕车; 晕船
        腹泻: 拉肚子; 拉稀; 泄泻
        腹胀: 胀气
        咽痛: 嗓子痛; 喉咙痛; 咽喉痛
        咳嗽: 咳
        气喘: 哮喘
        感冒: 着凉; 伤风
        颈僵: 颈痛; 颈椎痛; 颈椎病; 颈僵硬
        腰痛: 腰酸
        膝痛: 膝关节痛
        肩痛: 肩周炎
        肘痛: 网球肘; 手肘痛; 肘关节痛
        踝痛: 踝关节痛
        髋痛: 髋关节痛
        手指麻木: 手麻
        下肢麻木: 腿麻
        失音: 嗓子哑
        足跟: 足后跟
        目: 眼
        小腿抽筋: 腿抽筋; 抽筋
        鼻出血: 流鼻血; 鼻血
        鼻塞: 鼻炎; 鼻不通; 鼻堵
        昏厥: 晕倒; 昏倒
        眼睛疲劳: 眼睛累; 眼累; 眼疲劳
        皮肤瘙痒: 皮肤痒; 皮肤发痒
        乳汁不足: 奶水少; 奶水不足; 奶少; 缺奶
        流涕: 流鼻涕
        心悸: 心慌
        呃逆: 打嗝
        遗尿: 尿床
        痛经: 月经痛; 月经肚子痛; 经期肚子痛
        食欲不振: 没胃口; 厌食
        乏力: 疲劳; 疲倦
        焦虑: 紧张; 压力大
        情绪抑郁: 抑郁
        高血压: 降血压; 血压高
        """;

    /// <summary>What people say and what the texts say for it, the longest first.</summary>
    private static readonly (string Said, string Written)[] Meant =
    [
        .. (from line in Alike.Split('\n')
            let words = line.Split(": ")
            from said in words[1].Split("; ")
            select (Said: Spaced(said), Written: Spaced(words[0]))).OrderByDescending(pair => pair.Said.Length),
    ];

    private readonly List<(HashSet<string> Words, int Place, string Point, bool IsTaughtFirst)> uses;
    private readonly Vocabulary vocabulary;

    /// <param name="points">The name of each, its text, and whether it is one of those that are taught first.</param>
    public AskedPoints(IReadOnlyCollection<(string Point, string Uses, bool IsTaughtFirst)> points)
    {
        // Where a semicolon parts them, a comma joins words: "swollen, painful knee; weak leg".
        uses =
        [
            .. from point in points
               from use in point.Uses.Split(point.Uses.Contains(';') ? [';'] : [',', '，', '、', '；']).Index()
               let words = WordsOf(use.Item)
               where words.Count > 0
               select (words, use.Index, point.Point, point.IsTaughtFirst),
        ];
        vocabulary = new([.. points.Select(point => point.Uses), .. Meant.Select(pair => pair.Said)]);
    }

    /// <summary>Whether a text asks for acupoints, and not only says what ails somebody.</summary>
    public static bool AreAsked(string text) => Points().IsMatch(text);

    /// <summary>Whether a text asks for acupoints that somebody should leave alone, of which the texts tell nothing: "points to avoid in pregnancy".</summary>
    public static bool AreToAvoid(string text) => AreAsked(text) && Avoided().IsMatch(text);

    /// <summary>Those that are taught first come first, and of these such as are mainly used for it; none if a text says anything else.</summary>
    /// <param name="text">What ails somebody. Beside a question for points he may say more.</param>
    /// <param name="isName">Of a name nothing is a slip: who types "vomer" doesn't vomit.</param>
    public IReadOnlyList<string> Against(string text, bool isName)
    {
        var bare = Around().Replace(Points().Replace(text, " "), " ");
        var words = WordsOf(bare);
        if (!isName && !IsUse(words)) words = WordsOf(EnglishWord().Replace(bare, word => vocabulary.Knows(word.Value) ? word.Value : vocabulary.Meant(word.Value, mayBegin: true).FirstOrDefault(word.Value)));
        if (AreAsked(text) && !IsUse(words)) words = uses.Select(use => use.Words).Where(use => use.IsSubsetOf(words)).MaxBy(use => use.Count) ?? words;
        return IsUse(words)
            ? [.. uses.Where(use => words.IsSubsetOf(use.Words) && (words.Count > 1 || use.Words.Count == 1)).OrderBy(use => use.Words.Count > words.Count).ThenByDescending(use => use.IsTaughtFirst).ThenBy(use => use.Place).Select(use => use.Point).Distinct().Take(Most)]
            : [];

        // Of a pain the texts may say more than who has it: "pain of leg and knee".
        bool IsUse(HashSet<string> said) => uses.Exists(use => use.Words.SetEquals(said) || (said.Count > 1 && said.Overlaps(["pain", "痛"]) && said.IsSubsetOf(use.Words)));
    }

    private static HashSet<string> WordsOf(string text) => [.. Meant.Aggregate(Spaced(text), (said, pair) => said.Replace(pair.Said, pair.Written)).Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>Its words in the singular, and Chinese letters one by one, each between blanks.</summary>
    private static string Spaced(string text) =>
        $" {string.Join(' ', Word().Matches(Ache().Replace(WordForms.Learned(text.ToLowerInvariant()), " ache").Replace("疼痛", "痛").Replace('疼', '痛')).Select(word => WordForms.Single(word.Value)).Where(word => !IdleWords.Asks(word) && !IdleWords.Joins(word)))} ";

    /// <summary>Who is pregnant and can't eat, 孕妇吃不下, isn't infertile.</summary>
    [GeneratedRegex(@"不孕|\p{IsCJKUnifiedIdeographs}|[a-z']+")]
    private static partial Regex Word();

    [GeneratedRegex("[a-z]{5,}")]
    private static partial Regex EnglishWord();

    /// <summary>A headache is an ache of the head, and so is a head that hurts.</summary>
    [GeneratedRegex(@"(?<=[a-z]{2})-?aches?\b|\bhurt(?:s|ing)?\b")]
    private static partial Regex Ache();

    [GeneratedRegex(@"\b(?:acu(?:p[a-z]*)?|needl[a-z]*|(?:pressure )?points?|press|massage)\b|(?:哪[个些]|什么)?穴[位道]?|针灸|艾灸|按摩|[按扎灸揉]哪[里儿]")]
    private static partial Regex Points();

    [GeneratedRegex(@"\b(?:avoid(?= (?:in|during|when|while|if|with|after|before|for|pressing|needling)\b|$)|avoided|forbidden|prohibited|banned|unsafe|dangerous|contraindicat[a-z]+|can(?:no|['’])?t (?:press|massage|needle|touch|stimulate)|(?:not|never|(?:should|must|do)n['’]?t)(?: \w+){0,2} (?:press(?:ed|ing)?|needled?|massaged?|touch(?:ed)?|stimulated?|used?|safe))\b|(?:不[能可宜要该应准得让]|不可以|不应该|不适合|别)[^,，。]{0,2}[按揉扎灸针刺碰压用]|(?<!失)禁[忌用止按针灸刺]|慎用|避开|避免[按揉扎灸针刺]|危险")]
    private static partial Regex Avoided();

    /// <summary>What else people say around it.</summary>
    [GeneratedRegex(@"\b(?:help(?:s|ing)?|treat(?:s|ing)?|relie(?:ve|ves|f)|against|cures?|used?|stop(?:s|ping)?|good|best|bad|feel(?:ing)?|i'm|with|to|and|or|from)\b|治疗?|缓解|改善|减轻|怎么办|得?厉害|可以|哪[些里儿]|什么|[我的按扎灸揉有好止了]")]
    private static partial Regex Around();
}
