using System.Numerics;
using Osmer.Courseware;
using Osmer.Ui;
using Osmer.Viewer.Pens;

namespace Osmer.Module;

/// <summary>The menu at the pointer: over a deck it pages, opens the pens and leaves; elsewhere it copies the view for a slide.</summary>
public sealed class RKeyPanelH : BasePanel
{
    private const int CopyPictureText = 5002;
    private const int CopyLinkText = 5003;
    private const int LightPenText = 5004;
    private const int CloseLightPenText = 5005;
    private const int PaintPenText = 5006;
    private const int ClosePaintPenText = 5007;

    /// <summary>From the pointer, and from the window's edges.</summary>
    private const float Distance = 16;

    private readonly HostCommands commands = HostCommands.Current;
    private object? copiedView;

    /// <summary>Above the player, below alerts.</summary>
    public override int depth
    {
        get => base.depth;
        set => base.depth = PanelCanvas.AlertOrder - 2;
    }

    private static RKeyPanelCtrl Ctrl => RKeyPanelCtrl.Instance;

    public override void Init(object? obj, bool isResume)
    {
        copiedView = FrontView.Identity;
        RefreshUI();
        if (obj is Vector3 position) SetPanelPosition(position);
    }

    public override void RefreshUI()
    {
        var page = PPTController.Instance is { isOpenPPT: true } player ? player.pageNum : 0;
        Show(page == 0, "CopyToPPT");
        Show(page > 0, "LightPen", "PaintPen", "ExitPPT", "AbovePens", "BelowPens");
        Show(page > 1, "FristPage", "LastPage");
        Show(page == 1 || (page > 1 && page < PPTGlobal.SLIDE_SUM), "NextPage", "EndPage");
        Label("CopyToPPT", PPTSetting.GetPPTModel() == PPTSetting.PictureMode ? CopyPictureText : CopyLinkText);
        Label("LightPen", Ctrl.OpenPen == PenMode.LightPen ? CloseLightPenText : LightPenText);
        Label("PaintPen", Ctrl.OpenPen == PenMode.print ? ClosePaintPenText : PaintPenText);
    }

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Node("Mask").OnClick.Add(OnClose);
        Node("Mask").Parent!.Escape = OnClose;
        Bind("CopyToPPT", () => CopyBookMark.Instance.copyToPPT());
        Bind("NextPage", () => PPTController.Instance?.nextAni(false));
        Bind("LastPage", () => PPTController.Instance?.lastSlide());
        Bind("FristPage", () => PPTController.Instance?.ToFirst());
        Bind("EndPage", () => PPTController.Instance?.ToLast());
        Bind("LightPen", () => Ctrl.TogglePen(PenMode.LightPen));
        Bind("PaintPen", () => Ctrl.TogglePen(PenMode.print));
        Bind("ExitPPT", () => PPTGlobal.pptPlayerPcPanel?.ExitButton());
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        Ctrl.OnRefreshUI += RefreshUI;
        MultiLanguageSystem.Instance.AddUpdateListener(RefreshUI);
        commands.Coming += MakeWay;
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        Ctrl.OnRefreshUI -= RefreshUI;
        MultiLanguageSystem.Instance.RemoveUpdateListener(RefreshUI);
        commands.Coming -= MakeWay;
    }

    /// <summary>It copies the view over which it was opened, and no other. Over a deck, bodies come and go behind it.</summary>
    protected override void OnUpdate()
    {
        if (PPTController.Instance is null && (ViewSwitch.Current.IsOpening || !Equals(copiedView, FrontView.Identity))) OnClose();
    }

    /// <summary>Pages that the host opens may leave the view where it is, and lie over it.</summary>
    private void MakeWay(ReactMessage.SceneReactMessage command)
    {
        if (commands.TakesScreen(command)) OnClose();
    }

    private void SetPanelPosition(Vector3 position)
    {
        var (ui, panel) = (UIManager.Ui, Node("Panel"));
        ui.Update();
        var furthest = Vector2.Max(Vector2.Zero, ui.Pages.Size - panel.Size - new Vector2(Distance));
        panel.Position = Vector2.Clamp(ui.PageFromScreen(position.AsVector2()) + new Vector2(Distance, 0), Vector2.Zero, furthest);
    }

    private void Bind(string name, Action action) => Node(name).OnClick.Add(() =>
    {
        OnClose();
        action();
    });

    private void Show(bool isShown, params string[] names)
    {
        foreach (var name in names) Node(name).Visible = isShown;
    }

    private void Label(string name, int text) => ((UiButton)Node(name)).Title = MultiLanguageSystem.Instance.GetTxtContent(text);

    private UiObject Node(string name) => Entity.FindDeep(name)!.Get<PanelRect>()!.Node;
}
