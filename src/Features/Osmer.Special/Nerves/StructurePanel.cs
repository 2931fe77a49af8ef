using Newtonsoft.Json.Linq;
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The base of the panels whose bottom part names a tapped structure, describes it and has it read aloud.</summary>
public abstract class StructurePanel : BasePanel
{
    private PanelText _chName = null!, _enName = null!;
    private Entity _modelInfoCtrl = null!;
    private string tappedName = "";

    /// <summary>The layout that the panel was made for.</summary>
    protected bool IsHorizontal { get; } = UIManager.IsHorizontal;

    /// <summary>The structure that was tapped last.</summary>
    protected SubmodelDefinition? _def { get; set; }

    protected BottomItem _description { get; private set; } = null!;

    /// <summary>What the log says before the name of a part that has no text.</summary>
    protected abstract string MissingText { get; }

    /// <summary>In English both lines hold the same name, which is said once.</summary>
    private string Spoken => _chName.Text == _enName.Text ? _enName.Text : $"{_chName.Text.Replace('_', ',')}。{_enName.Text}";

    /// <summary>Hides a panel in both layouts, for the screen may have been turned since it opened.</summary>
    public static void Hide<T>() where T : StructurePanel
    {
        foreach (var layout in "HV") UIManager.HideModule(typeof(T).Name + layout, true);
    }

    public override void Init(object? obj, bool isResume) => ResetBottomMenuEventState();

    public override void RefreshUI() => Describe(_def?.sm_ch_name, _def?.sm_en_name, _def?.sm_description);

    /// <summary>Tells what is chosen here. The parts keep their states themselves.</summary>
    internal virtual StructureChoice Choice => new(_def is null ? null : tappedName, _description.IsSelected);

    /// <summary>Tells of what was chosen, in whatever layout, over parts that are in their states already.</summary>
    internal virtual void Show(StructureChoice choice)
    {
        _def = choice.Structure is null ? null : Find(tappedName = choice.Structure);
        RefreshUI();
        if (choice.IsTextOpen) _description.OpenContent();
        else _description.CloseContent();
    }

    public virtual void ResetBottomMenuEventState()
    {
        _def = null;
        RefreshUI();
    }

    public virtual void OnModelClicked(Entity? obj)
    {
        _def = obj is null ? null : Find(tappedName = obj.Name);
        if (obj is not null && _def is null) EngineLog.Warn(MissingText + obj.Name);
        RefreshUI();
    }

    public void Fayin() => VexaMessageManager.Instance?.SendMessageToRN("fayin", new JObject { ["content"] = Osmer_DirFiles.ToSixteen(Spoken) });

    public virtual void OnBackClick() => Special.CommonLeftControler.Instance.OnHomeClicked(null, isShowTip: true);

    protected virtual SubmodelDefinition? Find(string name) => SubmodelDefined.GetInstance().GetDefByName(name);

    /// <summary>Without a name there is nothing to describe. Only the landscape layout has room to open the text unasked.</summary>
    protected void Describe(string? chinese, string? english, string? text)
    {
        var isShown = chinese is not null;
        (_chName.Text, _enName.Text) = (chinese ?? "", english ?? "");
        _enName.Entity.SetActive(english != chinese);
        _description.SetTxtTypeContent(text ?? "");
        _modelInfoCtrl.SetActive(isShown);
        _description.Entity.SetActive(isShown);
        // What the view is, and how to begin.
        Entity.FindDeep("Opening")?.SetActive(!isShown);
        if (isShown && IsHorizontal) _description.OpenContent();
        else _description.CloseContent();
    }

    protected Entity Part(string name) => Entity.FindDeep(name) ?? throw new InvalidOperationException($"The panel {Entity.Name} has no '{name}'.");

    protected PanelButton Button(string name) => Part(name).Get<PanelButton>()!;

    /// <summary>Makes a button of the bottom part an item, which is marked while it is open.</summary>
    protected BottomItem MakeItem(string name, string? content = null)
    {
        var item = Part(name).AddComponent<BottomItem>();
        (item.routeBtn, item.content) = (Button(name), content is null ? null : Part(content));
        item.AddOpenAndCloseListener(Turned, Turned);
        return item;

        void Turned()
        {
            item.routeBtn.Drawn.Selected = item.IsSelected;
            OnItemTurned(item);
        }
    }

    /// <summary>The tables now have their texts in another language.</summary>
    protected virtual void ReadAgain()
    {
        if (_def is not null) _def = Find(tappedName);
        RefreshUI();
    }

    /// <summary>An item was opened or closed.</summary>
    protected virtual void OnItemTurned(BottomItem item)
    {
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Entity.AddComponent<WaitsBehindScenes>();
        (_chName, _enName) = (Part("AcuName").Get<PanelText>()!, Part("AcuNo").Get<PanelText>()!);
        _modelInfoCtrl = Part("BottomMenu");
        _description = MakeItem("Description", "TextContent");
        _description.contentTxt = Part("Text").Get<PanelText>();
        Button("FaYin").OnClick.Add(Fayin);
        Button("FaYin").Entity.SetActive(HostServices.CanReadAloud);
        Button("button-back").OnClick.Add(OnBackClick);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        ModelClickController.OnSingleClickEvent += OnModelClicked;
        MultiLanguageSystem.Instance.AddUpdateListener(ReadAgain);
    }

    protected override void BaseOnDisable()
    {
        ModelClickController.OnSingleClickEvent -= OnModelClicked;
        MultiLanguageSystem.Instance.RemoveUpdateListener(ReadAgain);
        base.BaseOnDisable();
    }
}
