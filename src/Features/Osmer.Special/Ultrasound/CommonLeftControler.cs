using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Special;

/// <summary>What both layouts of the ultrasound panel share, and the way home that the small modules take too.</summary>
public sealed class CommonLeftControler
{
    private const int HomeTitle = 12, HomeQuestion = 13;

    /// <summary>The host's own page covers the body meanwhile.</summary>
    private const float ExitSeconds = 0.5f;

    private bool isAsking;

    public CommonLeftControler()
    {
        ViewSwitch.Current.Asked += CancelExit;
        ViewSwitch.Current.Asked += DropQuestion;
    }

    /// <summary>A probe was tapped on the body, and its animation runs.</summary>
    public event Action<JGCSTanTouDefinition>? EventTanTouAction;

    /// <summary>The panel is to begin anew.</summary>
    public event Action? OnRefreshUI;

    public static CommonLeftControler Instance => ViewerContext.Current.Shared<CommonLeftControler>();

    public static string CommonLeftPanel => UIManager.IsHorizontal ? UIModuleName.CommonLeftPanelH : UIModuleName.CommonLeftPanelV;

    /// <summary>Only the host of this product has a list of joints of its own.</summary>
    public static bool HostListsJoints => InitConfigHandler.currApp == business.somatrix;

    /// <summary>What the panel was opened for; muscles and tabs are there only for <see cref="MoudleBtnType.JGCS"/>.</summary>
    public int btnType { get; set; }

    public int musleindex { get; set; }

    public List<JGCSMuscleDefinition>? listdef { get; private set; }

    public static void OpenVideo(string? url)
    {
        if (!string.IsNullOrEmpty(url))
            VexaMessageManager.Instance?.SendMessageToRN("videoUrl", new JObject { ["videoUrl"] = url });
    }

    public static void OpenJoinPanel()
    {
        if (HostListsJoints) VexaMessageManager.Instance?.SendMessageToRn("guanjie");
    }

    public static void OnPosClicked() => OpenVideo(JGCSControler.Instance.jGCSTanToudef?.def?.jg_location_video_url);

    /// <summary>Leaves for the host's home and then runs the action; with <paramref name="isShowTip"/> only when the person confirms.</summary>
    public void OnHomeClicked(Action? a, bool isShowTip)
    {
        if (ViewerContext.Current.Neighbours.Slides.ShrinkModel()) return;
        var texts = MultiLanguageSystem.Instance;
        isAsking = isShowTip;
        if (!isShowTip)
        {
            Leave();
            return;
        }
        UIManager.ShowAlertModule(
            UIManager.IsHorizontal, texts.GetTxtContent(HomeQuestion), texts.GetTxtContent(HomeTitle),
            texts.GetTxtContent(Answers.Leave), texts.GetTxtContent(Answers.Stay), Leave, () => isAsking = false);

        void Leave()
        {
            (isAsking, btnType) = (false, 0);
            SendMessage();
            a?.Invoke();
        }
    }

    /// <summary>Something else has been opened: a home event that is still to come would take it away.</summary>
    public void CancelExit() => Tick.RemoveTimeoutInvoke(ExitScene);

    public JGCSMuscleDefinition? OnMusleSelect(int i) => listdef?.ElementAtOrDefault(i);

    /// <summary>The names of a joint's muscles, in the order of their ids.</summary>
    public List<OptionData> GetMuscleList(JGCSDefinition? def)
    {
        listdef = JGCSMuscleDef.GetInstance().GetListMuscle(def)?.OrderBy(muscle => muscle.id).ToList();
        if (listdef is null) osmer_log.error_log("JGCSMuscleDefinition  is null");
        return listdef?.ConvertAll(muscle => new OptionData(muscle.jg_muscle_ch_name)) ?? [];
    }

    public void BordcastTanTouMessage(JGCSTanTouDefinition info) => EventTanTouAction?.Invoke(info);

    /// <summary>It is for whoever changes the muscles while the panel is open.</summary>
    [Offered]
    public void RefreshUI() => OnRefreshUI?.Invoke();

    /// <summary>The question was about the view before; a yes would leave the new one.</summary>
    private void DropQuestion()
    {
        if (isAsking) UIManager.HideModule(UIManager.IsHorizontal ? UIModuleName.TipDialogPanelH : UIModuleName.TipDialogPanelV, true);
        isAsking = false;
    }

    private void SendMessage()
    {
        CancelExit();
        if (PublicData.instance?.vevaNoun?.sceneType == SceneTYPE.JGCS) ExitScene();
        else Tick.AddTimeoutInvoke(ExitScene, ExitSeconds);
        VexaMessageManager.Instance?.SendMessageToRn(FrameWorkMessage.BackHome, "");
    }

    private void ExitScene()
    {
        JGCSControler.Instance.HideAll();
        SystemManager.DispatchGameHome();
    }
}
