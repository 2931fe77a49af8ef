using Newtonsoft.Json.Linq;
using Osmer.Information;
using Osmer.Ui;
using Osmer.Viewer.Relations;

namespace Osmer.Module;

/// <summary>Shows a plain message, or a structure with its names and tabs, where no scene has a panel for it; it can fold to a back button.</summary>
public abstract class ModelMessagePanel : BasePanel
{
    private const int Order = 1;

    private Entity sR = null!;
    private PanelText SimpleContent = null!;
    private PanelButton BackBtn = null!;
    private (bool IsMulti, bool IsAny) knownSelection;
    private bool isFoldedForSubView;
    private string shown = "";

    /// <summary>The structure and the tab from which a sub view was opened.</summary>
    private (string Name, int Tab) left;

    /// <summary>The place of the open tab; -1 when none is.</summary>
    public int OpenTab
    {
        get => sR.ActiveSelf ? Tabs.OpenPlace : -1;
        set
        {
            // The row may be new, and the tab far down in it.
            PanelRect.Of(Entity).LayoutNow();
            Tabs.SetMenuItemList(value);
        }
    }

    /// <summary>The sub view for which it was folded has been left: in this frame it unfolds.</summary>
    internal bool IsComingBack => IsFolded && isFoldedForSubView && SceneManagement.instance.CurrentSubScene is null;

    protected static ModelMessageController Controller => ModelMessageController.Instance;

    protected PanelText Chinese { get; private set; } = null!;

    /// <summary>In English the first line has the English name, and this one the Chinese.</summary>
    protected PanelText English { get; private set; } = null!;

    protected string EnglishName { get; private set; } = "";

    /// <summary>Names the structures that a tab relates to this one; only landscape has room for it.</summary>
    protected PanelText? TieleContent { get; private set; }

    private protected MessageTabs Tabs { get; private set; } = null!;

    private protected ContentBlocks Blocks { get; private set; } = null!;

    private static bool IsMultiSelecting => ModelControll.instance is { is_multi_Mode: true };

    private static (bool IsMulti, bool IsAny) Selection => (IsMultiSelecting, ModelControll.instance?.getLastChoose() is not null);

    private bool IsFolded => BackBtn.Entity.ActiveSelf;

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        if (!isResume) RefreshUI();
        depth = Order;
    }

    public override void RefreshUI()
    {
        knownSelection = Selection;
        if (Controller is { SimpleMsg: "", message_data: { } structure }) Show(structure, Controller.modelMenus ?? []);
        else SetMessage(Controller.SimpleMsg);
        MakeRoomForSeveral(sR, IsMultiSelecting);
    }

    /// <summary>Shows a text instead of the structure, which stays as it is behind it.</summary>
    public void SetMessage(string text)
    {
        SimpleContent.Text = text;
        SimpleContent.Entity.Parent!.SetActive(text.Length > 0);
        sR.SetActive(false);
    }

    /// <summary>Folds to the back button, until that is pressed.</summary>
    public void HideMainMessagePanel()
    {
        // What was opened may have put the panel away already; nothing could unfold it then.
        if (!Entity.ActiveInHierarchy) return;
        left = (shown, Tabs.OpenPlace);
        sR.SetActive(false);
        SetFolded(true);
    }

    /// <summary>Brings back what was shown before, and leaves the sub view.</summary>
    public void BackModelMessagePanel()
    {
        Unfold();
        VexaMessageManager.Instance?.ReactToPcMessage(ReactMessage.SceneReactMessage.back, "");
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        sR = Entity.Find("ModelMsg")!;
        // As a tap beside the body does.
        ((UiComponent)PanelRect.Of(sR).Node).Escape = () => ModelClickController.instance?.singleClick(null);
        Chinese = sR.FindDeep(nameof(Chinese))!.Get<PanelText>()!;
        English = sR.FindDeep(nameof(English))!.Get<PanelText>()!;
        SimpleContent = Entity.Find("SimpleMessage/Text")!.Get<PanelText>()!;
        TieleContent = Entity.Find("TitleMessage/Text")?.Get<PanelText>();
        BackBtn = Entity.Find(nameof(BackBtn))!.Get<PanelButton>()!;
        BackBtn.OnClick.Set(BackModelMessagePanel);
        Tabs = new MessageTabs(sR, tab => ShowTitle(tab?.content is XGSJContent supply ? supply.title : ""));
        Blocks = new ContentBlocks(sR, HideMainMessagePanel);
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        Controller.OpenSubScene += HideMainMessagePanel;
        Controller.HideMainMessagePanelEvent += HideMainMessagePanel;
        Controller.BackModelMessagePanelEvent += BackModelMessagePanel;
        ModelMessageController.ChangeShotHideUI_Panel(Entity, true);
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        Controller.OpenSubScene -= HideMainMessagePanel;
        Controller.HideMainMessagePanelEvent -= HideMainMessagePanel;
        Controller.BackModelMessagePanelEvent -= BackModelMessagePanel;
        ModelMessageController.ChangeShotHideUI_Panel(Entity, false);
        if (IsFolded) SetFolded(false);
        left = default;
    }

    protected override void OnLateUpdate()
    {
        var scenes = SceneManagement.instance;
        PanelRect.Of(Entity).Node.Visible = IsFolded || !(OlderViews.Current.IsCovered || UIFunction.instance is { isMan: true });
        // Most sub views have tools with a way back of their own.
        BackBtn.Drawn.Visible = IsFolded && UIFunction.instance is not { Canvas.Canvas_publicTools.ActiveInHierarchy: true };
        if (IsFolded) FollowSubView(scenes.CurrentSubScene is not null);
        else if (GetType().Name != UIManager.PanelNameOf<ModelMessagePanel>()) Controller.ShowModelMessage(false);
        else if (knownSelection != Selection) FollowSelection();
    }

    /// <summary>Makes the tabs that the form shows.</summary>
    protected virtual void AddTabs(List<ModelMenu> menus)
    {
        foreach (var menu in menus.Where(menu => menu.type == MenuType.text || !Controller.ShowMainMessageMenuTypeText)) AddTab(menu);
    }

    /// <summary>Makes one tab, with what it shows or does.</summary>
    protected virtual void AddTab(ModelMenu menu)
    {
        switch (menu.content)
        {
            case SingleVideoContent video:
                Tabs.AddAction(menu, () => HostServices.PlayVideo(video.title, video.video_url));
                break;
            case SSPContent origin:
                Tabs.AddAction(menu, () => SetSSP(origin));
                break;
            default:
                Tabs.Add(menu, menu.content switch
                {
                    BZJGXTContent landmarks => Blocks.SetNBZJGXTContent(landmarks),
                    VideoListContent videos when menu.type == MenuType.videoList => Blocks.SetVideoListContent(videos),
                    AnimationContent animations => Blocks.SetAnimationContent(animations),
                    _ => null,
                });
                break;
        }
    }

    /// <summary>The list of several parts stands in the panel's place, or no longer.</summary>
    protected virtual void MakeRoomForSeveral(Entity structure, bool isOn)
    {
        if (isOn) structure.SetActive(false);
    }

    /// <summary>A structure has come on show.</summary>
    protected virtual void OnShown(string modelName)
    {
    }

    private void Show(JObject structure, List<ModelMenu> menus)
    {
        SetMessage("");
        ShowTitle("");
        sR.SetActive(true);
        var (name, first, second) = (Json.TextOf(structure["ModelName"]), Json.TextOf(structure["Chinese"]), Json.TextOf(structure["English"]));
        Chinese.Text = SideNames.WithSide(first, name);
        EnglishName = SideNames.WithSide(second, name);
        English.Text = first == second ? SideNames.WithSide(CurrentStructures.FindChineseName(name, first), name) : EnglishName;
        Tabs.Clear();
        Blocks.Clear();
        AddTabs(menus);
        shown = name;
        // Whoever reads about something else in between has come home.
        if (name != left.Name && !IsFolded) left = default;
        Tabs.SetMenuItemList(IsMultiSelecting ? -1 : name == left.Name ? left.Tab : 0);
        Tabs.SetShown(!IsMultiSelecting);
        OnShown(name);
    }

    /// <summary>The muscle gets a scene of its own; back from there, the panel has its first tab open again.</summary>
    private void SetSSP(SSPContent origin)
    {
        Tabs.SetMenuItemList(0);
        RelatedScenes.OpenOrigin(origin, null);
    }

    private void ShowTitle(string title)
    {
        TieleContent?.Text = title;
        TieleContent?.Entity.Parent!.SetActive(title.Length > 0);
    }

    private void Unfold()
    {
        SetMessage(Controller.SimpleMsg = "");
        sR.SetActive(Chinese.Text.Length > 0);
        ShowTitle("");
        SetFolded(false);
        Controller.ExcuteBackAction();
        Controller.soloSubSceneLimitResetEvent = false;
    }

    /// <summary>The host and the toolbar can leave the sub view too; the back button would then leave the whole view.</summary>
    private void FollowSubView(bool isOpen)
    {
        isFoldedForSubView |= isOpen;
        if (!IsComingBack) return;
        Unfold();
        if (ModelControll.instance?.getLastChooseModelName() is { } name) Controller.ShowModelMessage(PlainStructure.Of(name));
    }

    private void SetFolded(bool isFolded)
    {
        isFoldedForSubView = false;
        BackBtn.Entity.SetActive(isFolded);
        Controller.IsForbidHide = isFolded;
        Controller.SetEnable(!isFolded);
    }

    /// <summary>The list takes the place of one structure; a selection that ends without a tap, as by a reset, takes the panel along.</summary>
    private void FollowSelection()
    {
        var hadList = knownSelection.IsMulti;
        knownSelection = Selection;
        if (hadList || knownSelection.IsMulti) MakeRoomForSeveral(sR, knownSelection.IsMulti);
        if (knownSelection is { IsMulti: false, IsAny: false } && (hadList || Controller.message_data is not null)) Controller.HidePanelWithForbidHideState();
    }
}
