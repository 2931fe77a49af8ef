using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The list of the joints that can be examined by ultrasound.</summary>
public sealed class JGCSPanel : BasePanel
{
    private readonly List<JGCSItem> listJointItem = [];

    public override void Init(object? obj, bool isResume)
    {
        VexaMessageManager.Instance?.ColseLoadingByRN();
        RefreshUI();
    }

    public override void RefreshUI()
    {
        var joints = JGCSDefined.GetInstance().list;
        var template = Entity.Find("JoinBg/Scroll View/Viewport/Content/Default")!;
        while (listJointItem.Count < joints.Count) listJointItem.Add(template.Clone(template.Parent).AddComponent<JGCSItem>());
        foreach (var (place, item) in listJointItem.Index())
        {
            item.Entity.SetActive(place < joints.Count);
            if (place < joints.Count) item.Init(joints[place]);
        }
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Entity.Find("JoinBg/Title/CloseButton")!.Get<PanelButton>()!.OnClick.Add(OnCloseClick);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        SystemManager.OnGameBack += OnCloseClick;
        HostCommands.Current.Coming += MakeWay;
        JGCSControler.Instance.OnRefreshUI += RefreshUI;
        MultiLanguageSystem.Instance.AddUpdateListener(RefreshUI);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        SystemManager.OnGameBack -= OnCloseClick;
        HostCommands.Current.Coming -= MakeWay;
        JGCSControler.Instance.OnRefreshUI -= RefreshUI;
        MultiLanguageSystem.Instance.RemoveUpdateListener(RefreshUI);
    }

    /// <summary>The list may be asked for once more, as when the window has turned.</summary>
    private static void MakeWay(ReactMessage.SceneReactMessage command)
    {
        if (command != ReactMessage.SceneReactMessage.OpenJGCSPanel && HostCommands.Current.IsSeenOverView(command)) JGCSControler.Instance.CloseList();
    }

    /// <summary>Back to what somebody has made in the view below, or to the joint that is being examined; without either, home.</summary>
    private void OnCloseClick()
    {
        if (!JGCSControler.Instance.ReturnBelow()) CommonLeftControler.Instance.OnHomeClicked(null, isShowTip: true);
    }
}
