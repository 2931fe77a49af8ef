/*
 * Runs one ChallengeRound and keeps the panel and the body in step with it. Init takes the
 * ChallengeGameFunction, builds the round and subscribes to both. After that, buttons and OnUpdate
 * feed the round, its Moved event lays out the next question on the body, and its Ended event
 * leaves the scene and reports the result. RefreshUI redraws everything from the state of the
 * round and the lit part, so a handler changes that state first and draws afterwards.
 */
using System.Numerics;
using Osmer.Challenge;
using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.Module;

/// <summary>Plays a round on the body: hands it the buttons and the time, and shows what it says. While the panel is covered, its time stands.</summary>
public sealed class ChallengeGamePanel : BasePanel
{
    private const int SecondsInMinute = 60;
    private const string ClickName = "SelectMode";

    private static readonly string[] Digits = ["NumOne", "NumTwo", "NumThree"];
    private static readonly Colour RightColour = Colour.FromHex("58BEBB"), OnRightColour = Colour.FromHex("04251C"), WrongColour = Colour.FromHex("FF0000");

    /// <summary>
    /// Set in Init together with round, so it may be used wherever round is not null.
    /// </summary>
    private ChallengeGameFunction _challengeGame = null!;
    private ChallengeRound? round;

    private static ChallengeGameControler Controller => ChallengeGameControler.Instance;

    /// <summary>The game begins when its function hands itself over.</summary>
    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        // Only the first function with a level starts a round. A later call stops here, which
        // keeps the handlers below from being attached twice.
        if (round is not null || obj is not ChallengeGameFunction { GameDataJson.challengeTollgate: { } level } function) return;
        (_challengeGame, Controller.info) = (function, function.GameDataJson);
        round = new(level, function.GameDataJson.questions);
        round.Moved += () => SetQuestion(round.Question);
        round.HintEnded += () => function.SelectHighModel(null);
        round.Ended += ExitGame;
        function.PickChanged += RefreshUI;
        BindButtons(round);
        PanelRect.Of(Entity).Node.Say(RefreshUI);
        // The handlers are attached after the round is built, so the first question is laid out
        // directly. A level that is neither stage nor training gets none, and ShowQuestion hides
        // its answer area.
        if (round.IsStage || round.IsTraining) SetQuestion(round.Question);
    }

    public override void RefreshUI()
    {
        if (round is null) return;
        ShowQuestion(round);
        ShowButtons(round);
        ShowClock(round);
        ShowVerdict(round);
        Show("Mask", round.Digit > 0 || round.IsAskingToLeave);
        Show("ExitTipDialog", round.IsAskingToLeave);
        Write("ExitTipDialog/Total/Title", (round.IsStage ? ChallengeText.LeaveStage : ChallengeText.LeaveTraining).With());
    }

    /// <summary>Asks as the back button does; false while no game has begun.</summary>
    public bool AskToLeave(Action? agreed = null)
    {
        round?.AskToLeave(agreed);
        RefreshUI();
        return round is not null;
    }

    protected override void BaseOnEnable()
    {
        // Each registration here has its counterpart in BaseOnDisable. One added to only one side
        // would leave a disabled panel answering, or be made twice when it is enabled again.
        base.BaseOnEnable();
        Controller.ExitGameAction += BackRnBtnClick;
        Controller.OnRefreshUI += RefreshUI;
        HostCommands.Current.Coming += HearHost;
        EventController.Instance.oneClickEventQueue.addController(ClickName, NewSelectMode, WINDOWS_MODE.IN_MODEL_WIN);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        Controller.ExitGameAction -= BackRnBtnClick;
        Controller.OnRefreshUI -= RefreshUI;
        HostCommands.Current.Coming -= HearHost;
        EventController.Instance.oneClickEventQueue.removeController(ClickName, NewSelectMode);
    }

    protected override void OnUpdate()
    {
        // Set before Advance, so the round knows in the same frame whether the user is being asked
        // about unsaved work.
        round?.IsHeld = UnsavedWork.Current.IsAsking;
        // While the game isn't played, Advance isn't called and those frames are lost to the
        // clock, not made up later. The panel is redrawn only when Advance reports a change.
        if (round is not null && _challengeGame.IsPlayed && round.Advance(World.Clock.FrameTime, _challengeGame.boneName)) RefreshUI();
    }

    private void BindButtons(ChallengeRound game)
    {
        Bind("BackRn", BackRnBtnClick);
        Bind("ExitTipDialog/Total/Confire", game.Leave);
        Bind("ExitTipDialog/Total/Cancel", game.Stay);
        // The lit part is read at the click, not when the button is bound.
        Bind("Answer/FormatMgr/AnswerCommit", () => game.Submit(_challengeGame.boneName));
        Bind("Answer/TrainMgr/TrainCommit", () => game.Submit(_challengeGame.boneName));
        Bind("Answer/TrainMgr/TrainNext", game.Next);
        Bind("TopicTxt", () =>
        {
            ChallengeGameControler.ReturnGameMsgToRN("ChallengeTopic");
            game.Back();
        });
        Bind("Answer/TrainMgr/RemindBtn", () =>
        {
            ChallengeGameControler.ReturnGameMsgToRN("ChallengeRemind");
            // The hint starts before its answer is lit, because lighting a part raises
            // PickChanged, and the redraw that follows reads IsHinting.
            game.Hint();
            _challengeGame.SelectHighModel(game.Question.modelNo);
        });
    }

    private void BackRnBtnClick() => AskToLeave();

    /// <summary>The body has taken the tap already. What a student picks during a hint stays picked, also the answer itself.</summary>
    private void NewSelectMode(Vector3 place)
    {
        // A tap that leaves nothing lit doesn't cut the hint, which then runs on.
        if (round is not { IsHinting: true } || _challengeGame.boneName.Length == 0) return;
        round.CutHint();
        RefreshUI();
    }

    /// <summary>The key of the device asks as the button does.</summary>
    private void HearHost(ReactMessage.SceneReactMessage command)
    {
        if (command == ReactMessage.SceneReactMessage.JlClickShouYe) BackRnBtnClick();
    }

    /// <summary>The pick goes first: to light a part or to let it go shows it again.</summary>
    private void SetQuestion(question asked)
    {
        _challengeGame.SelectHighModel(null);
        // This has to come before HideModels, which overwrites the list of hidden parts. If one
        // question hides A and B and the next B and C, A and B are shown again, then B and C
        // hidden. The other way round, C would be shown at once and A stay hidden.
        _challengeGame.RecoveryHideModels();
        _challengeGame.HideModels(asked.hide);
        // A training lights the pick recorded for this question again, if there is one; a stage
        // starts with nothing lit.
        if (round is { IsTraining: true }) _challengeGame.SelectHighModel(asked.clickModeName);
        _challengeGame.ShowRegion(asked.modelNo ?? "");
    }

    /// <summary>The scene goes before the host hears of it, for the host may answer with another view at once.</summary>
    private void ExitGame(ChallengeResult result)
    {
        _challengeGame.Exitgame();
        ChallengeGameControler.ReturnGameParamMsgToRN(result.Name, result.Data);
    }

    private void ShowQuestion(ChallengeRound game)
    {
        Show("BackRn", true);
        Show("Answer", game.IsStage || game.IsTraining);
        if (!game.IsStage && !game.IsTraining) return;
        Write("BackRn/Text", (game.IsStage ? ChallengeText.StageHeading : ChallengeText.TrainingHeading).With(game.Level.tollgateSort));
        // questionIndex counts from zero, so index 0 of 10 questions is shown as 1 and 10.
        Write("Answer/QidTxt", ChallengeText.Counter.With(game.questionIndex + 1, game.Count));
        Write("Answer/QuenstionTxt", game.Question.content ?? "");
    }

    private void ShowButtons(ChallengeRound game)
    {
        Show("Answer/FormatMgr", game.IsStage);
        Show("Answer/TrainMgr", game.IsTraining);
        Show("TopicTxt", game.IsTraining && game.questionIndex > 0);
        Show("Answer/TrainMgr/RemindBtn", !game.IsHinting);
        Show("Answer/TrainMgr/RemindSelectBtn", game.IsHinting);
        // Both buttons get the same value, though at most one of their groups is shown. An answer
        // needs a round that takes one and a lit part.
        Node("Answer/FormatMgr/AnswerCommit").Enabled = Node("Answer/TrainMgr/TrainCommit").Enabled = game.TakesAnswer && _challengeGame.boneName.Length > 0;
        Node("Answer/TrainMgr/TrainNext").Enabled = !game.IsHinting;
        Write("Answer/FormatMgr/AnswerCommit/Text", (game.IsLast ? ChallengeText.FinishStage : ChallengeText.Submit).With());
        Write("Answer/TrainMgr/TrainNext/Text", (game.IsLast ? ChallengeText.FinishTraining : ChallengeText.Next).With());
    }

    private void ShowClock(ChallengeRound game)
    {
        Show("CountDownStart", game.Digit > 0 && !game.IsAskingToLeave);
        // The digits lie in ascending order from place 0, so Digit 3 shows NumThree at place 2,
        // and Digit 0 shows none.
        foreach (var (place, digit) in Digits.Index()) Show("CountDownStart/" + digit, game.Digit == place + 1);
        Show("CountCircle", game.IsStage && game.Digit == 0);
        ((UiRing)Node("CountCircle/FillCircle/Ring")).Value = (float)game.timeNum / ChallengeRound.AnswerCountTotalTime;
        Write("CountCircle/FillCircle/bg/CountTxt", $"{game.timeNum}");
        // TotalTime is in seconds: 125 gives 2 minutes and 5 seconds.
        Write("Answer/FormatMgr/CountDownTxt", ChallengeText.TotalTime.With(game.TotalTime / SecondsInMinute, game.TotalTime % SecondsInMinute));
    }

    private void ShowVerdict(ChallengeRound game)
    {
        // The wrong pick is named in a training only. Its text needs clickModeName, so it isn't
        // built for other verdicts.
        var namesPick = game is { IsTraining: true, Verdict: question.Wrong };
        Show("Tip", game.Verdict is not null);
        Show("Answer/ErrorTipTxt", namesPick);
        if (namesPick) Write("Answer/ErrorTipTxt", ChallengeText.WrongPick.With(ChallengeWords.NameOf(game.Question.clickModeName!, game.Level.modelType)));
        // The last case also takes a null verdict, but Tip is hidden then and the text isn't seen.
        Write("Tip/Text", (game.Verdict switch { question.Right => ChallengeText.Right, question.Wrong => ChallengeText.Wrong, _ => ChallengeText.TimeIsUp }).With());
        var (ground, ink) = game.Verdict == question.Right ? (RightColour, OnRightColour) : (WrongColour, Colour.White);
        Entity.Find("Tip")!.Get<PanelImage>()!.Colour = ground;
        Entity.Find("Tip/Text")!.Get<PanelText>()!.Colour = ink;
    }

    private void Bind(string path, Action click) => Entity.Find(path)!.Get<PanelButton>()!.OnClick.Set(() =>
    {
        click();
        // The click may have ended the round, and ExitGame has then taken the scene away, so
        // nothing is drawn any more.
        if (round is { IsOver: false }) RefreshUI();
    });

    /// <summary>
    /// Paths start at the panel's own entity and must exist in its layout, with a PanelRect on the
    /// entity they name.
    /// </summary>
    private UiObject Node(string path) => Entity.Find(path)!.Get<PanelRect>()!.Node;

    private void Show(string path, bool isShown) => Entity.Find(path)!.SetActive(isShown);

    private void Write(string path, string text) => Entity.Find(path)!.Get<PanelText>()!.Text = text;
}
