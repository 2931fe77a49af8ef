/*
 * Shows the buttons for recording and playing a lesson and passes their clicks on to the
 * controller, which owns the mode and the recording; the player belongs to the panel. Opening it
 * runs RefreshUI, which ends what played before and starts a player if the controller is in play
 * mode with a lesson. ShowState then sets what is visible from the player's pause state and the
 * controller, and has to run after each change of these. What changes without a click is caught up
 * with in OnLateUpdate. Disabling the panel stops the player and closes the controller.
 */
using Osmer.Teaching;
using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.Module;

/// <summary>The buttons of recorder and player; while a lesson plays, only a mask that pauses it.</summary>
public sealed class RecordPanel : Viewer.Ui.BasePanel
{
    /// <summary>Above all that a view has, below alerts.</summary>
    private const int Order = PanelCanvas.AlertOrder - 50;

    /// <summary>In an upright window the buttons have a row of their own above the view.</summary>
    private const float RowHeight = 116;

    /// <summary>
    /// Belongs to one view, and is replaced when the lesson opens another.
    /// </summary>
    private ViewControls controls = new();
    private SoundSource source = null!;
    private LessonPlayer? player;
    /// <summary>
    /// Kept so that PlayEnd can withdraw it if the panel goes while it is still open.
    /// </summary>
    private Question? question;

    public override int depth
    {
        // Whatever depth is assigned, the panel stays at its fixed order.
        set => base.depth = Order;
    }

    private static RecordPanelController Controller => RecordPanelController.Instance;

    public override void Init(object? obj, bool isResume)
    {
        if (!isResume) RefreshUI();
    }

    public override void RefreshUI()
    {
        // Has to come first: it stops the former player and also clears IsKeepBusy, which the next
        // line sets.
        PlayEnd();
        QualityManager.IsKeepBusy = true;
        if (!Controller.RecordOrPlay && Controller.records is { } lesson)
        {
            player = new LessonPlayer(lesson, Controller.CurrentRecordDir, source, Controller.ShotInView);
            player.Performed += Log;
            player.ViewOpened += () =>
            {
                // The old object knows nothing of the view just opened, so a new one hides that
                // view's controls.
                controls = new ViewControls();
                controls.Show(false);
            };
            // Comes after both handlers are attached, so that they miss nothing the player reports
            // from its start.
            player.Play();
            LessonTexts.Toast(LessonTexts.Playing, seconds: LessonTexts.LongSeconds);
        }
        ShowState();
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        source = Entity.AddComponent<SoundSource>();
        Bind("MaskPanel", Pause);
        ((UiComponent)Entity.FindDeep("MaskPanel")!.Get<PanelRect>()!.Node).Escape = Pause;
        Bind("RecordBtn", Record);
        Bind("StopRecordBtn", StopRecord);
        Bind("SaveShotItemBtn", Controller.Previews.SavePreviewData);
        Bind("PreviewShotItemBtn", Controller.Previews.PreviewCurrentRecordDirMiddleNounNo);
        Bind("ResumeBtn", Resume);
        Bind("FirstPage", PlayUIBackFirstPage);
    }

    /// <summary>In a wide window the page over the view has its own buttons in this place; an upright one begins below them.</summary>
    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // While a lesson plays, what ShowState has hidden must stay hidden.
        if (player is { isPause: false }) return;
        var isShown = !UIManager.IsHorizontal || !RecordPanelController.IsViewCovered;
        Show("Bar", isShown);
        Show("FirstPage", isShown && !RecordPanelController.Active);
        ShowRecordButtons();
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        // What the lesson has put away comes back while it is still there.
        World.Quitting += PlayEnd;
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        // Undone here because BaseOnEnable adds it each time; otherwise PlayEnd would be called
        // several times after the panel was shown again.
        World.Quitting -= PlayEnd;
        PlayEnd();
        UIManager.TopRow = 0;
        // If the controller itself hid the panel, IsOpen is already false and this call doesn't go
        // through the closing again.
        Controller.Close();
    }

    private static void Log(RecordItem step)
    {
        if (Controller.isTestMode) osmer_log.error_log($"excute -------- record: {step.type} {step.deltaTime} {step.time}");
    }

    private void Record()
    {
        LessonTexts.Toast(LessonTexts.Recording);
        // Does nothing while a recording runs or an earlier one is unsaved; ShowState then shows
        // whichever button fits.
        Controller.InitRecord();
        ShowState();
    }

    private void StopRecord()
    {
        // Saving goes on in a routine after this returns, so the stop button may stay until
        // OnLateUpdate sees that nothing is unsaved.
        Controller.StopRecord();
        ShowState();
        Guard.Run(() => PublicTools.OpenFileOrFloder(PublicData.instance!.PermitPath, !Controller.ShowsFolder), "showing the data folder");
    }

    private void Pause()
    {
        LessonTexts.Toast(LessonTexts.Paused);
        // Before ShowState, which reads isPause to bring the buttons back.
        player?.Pause();
        ShowState();
    }

    private void Resume()
    {
        LessonTexts.Toast(LessonTexts.Resumed);
        player?.Play();
        ShowState();
    }

    private void PlayUIBackFirstPage()
    {
        question = WayOut.MakeQuestion(Leave, null, WayOut.QuestionText);
        question.Ask(UIManager.IsHorizontal);

        void Leave()
        {
            // Closes first, so a running recording is ended and its saving begun before the
            // message about going back is sent.
            Controller.Close();
            VexaMessageManager.Instance?.SendMessageToRn("LessonBack");
        }
    }

    /// <summary>
    /// May be called repeatedly and without a player, as RefreshUI, quitting and disabling all do.
    /// It brings the view's controls back each time.
    /// </summary>
    private void PlayEnd()
    {
        QualityManager.IsKeepBusy = false;
        question?.Withdraw();
        player?.Stop();
        player = null;
        controls.Show(true);
    }

    private void ShowState()
    {
        // False for a paused player as well as for none, so both cases show the bar and reserve
        // its row.
        var (isPlaying, isRecorder) = (player is { isPause: false }, Controller.RecordOrPlay);
        controls.Show(!isPlaying);
        UIManager.TopRow = isPlaying ? 0 : RowHeight;
        Show("MaskPanel", isPlaying);
        Show("Bar", !isPlaying);
        // While a lesson records, the view's own way back is in this place.
        Show("FirstPage", !isPlaying && !RecordPanelController.Active);
        Show("ResumeBtn", !isRecorder);
        ShowRecordButtons();
        Show("SaveShotItemBtn", isRecorder && Controller.isTestMode);
        Show("PreviewShotItemBtn", isRecorder && Controller.isTestMode);
    }

    /// <summary>A recording that couldn't be saved yet is saved by the same button.</summary>
    private void ShowRecordButtons()
    {
        // After a failed save Active is false but HasUnsaved true, so the stop button stays and
        // recording can't begin. An unsaved lesson doesn't count in play mode.
        var canStop = RecordPanelController.Active || (Controller.RecordOrPlay && Controller.HasUnsaved);
        Show("RecordBtn", Controller.RecordOrPlay && !canStop);
        Show("StopRecordBtn", canStop);
    }

    /// <summary>
    /// The name must be that of an entity below the panel; a wrong one fails only when this runs.
    /// </summary>
    private void Show(string name, bool isShown) => Entity.FindDeep(name)!.SetActive(isShown);

    /// <summary>
    /// Adds to the click handlers without replacing any, so it is called from BaseAwake and not
    /// from RefreshUI, which can run again.
    /// </summary>
    private void Bind(string name, Action action) => Entity.FindDeep(name)!.Get<PanelRect>()!.Node.OnClick.Add(action);
}
