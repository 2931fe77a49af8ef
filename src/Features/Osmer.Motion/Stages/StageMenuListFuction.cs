using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>Lists the stages of a movement with their joints: a stage plays alone, a joint opens its details.</summary>
public sealed class StageMenuListFuction(PhasesAnimationModelView view, FunctionID fid, bool defaultEventActive) : BaseModelFunction(view, fid, defaultEventActive)
{
    private const string Package = "AnimLeftMenu";
    private const int Order = 10;

    private readonly List<(OsmerAnimRelationDefinition Stage, UiButton Button)> StageGBtnlist = [];
    private UIGcomponentAgent _currentGcomponent = null!;
    private TopMenuInfoCom? topInfo;
    private bool isListOpen;

    /// <summary>Opens and closes the list in portrait; in landscape it always stands.</summary>
    private UiController? SwitchControl;

    /// <summary>The stage that plays alone, and whether the list is open in the layout that can close it.</summary>
    public override object? Kept
    {
        get => (StageGBtnlist.Find(entry => entry.Button.Selected).Stage?.AmNo, SwitchControl is null ? isListOpen : SwitchControl.SelectedIndex != 0);
        set
        {
            if (value is not (var stage, bool isOpen)) return;
            Mark(StageGBtnlist.Find(entry => entry.Stage.AmNo == stage as string).Stage);
            isListOpen = isOpen;
            SwitchControl?.SelectedIndex = isOpen ? 1 : 0;
        }
    }

    protected override bool OpensByCommand => true;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        _currentGcomponent = UiManager.CreateGcomponentAgent(this, Package, isHorizontal ? "LeftTreeMenuH2" : "LeftTreeMenuV2", true, UIDisplayArea.Left, Order, AnchorPoint.Null);
        var panel = _currentGcomponent.TargetPanel;
        SwitchControl = panel.GetController("playTransition");
        SwitchControl?.OnChanged.Set(FollowSwitch);
        var stages = view.GetPhasesInfo();
        // A joint of a stage that was opened by its number has none.
        var menu = panel.Require<UiComponent>("menu");
        menu.Visible = stages.Count > 0;
        foreach (var stage in stages) AddStage(menu.Require<UiList>("list"), stage, stage == stages[^1]);
        topInfo = panel.GetChild<TopMenuInfoCom>(nameof(topInfo));
        // In portrait the sheet names the movement, and this only its present stage.
        topInfo?.Say(() => topInfo.RefrashTitle(isHorizontal ? view.GetRelationDefinition()?.AmChName ?? view.GetNounName() : ""));
        _currentGcomponent.ChangeColor();
    }

    /// <summary>It takes its place in its area, where the panel of a tapped part covers it for a while. A joint that was opened by its number has its own panel there.</summary>
    public override void WaitForUIInstanceAndDataLoad()
    {
        if (view.GetPhasesInfo().Count > 0) _currentGcomponent.Show();
        else _currentGcomponent.Hide();
    }

    public override void UiDisplay(bool visible) => _currentGcomponent.Display(visible);

    public override void FreeScreenCenterBySystem() => CloseList();

    public void CloseList() => SwitchControl?.SelectedIndex = 0;

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.CancelSelect or SceneMessageCMD.SimpleSelectModelRMUpdate:
                CloseList();
                break;
            case SceneMessageCMD.UnChooseAnimationStage:
                Mark(null);
                break;
            case SceneMessageCMD.AnimationProgress when SwitchControl is not null && para is string text && MotionProgress.Parse(text).Name is { Length: > 0 } stage:
                topInfo?.RefrashTitle(stage);
                break;
        }
    }

    private UiButton AddButton(UiList list, string item, OsmerAnimRelationDefinition node, Action chosen)
    {
        var button = (UiButton)list.AddChild(UIManager.Ui.Packages.Create(Package, item));
        (button.Name, button.Data) = (node.AmNo, node);
        button.Say(() =>
        {
            _ = view.GetRelationDefinition();
            button.Title = node.AmChName;
        });
        button.OnClick.Set(chosen);
        return button;
    }

    private void AddStage(UiList blocks, OsmerAnimRelationDefinition stage, bool isLast)
    {
        var block = (UiComponent)blocks.AddItemFromPool();
        block.Require<UiShape>("line").Visible = !isLast;
        var list = block.Require<UiList>("list");
        StageGBtnlist.Add((stage, AddButton(list, "FirstNodeItem", stage, () => OnStageClick(stage))));
        foreach (var joint in stage.Children) AddButton(list, "JointItem", joint, () => PhasesAnimationModelView.IntoMotionDetailScene(joint));
    }

    private void OnStageClick(OsmerAnimRelationDefinition stage)
    {
        var wasChosen = StageGBtnlist.Exists(entry => ReferenceEquals(entry.Stage, stage) && entry.Button.Selected);
        Mark(wasChosen ? null : stage);
        SendMessageInModelView(FunctionID.All, wasChosen ? SceneMessageCMD.UnChooseAnimationStage : SceneMessageCMD.ChooseAnimationStage, stage.AmNo);
        if (!wasChosen) view.ChangeStage(stage);
    }

    private void Mark(OsmerAnimRelationDefinition? chosen) => StageGBtnlist.ForEach(entry => entry.Button.Selected = ReferenceEquals(entry.Stage, chosen));

    private void FollowSwitch()
    {
        var isOpen = SwitchControl!.SelectedIndex != 0;
        if (isOpen) OccupyScreenCenter(this);
        else FreeScreenCenter(this);
        topInfo?.Visible = !isOpen;
    }
}
