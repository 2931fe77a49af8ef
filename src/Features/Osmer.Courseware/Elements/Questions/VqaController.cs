/*
 * Reads a question from its file, shows it as a QuestionCard and judges what the user picks. A
 * tick or an entrance step leads to initVqa; the card then calls back into selectAnswer and
 * showResult, and a right verdict starts the routine that turns the page. The fields card and
 * isEnd belong together: while isEnd is false after initVqa there is a card, and endQa removes it
 * and sets isEnd, which makes late callbacks return.
 */
using System.Xml.Linq;

namespace Osmer.Courseware;

/// <summary>Asks one question of a page, judges the choice, and turns the page after a right one.</summary>
public sealed class VqaController(VqaElement currentVqa, Slide page, SlideObject slide, PageStage stage) : MediaController("Vqa_" + currentVqa.id, currentVqa, page)
{
    private const int TrueOrFalse = 1;
    private const int YesText = 5100;
    private const int NoText = 5101;
    private const float RowGap = 25;
    private const float TurnSeconds = 1;

    private static readonly string[] Prefixes = ["SL_", "YL_", ""];

    private QuestionCard? card;
    private SoundSource audioSc = null!;
    private Routine? turn;

    /// <summary>It is answered, hidden or left.</summary>
    private bool isEnd;

    private static JudgementSounds Sounds => ViewerContext.Current.Shared<JudgementSounds>();

    public override void InitCompent(int pageNum)
    {
        base.InitCompent(pageNum);
        audioSc = Holder.AddComponent<SoundSource>();
        // Asking for them begins to read them.
        _ = Sounds;
    }

    public override void Init()
    {
        base.Init();
        isEnd = false;
    }

    /// <summary>
    /// The question has a row too: four answers make 5 rows, and a Record.h of 60 asks for (60 +
    /// 25) * 5 = 425.
    /// </summary>
    public override void Update() => card?.Place(PlaceOnScreen((Record.h + RowGap) * card.Rows));

    public override void GoDie(float slideTime)
    {
        // A turn still waiting would otherwise change the page after this one was left.
        turn?.Stop();
        audioSc.Stop();
        endQa();
    }

    public override void QuicklyComeIntoBowl(XElement slideNode) => WriteBack(slideNode, "Qas", "Qa");

    protected override void DoByTime(float slideTime)
    {
        if (!isEnd && slideTime >= Record.appearTime) initVqa();
    }

    protected override void CarryOut(PPTAnimation step)
    {
        NoteTime(step);
        // A question that can't be read must not be tried again in every frame.
        if (step.action == PPTAction.entr) Guard.Run(initVqa, Name);
        else if (step.action == PPTAction.exit) endQa();
    }

    /// <summary>The one answer of a true-or-false question says which of the two words is right; that one stands first.</summary>
    private static List<(Func<string> Text, bool IsRight)>? ChoicesOf(Vqa question)
    {
        if (question.type != TrueOrFalse) return question.answers.ConvertAll(answer => ((Func<string>)(() => answer.content?.Trim() ?? ""), answer.IsRight));
        // Without exactly one answer it can't be known which word is right; null makes initVqa
        // show no card.
        if (question.answers is not [var only]) return null;
        return only.IsRight ? [(Yes, true), (No, false)] : [(No, true), (Yes, false)];

        static string Yes() => MultiLanguageSystem.Instance.GetTxtContent(YesText);

        static string No() => MultiLanguageSystem.Instance.GetTxtContent(NoText);
    }

    private void initVqa()
    {
        // An open card has isEnd false, so DoByTime would build it anew at each further tick if
        // the clock went on.
        if (!IsDrivenBySteps) PPTController.Instance?.PausePlaying();
        // This also sets isEnd before the file is read, so a question that is missing or fails to
        // load isn't tried again by the next tick.
        endQa();
        if (!loadVqa(Record.fileName ?? "") || currentVqa.vqa is not { } question || ChoicesOf(question) is not { } choices) return;
        (card, isEnd) = (new QuestionCard(stage, question.content?.Trim() ?? "", choices, selectAnswer, showResult), false);
        Update();
    }

    private bool loadVqa(string fileName)
    {
        // For "SL_7.xml" the bare name is "7.xml", and the search tries the recorded name, then
        // SL_7.xml, YL_7.xml and 7.xml; the first file that exists wins.
        var bare = fileName.Replace("SL_", "").Replace("YL_", "");
        var path = Prefixes.Select(prefix => prefix + bare).Prepend(fileName).Select(slide.Files.PathOf).FirstOrDefault(File.Exists);
        if (path is null) osmer_log.osmer_write_log("loadVqa not exists:" + slide.Files.PathOf(bare));
        else currentVqa.vqa = PublicTools.Deserialize<VqaRoot>(path).vqa;
        // True says that a file was found; its question may still be null, which initVqa checks.
        return path is not null;
    }

    private void selectAnswer(AnswerOption option)
    {
        if (isEnd) return;
        option.TogglePick();
        // With at most one right answer the first pick is final. With more, picks can be changed
        // until the card's confirm button calls showResult.
        if (card!.isSingleAnswer) showResult();
    }

    private void showResult()
    {
        if (isEnd) return;
        isEnd = true;
        var isRight = card!.compareList();
        card.ShowJudgement(isRight);
        // While its sound is still being read, or couldn't be, the verdict stays silent.
        if ((isRight ? Sounds.clipIsTrue : Sounds.clipIsFalse) is { } clip) audioSc.Play(clip);
        // A turn already waiting is kept, so a question shown and answered again within that
        // second can't turn two pages.
        if (isRight && turn is not { IsDone: false }) turn = Tick.StartTasklingInvoke(TurnPage());
    }

    private IEnumerator<Step?> TurnPage()
    {
        yield return Step.RealSeconds(TurnSeconds);
        // Cleared before the page changes, so a GoDie that this brings about doesn't stop the
        // routine it runs in.
        turn = null;
        PPTController.Instance?.changeSlide();
    }

    /// <summary>
    /// Leaves a verdict's sound and a waiting turn alone; GoDie stops those itself.
    /// </summary>
    private void endQa()
    {
        card?.Dispose();
        (card, isEnd) = (null, true);
    }
}
