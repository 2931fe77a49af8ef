/*
 * Fills the panel next to a moving muscle and leads from one animation to another. The constructor
 * takes over what the scene before handed on, and WaitForUIInstanceAndDataLoad builds the list,
 * the tabs and the first choice once panel and data are there. Selection messages then go through
 * Choose to ShowChosen, which keeps the hide switches, the tabs and the title on the same part.
 * Another animation means another scene: SwitchTo hands on the list and the chosen muscle, then
 * opens it in place of this one.
 */
using Newtonsoft.Json.Linq;
using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The information panel beside a moving muscle: the chosen muscle, the animations that it has, and the text and the roles of the one that plays.</summary>
public sealed class AnimModelMessageFunction : ModelMessageFunction
{
    private const string ListKey = "animListData", ChosenKey = "chooseModelData";
    private const int PanelOrder = 30;

    private readonly AnimationModelView modelView;
    private readonly JObject? currentChooseModelData;
    private List<Animation> animationNoneList;
    /// <summary>
    /// Null until WaitForUIInstanceAndDataLoad has run.
    /// </summary>
    private HideSwitches switches = null!;
    private AnimationTabs? tabs;
    /// <summary>
    /// Set once and not taken back, since a switch replaces the scene and this panel with it.
    /// </summary>
    private bool isInnerChangeAnim;

    public AnimModelMessageFunction(AnimationModelView view, FunctionID fid, bool defaultEventActive)
        : base(view, fid, defaultEventActive)
    {
        // Must come before the list is examined, because IsCurrent compares with this view.
        modelView = view;
        // A list handed on is used only if the animation playing is in it; a stale one gives way
        // to a single entry. So the list is never empty and has a current item.
        animationNoneList = GetPreScenePara(ListKey) is List<Animation> handed && handed.Exists(IsCurrent)
            ? handed
            : [MakeEntry(view.Noun)];
        currentChooseModelData = GetPreScenePara(ChosenKey) as JObject;
    }

    /// <summary>
    /// Offered only when there are at least two animations to choose from.
    /// </summary>
    public override ViewChoice? Choice => ViewChoice.Of<OfferedMovements>(() => animationNoneList.Count > 1 ? new(Numbers) : null, (offered, _) =>
    {
        List<Animation> animations = [.. offered.Numbers.Split(',').Select(MakeEntry)];
        // Numbers are compared as one text, so "12,15" and "15,12" differ. A list without the
        // playing animation is refused, or no item could be marked as current.
        if (offered.Numbers == Numbers || !animations.Exists(IsCurrent)) return;
        animationNoneList = animations;
        ShowList();
    });

    public override int OpenTab
    {
        // Gives -1 while there are no tabs; setting it then does nothing.
        get => tabs?.OpenPlace ?? -1;
        set => tabs?.OpenPlace = value;
    }

    public override object? Kept
    {
        get => (OpenTab, switches.Kept);
        set
        {
            // Null or a value of another shape is ignored, and hiding that isn't the expected
            // triple becomes null.
            if (value is not (int tab, var hiding)) return;
            OpenTab = tab;
            switches.Kept = hiding as (string, bool, bool)?;
        }
    }

    public override void UiInstance(bool isHorizontal)
    {
        this.isHorizontal = isHorizontal;
        CurrentGcomponent = isHorizontal
            ? UiManager.CreateGcomponentAgent(this, PackageName, "AnimDetailLeftMenuH", true, UIDisplayArea.Left, PanelOrder, AnchorPoint.Null)
            : UiManager.CreateGcomponentAgent(this, PackageName, "AnimDetailLeftMenuV", true, UIDisplayArea.Bottom, PanelOrder, AnchorPoint.Low_Left);
        ui = CurrentGcomponent.TargetPanel;
    }

    /// <summary>
    /// Empty on purpose of order: the contents need the data too, so they are filled in
    /// WaitForUIInstanceAndDataLoad.
    /// </summary>
    public override void UiInstanceAfter()
    {
    }

    public override void WaitForUIInstanceAndDataLoad()
    {
        // Comes first, as ShowChosen uses the switches.
        switches = new HideSwitches(this, modelView, ui);
        ShowList();
        // In a wide window FillList is given MakeTabs and places the tabs with the list; an
        // upright one has pages, so they are made here.
        if (!isHorizontal) MakeTabs(ui);
        ShowChosen(null);
        CurrentGcomponent.ChangeColor();
        // Last, because it sends a click to the view, and the answer needs the list, tabs and
        // switches to stand.
        ChooseDefault();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        // A cleared selection empties the panel only while no hide switch is on; otherwise a
        // muscle that was just hidden would lose its text.
        if (cmd == SceneMessageCMD.UpdateJrRightMenuState) switches.RoleBar = para as CanvasAnimEntity;
        else if (cmd == SceneMessageCMD.SimpleSelectModelRMUpdate && para is string name) Choose(name);
        else if (cmd == SceneMessageCMD.SingleSelectModelRMUpdate && para is null && !switches.IsOn) ShowChosen(null);
        else if (cmd == SceneMessageCMD.Reset) Reset();
    }

    /// <summary>The view has brought its parts back, and none is chosen any more.</summary>
    public override void Reset()
    {
        // A reset can come before the panel is filled.
        if (switches is null) return;
        switches.Release();
        ShowChosen(null);
    }

    public override void ToAnimScene(string am_no, string modelName) =>
        SceneFeatures.Current.Open(new MotionRequest(am_no, modelName, PPTRkeyMode.CopyPTT), AddScentType.ReplaceCurrent);

    private string Numbers => string.Join(',', animationNoneList.Select(animation => animation.am_no));

    private static Animation MakeEntry(string number) =>
        new() { am_no = number, am_name = AnimationChoice.NameOf(number) ?? "", am_icon_url = OsmerAnimIconDefined.GetInstance().GetIconUrlByAmNo(number) };

    private void ShowList()
    {
        var current = animationNoneList.FindIndex(IsCurrent);
        if (isHorizontal) AnimationChoice.FillList(ui.Require<UiList>("AnimList"), animationNoneList, current, SwitchTo, MakeTabs);
        else AnimationChoice.FillPages(ui.Require<UiComponent>("ScrowChangeTitle"), animationNoneList, current, SwitchTo);
    }

    private bool IsCurrent(Animation animation) => animation.am_no == modelView.Noun;

    private AnimationTabs MakeTabs(UiComponent place) =>
        tabs = new(place, modelView, isHorizontal, muscle => SendMessageInModelView(modelView.Id, SceneMessageCMD.ModelClick, muscle));

    private void SwitchTo(int index)
    {
        // This panel stays until the next scene stands.
        if (isInnerChangeAnim || index < 0 || index >= animationNoneList.Count) return;
        isInnerChangeAnim = true;
        EngineLog.Write("切换场景");
        // Must be sent before the scene is opened, since the next panel reads both values in its
        // constructor.
        SceneManagement.instance.SendParaToNextScene(ListKey, animationNoneList);
        if (currentChooseModelData is not null) SceneManagement.instance.SendParaToNextScene(ChosenKey, currentChooseModelData);
        ToAnimScene(animationNoneList[index].am_no, (string?)currentChooseModelData?["ModelName"] ?? "");
    }

    private void ChooseDefault()
    {
        // The muscle handed on by the scene before wins over that of the request; with neither,
        // nothing is chosen.
        var wanted = (string?)currentChooseModelData?["ModelName"] ?? (GetScene() as ViewScene)?.Request switch { MotionRequest request => request.Muscle, _ => "" };
        if (wanted.Length == 0) return;
        // On a mirrored view the left name stands for the right part: "Biceps_L" is looked up as
        // "Biceps_R".
        var name = modelView.GetCurrentModelByGeneralName(modelView.IsMirror ? wanted.Replace("_L", "_R") : wanted);
        if (name.Length == 0) osmer_log.error_log("没有找到关联模型");
        else SendMessageInModelView(modelView.Id, SceneMessageCMD.ModelClick, name);
    }

    private void Choose(string name)
    {
        // A part that the view doesn't have, or has no record of, changes neither the panel nor
        // what is sent on.
        if (NameOf(name) is not { } seen) return;
        ShowChosen(name);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.jrAnimChinese, new JObject { ["value"] = Osmer_DirFiles.ToSixteen(seen) ?? "" });
    }

    private string? NameOf(string part) =>
        modelView.GetModelByName(part) is { } model && modelView.GetModelInfo(model) is { } known ? modelView.NameAsSeen((string)known["Chinese"]!, part) : null;

    /// <summary>While no part is chosen, the list has the name of the animation above it.</summary>
    private void ShowChosen(string? name)
    {
        switches.Choose(name);
        tabs?.Mark(name);
        var title = ui.Require<UiText>("chinese");
        // With nothing chosen, a wide window shows the animation's name, or the view's own if
        // there is none; an upright one stays blank.
        title.Say(() => title.Text = name is not null ? NameOf(name) ?? "" : isHorizontal ? AnimationChoice.NameOf(modelView.Noun) ?? modelView.GetNounName() : "");
    }
}
