using Osmer.Ui;
using Osmer.Viewer.Ui.Stack;
using static Osmer.Core.ReactMessage;
using PanelStack = Osmer.Viewer.Ui.Stack.UIManager;

namespace Osmer.Courseware;

/// <summary>The panel "PptPlayer": puts the player together for one deck, and takes it apart on every way out.</summary>
public sealed class PPTPlayerPanel_PC : Viewer.Ui.Stack.BasePanel
{
    private const string DeckKey = "deck", PageKey = "page", StepsKey = "steps", HintKey = "hint", LeftKey = "left";
    private const float BodyDelay = 0.2f;

    private readonly PressOrigin press = new();
    private PPTResourcePool resourcePool = null!;
    private PPTDynamicController window = null!;
    private PPTGuide guide = null!;
    private PPTInput input = null!;
    private TouchMenu menu = null!;
    private FunctionPanel functions = null!;
    private ExitQuestions questions = null!;
    private PageCanvas canvas = null!;
    private PageStage stage = null!;
    private UiComponent root = null!;
    private ViewBehind? behind;

    public PPTController Controller { get; private set; } = null!;

    public ModelFrame Frame { get; private set; } = null!;

    public PPTDrawLineController Ink { get; private set; } = null!;

    public PPTShowProgress Progress => field ??= new PPTShowProgress(Entity.FindDeep("progressPanel")!);

    /// <summary>Nothing lies over the page but what belongs to it.</summary>
    public bool IsPageInFront => input.IsInFront && PPTController.IsPlaying && !menu.IsOpen && !Frame.IsModelFullScreen;

    private bool IsOpen => behind is not null;

    /// <summary>After a far jump the page before stays until this one can be shown whole, and no step plays unseen.</summary>
    private bool IsPageReady => Controller.currentSlideObj is not { IsReady: false };

    /// <summary>Plays a deck from a page, in place of the one that is open.</summary>
    /// <param name="steps">Those of the page that have been seen already.</param>
    /// <param name="hasHint">The first page of a guide has its hint.</param>
    public static void Open(Deck deck, int page = 1, int steps = 0, bool hasHint = true)
    {
        var left = PPTGlobal.pptPlayerPcPanel?.behind?.Left;
        MakeWay();
        ViewerContext.Current.Neighbours.Recorder.Close();
        PanelStack.Instance.PushPanel(
            UIPanelType.PptPlayer, UIFrameworkCanvasParent.AndroidParent, null, null, (DeckKey, deck), (PageKey, page), (StepsKey, steps), (HintKey, hasHint), (LeftKey, left));
    }

    /// <summary>Ends the open deck, if any, for something else that takes the screen.</summary>
    public static void MakeWay() => PPTGlobal.pptPlayerPcPanel?.Close(makesWay: true);

    public override void OnEnter()
    {
        base.OnEnter();
        if (IsOpen || GetState<Deck>(DeckKey) is not { } deck) return;
        PPTGlobal.pptPlayerPcPanel = this;
        if (GetState("needSwitch") is { } needSwitch) PPTGlobal.NeedSwitch = $"{needSwitch}";
        (behind, canvas) = (new ViewBehind(GetState<ViewAside>(LeftKey)), new PageCanvas(World));
        HostCommands.Current.Coming += OnHostCommand;
        World.Screen.Resized += FitPictures;
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
        input.RegisterNextKey(true);
        StartRoutine(Load(deck));
    }

    /// <summary>It stays in sight below another panel, or those of the view behind it would show.</summary>
    public override void OnPause()
    {
    }

    public override void OnExit()
    {
        End(makesWay: false);
        base.OnExit();
    }

    public override void DisposeImmediately()
    {
        End(makesWay: false);
        base.DisposeImmediately();
    }

    /// <summary>Asks whether to leave.</summary>
    public void ExitButton()
    {
        input.IsInFront = false;
        if (Controller.isGuideMode) questions.AskAfterGuide(Controller.ToFirst);
        else questions.AskToLeave();
    }

    /// <summary>The host's step back is that of the Escape key: an open menu or question goes first.</summary>
    public void GoBack()
    {
        if (input.IsInFront)
        {
            input.GoBack();
            return;
        }

        RKeyPanelCtrl.Instance.HideRkey();
        questions.TakeBack();
    }

    public void ExitChoiceTrue()
    {
        if (!IsOpen) return;
        if (Controller.isGuideMode) VexaMessageManager.Instance?.SendMessageToRn("clickHome");
        Close(makesWay: false);
    }

    protected override void OnCreated()
    {
        root = (UiComponent)Entity.Get<PanelRect>()!.Node;
        var (effects, hint, skip) = (new PPTUIActionController(World.Tweens), Entity.FindDeep("GuideHint")!, Entity.FindDeep("SkipGuideBtn")!);
        stage = new PageStage(AddPart("PageStage"));
        Ink = new PPTDrawLineController(Entity.AddComponent<InkTrail>());
        Frame = new ModelFrame(AddPart("Frame"), root.Require<UiOpening>("Opening"), press);
        resourcePool = new PPTResourcePool(Frame, stage, effects);
        window = new PPTDynamicController(resourcePool);
        Controller = new PPTController(resourcePool, window, Ink);
        guide = new PPTGuide(new PPTAnimationPlayer(hint, effects), skip);
        functions = new FunctionPanel(AddPart("FunctionPanel"), Controller, Ink, ExitButton);
        menu = new TouchMenu(AddPart("TouchMenu"), Controller, functions.toggleFuntionPanel, ExitButton);
        input = new PPTInput(Controller, window, guide, menu, Frame, press, ExitButton);
        questions = new ExitQuestions(ExitChoiceTrue);
        Controller.Ended += () =>
        {
            guide.Interrupt();
            ExitButton();
        };
        Controller.PageEntered += () =>
        {
            if (Controller.pageNum > 1) guide.Interrupt();
        };
        hint.Get<PanelRect>()!.Node.OnClick.Add(() => guide.Interrupt());
        skip.Get<PanelButton>()!.OnClick.Add(ExitChoiceTrue);
    }

    protected override void OnUpdate()
    {
        if (!IsOpen) return;
        input.ReadKeys(World.Input);
        press.Read(World.Input, Frame);
        Frame.Follow();
        if (IsPageReady) Controller.Advance(World.Clock.FrameTime);
        // Ink belongs to the page, not to the enlarged body.
        if (Frame.IsModelFullScreen && stage.IsShown) Ink.ClearAllLine();
        World.Screen.PageHeight = Frame.IsModelFullScreen ? null : PPTGlobal.PageWindow.Height;
        Ink.Update(input.IsInFront && !menu.IsOpen && press.IsHeldBesideBody, functions.isDrawNLEnable, functions.isDrawPLEnable);
        stage.Follow(isPageSeen: !Frame.IsModelFullScreen);
        Controller.currentSlideObj?.Broadcast(element => element.Update());
    }

    protected override void OnLateUpdate()
    {
        if (!IsOpen) return;
        // Known a frame ahead, so that the key which closes a question isn't the player's too.
        input.IsInFront = root.Ui?.Layers.Modal == root;
        Frame.Follow();
        if (IsPageReady) canvas.Show(Controller.currentSlideObj?.Pictures ?? []);
    }

    private UiComponent AddPart(string name) => (UiComponent)root.AddChild(UiSystem.Of(World).Packages.Create("Courseware", name));

    private IEnumerator<Step?> Load(Deck deck)
    {
        using (var steps = resourcePool.loadResource(deck, window))
            while (steps.MoveNext()) yield return steps.Current;
        Entity.FindDeep("homePage")!.SetActive(false);
        PPTController.SetLoadingActive(false);
        if (!Controller.isOpenPPT)
        {
            questions.TellDamaged();
            yield break;
        }

        ControllerInit(deck, resourcePool.slideDoc!);
        // Only now: the body would take the processor from the first page.
        yield return Step.RealSeconds(BodyDelay);
        Frame.View.LoadBody();
    }

    private void ControllerInit(Deck deck, SlideDoc doc)
    {
        menu.CreateToggles(deck.TitleOf(doc), doc);
        functions.CreateButtons(doc);
        Entity.AddComponent<PPTTouchCtrl>();
        // Before the first page, whose frame may add its filter to these handlers.
        input.ExcuteEventQueue(true);
        Ink.Active = true;
        Controller.ChageSlider(Math.Clamp(GetState<int>(PageKey), 1, Math.Max(1, doc.slides.Count)));
        Controller.CatchUp(GetState<int>(StepsKey));
        PublicTools.IsFrameLimit = false;
        if (Controller is { isGuideMode: true, pageNum: 1 } && GetState<bool>(HintKey)) guide.Begin();
        if (doc.slides.Count > 0) return;
        // No page begins to play, so nothing else would take a tap, and the empty stage would have no way out.
        PPTController.beginSlide();
        menu.Open();
    }

    /// <summary>A deck that exists in both languages goes on with the same step in the other one.</summary>
    private void TakeLanguage()
    {
        functions.NamePage();
        World.MainThread.Post(() =>
        {
            // Something else may have taken the screen by now, or the language come back.
            if (!IsOpen || GetState<Deck>(DeckKey)?.Translated() is not { } twin) return;
            if (Controller.pageNum > 0) Open(twin, Controller.pageNum, Controller.StepsDone, guide.IsShown);
            else Open(twin, GetState<int>(PageKey), GetState<int>(StepsKey), GetState<bool>(HintKey));
        });
    }

    private void FitPictures()
    {
        foreach (var slideObj in resourcePool.slideObjs.Values) slideObj.Prepare();
    }

    private void OnHostCommand(SceneReactMessage command)
    {
        if (HostCommands.Current.TakesScreen(command)) MakeWay();
    }

    private void Close(bool makesWay)
    {
        End(makesWay);
        PanelStack.Instance.DisableAllPanel();
    }

    private void End(bool makesWay)
    {
        if (behind is not { } view) return;
        (behind, PPTGlobal.pptPlayerPcPanel) = (null, null);
        HostCommands.Current.Coming -= OnHostCommand;
        World.Screen.Resized -= FitPictures;
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        StopRoutines();
        input.RegisterNextKey(false);
        input.ExcuteEventQueue(false);
        guide.Interrupt();
        questions.Withdraw();
        Controller.PPTEnd();
        (Ink.Active, World.Screen.PageHeight) = (false, null);
        canvas.Dispose();
        PublicTools.IsFrameLimit = true;
        RKeyPanelCtrl.Instance.ClosePen();
        view.Restore(makesWay);
    }
}
