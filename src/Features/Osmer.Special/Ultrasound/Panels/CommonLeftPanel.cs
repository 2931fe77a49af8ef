using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>
/// The working panel of the ultrasound module: it lists a joint's muscles, or tells of one position of the probe.
/// Each layout lists the positions in its own way.
/// </summary>
public abstract class CommonLeftPanel : BasePanel
{
    private JGCSDefinition? info;
    private UIDropdown MuslePanel = null!;

    /// <summary>Of a position: its sonogram with true, how to hold the probe with false; none when neither is open.</summary>
    internal bool? OpenTab { get => Tabs.ShowsSonogram; set => Tabs.ShowsSonogram = value; }

    /// <summary>Only the body and the button that brings the panel back are there.</summary>
    internal bool IsBare { get => !Simple.isOn; set => Simple.isOn = !value; }

    internal bool ListsMuscles
    {
        get => MuslePanel.isShow;
        set
        {
            if (value == MuslePanel.isShow) return;
            if (value) MuslePanel.Show();
            else MuslePanel.Hide();
        }
    }

    private protected ProbeTabs Tabs { get; private set; } = null!;

    protected static JGCSControler Module => JGCSControler.Instance;

    protected static List<JGCSTanTouDefinition> Positions => Module.currListTanTou ?? [];

    private UIToggle Simple => Part("Simple").Get<UIToggle>()!;

    private static CommonLeftControler Controller => CommonLeftControler.Instance;

    /// <summary>The names of the muscle list and of the sonogram's place.</summary>
    protected abstract (string Muscles, string Picture) Names { get; }

    public override void Init(object? obj, bool isResume)
    {
        if (obj is object[] and [int type, .. var rest])
        {
            Controller.btnType = type;
            if (rest.Length > 0) info = rest[0] as JGCSDefinition;
        }

        if (isResume) TakeLanguage();
        else RefreshUI();
    }

    /// <summary>Begins anew, with the first muscle.</summary>
    public override void RefreshUI()
    {
        if (Controller.btnType != MoudleBtnType.JGCS) info = null;
        IsBare = false;
        Part("Joint").SetActive(CommonLeftControler.HostListsJoints);
        Part("Teach").Get<PanelButton>()!.Interactable = ToolbarFeatures.Current.Pens is not null;
        MuslePanel.Entity.SetActive(info is not null);
        ListMuscles();
        ShowMuscle(0);
    }

    internal void ShowMuscle(int index)
    {
        Tabs.Close();
        Module.jGCSTanToudef = null;
        MuslePanel.SetValueWithoutNotify(index);
        SetMode(false);
        OnMusleChanged(index);
    }

    /// <summary>To the overview, or from there home. A tapped probe's animation may still be loading, of which the panel hasn't heard yet.</summary>
    internal void GoBack()
    {
        if (Module.isTanTouShow || JGCSModelCtrl.instance.isJGDH) ShowMuscle(Controller.musleindex);
        else GoHome();
    }

    protected Entity Part(string name) => Entity.FindDeep(name) ?? throw new InvalidOperationException($"The panel {Entity.Name} has no '{name}'.");

    protected void OnClick(string name, Action action) => Part(name).Get<PanelButton>()!.OnClick.Add(action);

    /// <summary>Turns to a position and plays its animation.</summary>
    protected internal void Choose(JGCSTanTouDefinition position)
    {
        TurnTo(position);
        JGCSModelCtrl.instance.ShowTanTou(position);
    }

    /// <summary>Lists the positions of the muscle that has been chosen.</summary>
    protected abstract void ListPositions();

    /// <summary>Shows which position is the present one, and tells nobody.</summary>
    protected abstract void MarkPosition(JGCSTanTouDefinition position);

    /// <summary>Shows what the layout has for a position, or for the overview of a muscle.</summary>
    protected abstract void ShowMode(bool isProbe);

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Entity.AddComponent<WaitsBehindScenes>();
        Tabs = new ProbeTabs(Part("Common"), Part(Names.Picture));
        MuslePanel = Part(Names.Muscles).Get<UIDropdown>()!;
        // The list stands below the control, so that it pushes down what follows.
        var list = MuslePanel.Entity.Parent!.Find("Template")!;
        (MuslePanel.template, MuslePanel.itemText, MuslePanel.isShowBlocker) = (list.Get<PanelRect>(), list.FindDeep("Item Label")!.Get<PanelText>(), false);
        MuslePanel.alphaFadeSpeed = 0;
        MuslePanel.onValueChanged += OnMusleChanged;
        MuslePanel.onShow = MarkMuscleList;
        Simple.onValueChangedbyBool += ShowBody;
        OnClick("BtnBack", GoBack);
        OnClick("Joint", CommonLeftControler.OpenJoinPanel);
        OnClick("Teach", () => UIFunction.instance?.EnterOrExitprintingModel(true));
        OnClick("Reset", Reset);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        SystemManager.OnGameBack += GoBack;
        Controller.OnRefreshUI += RefreshUI;
        Controller.EventTanTouAction += TurnTo;
        Module.OnLoadModelComplete += OnLoadComplete;
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        SystemManager.OnGameBack -= GoBack;
        Controller.OnRefreshUI -= RefreshUI;
        Controller.EventTanTouAction -= TurnTo;
        Module.OnLoadModelComplete -= OnLoadComplete;
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
    }

    protected static void GoHome() => Controller.OnHomeClicked(Module.Close, isShowTip: true);

    private void OnLoadComplete(string nounNo) => RefreshUI();

    private void ListMuscles()
    {
        info = JGCSDefined.GetInstance().list.Find(joint => joint.nounNo == info?.nounNo) ?? info;
        Part("Topic").Find("Label")!.Get<PanelText>()!.Text = info?.nounName ?? "";
        MuslePanel.ClearOptions();
        MuslePanel.AddOptions(Controller.GetMuscleList(info));
    }

    /// <summary>Reads all names and texts again; the muscle, the position and the body stay as they are.</summary>
    private void TakeLanguage()
    {
        if (Module.muscleDef is null || info is null) return;
        ListMuscles();
        MuslePanel.SetValueWithoutNotify(Controller.musleindex);
        Module.GetTantouList(Module.muscleDef = Controller.OnMusleSelect(Controller.musleindex));
        ListPositions();
        ShowBody(!IsBare);
        if (Module.jGCSTanToudef is { } position) TurnTo(position);
    }

    private void MarkMuscleList(bool isOpen)
    {
        MuslePanel.Entity.FindDeep("On")!.SetActive(isOpen);
        MuslePanel.Entity.FindDeep("Off")!.SetActive(!isOpen);
    }

    /// <summary>Leaves only the body and the button that brings the panel back.</summary>
    private void ShowBody(bool isShown)
    {
        if (!isShown) Tabs.CloseSonogram();
        foreach (var part in (Entity[])[Part("Common"), MuslePanel.Entity.Parent!, Part("Teach"), Part("Reset")]) part.SetActive(isShown);
        if (isShown) SetMode(Module.isTanTouShow);
    }

    private void SetMode(bool isProbe)
    {
        MuslePanel.isClickHide = Module.isTanTouShow = isProbe;
        Part("BtnBack").SetActive(isProbe);
        Part("Hint").SetActive(!isProbe && info is not null);
        Tabs.BtnGroup.SetActive(isProbe);
        ShowMode(isProbe);
        MuslePanel.DestroyList();
        MarkMuscleList(false);
        if (!isProbe) MuslePanel.Show();
    }

    private void OnMusleChanged(int index)
    {
        Controller.musleindex = index;
        if ((Module.muscleDef = Controller.OnMusleSelect(index)) is not { } muscle) return;
        Module.GetTantouList(muscle);
        ListPositions();
        JGCSModelCtrl.instance.ShowTanTou(muscle, Positions, isSetCamera: !Module.isTanTouShow);
        if (!Module.isTanTouShow) return;
        if (Positions is [var first, ..]) Choose(first);
        else ShowMuscle(index);
    }

    private void TurnTo(JGCSTanTouDefinition position)
    {
        if (!Module.isTanTouShow) SetMode(true);
        // The listed one is in the language that is set now.
        Module.jGCSTanToudef = position = Positions.Find(listed => listed.jg_tantou_no == position.jg_tantou_no) ?? position;
        MarkPosition(position);
        Tabs.Show(position.def);
    }

    private void Reset()
    {
        if (Module.isTanTouShow) UIFunction.instance?.ResetModel();
        else RefreshUI();
    }
}
