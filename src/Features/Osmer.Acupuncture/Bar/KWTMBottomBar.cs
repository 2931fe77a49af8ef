using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>The strip that names what was picked last and has a button for each of its contents.</summary>
public abstract class KWTMBottomBar : Component
{
    internal const string Package = "KWTMBottom";

    private const int HomeText = 2, BackText = 5;

    private UiComponent root = null!, strip = null!, listView = null!;
    private UiButton? backItem;
    private int backItemText;
    private string? chosenText;

    public bool IsHorizontal { get; } = UIManager.IsHorizontal;

    /// <summary>One of <see cref="BarPage"/>, or empty before anything was shown.</summary>
    public string currSence { get; set; } = "";

    public BarMenu? menuList { get; private set; }

    public List<KWTMMenuItem> listContent { get; } = [];

    /// <summary>The titles of contents that get no button.</summary>
    public List<string> FilterMenuList { get; } = [];

    public KWTMMenuItem? XunxingMenuItem => ItemOf(KWTMMenuItem.InnerCourse);

    /// <summary>The kind of the text that is open, or empty.</summary>
    public string OpenText
    {
        get => TextContent.active ? listContent.Find(item => item is { isChoosed: true, IsSwitch: false })?.Kind ?? "" : "";
        set
        {
            if (OpenText == value) return;
            if (value.Length > 0) ItemOf(value)?.clickMenu();
            else this.CloseTexts();
        }
    }

    /// <summary>
    /// The kind of the text that somebody has opened, or empty when he has closed it; nothing as long as the layout decides, for what opens
    /// by itself in one layout doesn't in the other.
    /// </summary>
    internal string? ChosenText
    {
        get => (chosenText is null && OpenText == FirstText) || ZhiPeiContent.active ? null : OpenText;
        set
        {
            if (value is not null) OpenText = chosenText = value;
        }
    }

    /// <summary>The kind of the content that opens by itself, or empty.</summary>
    internal string FirstText => IsHorizontal && listContent is [{ Kind: not KWTMMenuItem.Section and var kind }, ..] ? kind : "";

    public BarTitle Title { get; private set; } = null!;

    public TextContent TextContent { get; private set; } = null!;

    public ZhiPeiContent ZhiPeiContent { get; private set; } = null!;

    public PouMianContent PouMianContent { get; private set; } = null!;

    public Action? PoumianOpenEvent { get; set; }

    public Action? PoumianCloseEvent { get; set; }

    public Action<bool>? SetNeiBuXunXingEvent { get; set; }

    /// <summary>The bar stepped aside for the pen or the clear view.</summary>
    public bool ButtonBrushState { get; internal set; }

    internal BarMemory Last { get; } = new();

    internal WayOut WayOut { get; } = new();

    internal ResRelationDao Relations { get; } = new ResRelationDaoImpl();

    private protected PanelParts Parts { get; private set; } = null!;

    [Offered]
    public bool IsBottomInfoPanelShow() => strip.Visible;

    public KWTMMenuItem? ItemOf(string kind) => listContent.Find(item => item.Kind == kind);

    /// <summary>Shows a title with its buttons; in landscape the first one opens by itself, unless it is a section.</summary>
    /// <param name="opensFirst">Without it no text opens, nor is one read aloud.</param>
    public void initMenu(BarMenu? menu, bool opensFirst = true)
    {
        (menuList, chosenText) = (menu, null);
        closeSubWin();
        Title.Show(menu?.Name ?? "", menu?.Code ?? "");
        listContent.Clear();
        listView.RemoveChildren(dispose: true);
        if (!IsHorizontal) AddBackItem();
        listContent.AddRange((menu?.Groups ?? []).Where(group => !FilterMenuList.Contains(group.Key)).Select(group => new KWTMMenuItem(group, RefashMenuItemList)));
        foreach (var item in listContent) listView.AddChild(item.Button);
        strip.Visible = Title.IsShown || listView.ChildCount > 0;
        if (ItemOf(KWTMMenuItem.Section) is { } section) SectionImage.Prepare(section.Row.Text("content"));
        if (opensFirst && FirstText.Length > 0) selectOne(0);
    }

    /// <summary>Counts the contents; the back button of the portrait layout is none.</summary>
    public void selectOne(int index) => listContent.ElementAtOrDefault(index)?.clickMenu();

    /// <summary>Opens the content of a clicked button, and releases the others that are no switches.</summary>
    public void RefashMenuItemList(KWTMMenuItem? clicked)
    {
        foreach (var item in listContent.Where(item => item != clicked && !item.IsSwitch)) item.isChoosed = false;
        if (clicked is null) return;
        if (clicked.Kind != KWTMMenuItem.TrappingMuscles && currSence != BarPage.Structure) hidePanelB();
        showContent(clicked);
    }

    public void closeSubWin() => TextContent.close();

    public void hidePanelB()
    {
        ZhiPeiContent.close();
        Last.Structure = null;
    }

    public void clearAllData()
    {
        this.CloseSection();
        (Last.BeforeSubPage, menuList) = (null, null);
        closeSubWin();
        hidePanelB();
        strip.Visible = false;
    }

    /// <summary>Steps aside or comes back with all as it was; of a section only the list does.</summary>
    public void hideShowUI(bool active)
    {
        ButtonBrushState = !active;
        if (PouMianContent.active) PouMianContent.ShowList(active);
        root.Visible = active || PouMianContent.active;
    }

    /// <summary>Takes back a hiding or fading by the bar's own buttons; false when there was none.</summary>
    public virtual bool handleHideSelectBtnState() => false;

    /// <summary>Forgets such a hiding or fading.</summary>
    internal virtual void ForgetHideAndFade()
    {
    }

    /// <summary>What is selected was hidden or faded when the bar came.</summary>
    internal virtual void NoteHideAndFade()
    {
    }

    /// <summary>Marks the hide button (0), the fade button (1) or neither.</summary>
    public virtual void selectUI(int index)
    {
    }

    protected override void OnCreated()
    {
        root = UIManager.Ui.Packages.Create(Package, IsHorizontal ? "BarH" : "BarV");
        ((UiComponent)Entity.Get<PanelRect>()!.Node).AddChild(root);
        Parts = new PanelParts(root);
        (strip, listView) = (Parts.Require<UiComponent>("Strip"), Parts.Require<UiComponent>("BottomMenu"));
        Title = new BarTitle(Parts);
        TextContent = new TextContent(Parts, () => RefashMenuItemList(null));
        ZhiPeiContent = new ZhiPeiContent(Parts, () => RefashMenuItemList(null));
        PouMianContent = new PouMianContent(Parts, (key, name) => this.initPouMianMenu(key, name), () => this.ShowPointOfSection(), () => this.PouMianBack());
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    protected override void OnUpdate() => PouMianContent.Follow(World.Input);

    protected override void OnDisabled() => PouMianContent?.HidePicture();

    protected override void OnDestroyed()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        // Its sub view would count as open for ever.
        if (SceneManagement.instance.CurrentSubScene is { SceneType: SceneTYPE.POUMIAN }) SceneManagement.instance.ClearCurrentSubScene();
        PouMianContent?.End();
        WayOut.EndQuestion();
    }

    /// <summary>Only the texts change: building the buttons anew would open the first one and lose the switches.</summary>
    private void TakeLanguage()
    {
        Last.ReadAgain();
        ZhiPeiContent.ReadAgain();
        PouMianContent.ReadAgain();
        backItem?.Title = MultiLanguageSystem.Instance.GetTxtContent(backItemText);
        if (menuList?.Source is null) return;
        menuList = menuList.ReadAgain();
        Title.Show(menuList.Name, menuList.Code);
        foreach (var item in listContent) item.TakeTexts(menuList);
        if (TextContent.active && listContent.Find(item => item is { isChoosed: true, IsSwitch: false }) is { } open) TextContent.initData(open);
    }

    private void showContent(KWTMMenuItem item)
    {
        var content = item.Row.Text("content");
        closeSubWin();
        switch (item.Row.Text("type"))
        {
            case MenuType.text:
                ZhiPeiContent.close();
                TextContent.initData(item);
                if (item.isChoosed) TalkBackVoice.Instance?.OnVoiceSendHandle("acuText", null, $"{Title.AcuName}  {content}", true);
                break;
            case MenuType.video:
                BarHost.Send("videoUrl", new JObject { ["videoUrl"] = content });
                item.isChoosed = false;
                break;
            case MenuType.xunhuan:
                SetNeiBuXunXingEvent?.Invoke(item.isChoosed);
                break;
            case MenuType.PouMian:
                this.handlePouMian(content);
                break;
            case var type:
                this.OpenEntrapmentContent(type, content);
                break;
        }
    }

    private void AddBackItem()
    {
        (backItemText, var icon) = currSence is BarPage.Section or BarPage.Entrapment or BarPage.Regions or BarPage.Structure ? (BackText, "back") : (HomeText, "home");
        backItem = KWTMMenuItem.MakeButton("BackItem", MultiLanguageSystem.Instance.GetTxtContent(backItemText), icon);
        backItem.OnClick.Add(() => this.clickBack());
        listView.AddChild(backItem);
    }
}
