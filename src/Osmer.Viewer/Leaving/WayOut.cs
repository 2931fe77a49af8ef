using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Leaving;

/// <summary>What both exit functions do: remove the scene, at once or after asking, and send the host to its list of views.</summary>
public sealed class WayOut(ExitMode mode = ExitMode.showTip)
{
    /// <summary>The text for when nothing would be lost.</summary>
    public const int QuestionText = 13;

    /// <summary>The text for when a recording ends with it.</summary>
    public const int RecordingText = 4810;

    private const int TitleText = 12;

    private Question? question;
    private Routine? watch;

    public ExitMode Mode { get; private set; } = mode;

    /// <summary>The layout in which the question is asked.</summary>
    public bool IsHorizontal { get; set; }

    /// <summary>The scene is on its way out already.</summary>
    public bool ShotDisablePhysicalKey { get; private set; }

    public bool isTipShowing => question is not null;

    private static SceneManagement Scenes => SceneManagement.instance;

    public static bool IsHome(RnVexaMessage message) => message.MessageType == ReactMessage.SceneReactMessage.JlClickShouYe;

    /// <summary>What becomes of what is under way in the view in front, as the number of a question.</summary>
    private static int Consequence => UnsavedWork.Current.QuestionText ?? (ViewerContext.Current.Neighbours.Recorder.Active ? RecordingText : QuestionText);

    /// <param name="question">The number of the text; without it, leaving ends the view in front.</param>
    public static Question MakeQuestion(Action leave, Action? stay, int? question = null) =>
        new(Text(TitleText), Text(question ?? Consequence), Text(Answers.Leave), Text(Answers.Stay), leave, stay);

    /// <summary>Takes in a command to an exit function, and tells whether it asks to leave.</summary>
    /// <param name="heedsHome">Whether the host's home command counts now.</param>
    public bool Hear(SceneMessageCMD command, object? parameter, Func<bool> heedsHome)
    {
        if (command == SceneMessageCMD.IsExitToRN && parameter is ExitMode wanted) Mode = wanted;
        return command == SceneMessageCMD.ExitCurrentState
            || (command == SceneMessageCMD.ReactNativeMessage && parameter is RnVexaMessage message && IsHome(message) && heedsHome());
    }

    /// <summary>Leaves a scene as the mode says.</summary>
    /// <param name="toModelLib">The way to the host's list, of which the two functions tell it with different words.</param>
    public void Take(BaseOsmerScene scene, Action toModelLib)
    {
        // Its page may still be sliding away.
        if (scene.IsLeaving) return;
        switch (Mode)
        {
            case ExitMode.Null:
                osmer_log.error_log("无效退出！");
                break;
            case ExitMode.remove:
                RemoveScene();
                break;
            case ExitMode.removeToModelLib:
                toModelLib();
                break;
            // A view that a deck shows stays; it only goes back into its frame.
            case ExitMode.removeToPPTPlay:
                ViewerContext.Current.Neighbours.Slides.ShrinkModel();
                break;
            case ExitMode.showTip:
                Ask(IsHorizontal);
                break;
        }
    }

    public void RemoveScene()
    {
        if (ShotDisablePhysicalKey) return;
        ShotDisablePhysicalKey = true;
        Tick.StartTasklingInvoke(Scenes.RemoveSceneSync(null));
    }

    public static void LeaveToModelLib()
    {
        Tick.StartTasklingInvoke(Scenes.RemoveSceneSync(null));
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage("ClickModelLibBack", null, reply => osmer_log.osmer_write_log($"message : {reply}")));
        osmer_log.osmer_write_log("点击了返回按钮");
    }

    /// <summary>Asks whether to leave; until the question has ended, no page takes a touch.</summary>
    public void Ask(bool isHorizontal)
    {
        if (question is { IsOpen: true }) return;
        EndQuestion();
        osmer_log.error_log("禁用点击");
        Scenes.CancelAvoidDoubleClickEvent();
        ViewerContext.Current.Neighbours.Ui.SetPagesTouchable(false);
        question = MakeQuestion(Leave, EndQuestion);
        question.Ask(isHorizontal);
        watch = Tick.StartTasklingInvoke(Watch(question));
    }

    public void EndQuestion()
    {
        if (question is not { } asked) return;
        question = null;
        watch?.Stop();
        asked.Withdraw();
        ViewerContext.Current.Neighbours.Ui.SetPagesTouchable(true);
    }

    private static string Text(int id) => MultiLanguageSystem.Instance.GetTxtContent(id);

    private void Leave()
    {
        EndQuestion();
        ViewerContext.Current.Neighbours.Recorder.Close();
        LeaveToModelLib();
    }

    /// <summary>Another alert may take the question's place, and then no answer ever comes.</summary>
    private IEnumerator<Step?> Watch(Question asked)
    {
        yield return Step.Until(() => !asked.IsOpen);
        EndQuestion();
    }
}
