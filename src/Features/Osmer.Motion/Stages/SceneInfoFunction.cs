using Osmer.Information;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The small panel of the motion scenes: the name of the movement, or the name and the texts of the joint whose details are shown.</summary>
public sealed class SceneInfoFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    /// <summary>What is handed over to the scene: whose tabs are shown, under which name, and what that belongs to.</summary>
    private const string KeyParameter = "ShowMessageWithName", TitleParameter = "ShowCHName", CaptionParameter = "ShowStageName", NodeParameter = "RelationDefinition";

    private const int Order = 30;

    /// <summary>A text of just so many letters stands in the second, low area.</summary>
    private const int ShortText = 3;

    private UIGcomponentAgent CurrentGcomponent = null!;
    private TabStrip? tabs;

    /// <summary>The place of the open tab; -1 when none is.</summary>
    public override object? Kept
    {
        get => tabs?.ChosenPlace;
        set
        {
            if (value is int place && tabs is not null) ChooseMenuList(tabs.At(place));
        }
    }

    private UiComponent Panel => CurrentGcomponent.TargetPanel;

    private bool isSubScene => ModelView.GetType() == typeof(AnimationModelView);

    /// <summary>Hands a joint over to the next scene.</summary>
    internal static void HandOver(string number)
    {
        var (scenes, nodes) = (SceneManagement.instance, OsmerAnimRelationDefined.GetInstance());
        if (nodes.GetRelationInfoByAmNo(number) is not { } joint) return;
        scenes.SendParaToNextScene(KeyParameter, joint.AmNo);
        scenes.SendParaToNextScene(TitleParameter, joint.AmChName);
        scenes.SendParaToNextScene(CaptionParameter, nodes.FindName(joint.ParentId));
        scenes.SendParaToNextScene(NodeParameter, joint);
    }

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        CurrentGcomponent = UiManager.CreateGcomponentAgent(
            this, "LeftDetailMenu", isHorizontal ? "SceneNameInfoH" : "SceneNameInfoV", false, isHorizontal ? UIDisplayArea.Left : UIDisplayArea.Bottom, Order, AnchorPoint.Null);
        BindWayOut("hideBtn", isSubScene);
        BindWayOut("firstPage", !isSubScene);
        if (FindJoint() is { Length: > 0 } key)
        {
            Panel.Say(() => ShowJoint(key));
            CurrentGcomponent.Show();
        }
        else if (!isHorizontal)
        {
            RefreshUI("", "", []);
            CurrentGcomponent.Show();
            var title = Panel.Require<UiText>("chineseEnglish");
            title.Say(() => title.Text = (ModelView as PhasesAnimationModelView)?.GetRelationDefinition()?.AmChName ?? ModelView.GetNounName());
        }

        CurrentGcomponent.ChangeColor();
    }

    /// <summary>The joint whose details are shown: the scene before has sent it, or it was opened by its number and has no stages.</summary>
    private string? FindJoint() => ModelView is not PhasesAnimationModelView phases ? GetPreScenePara(KeyParameter) as string
        : phases.GetPhasesInfo().Count == 0 ? phases.GetRelationDefinition()?.AmNo : null;

    public override void UiDisplay(bool visible) => CurrentGcomponent.Display(visible);

    private void BindWayOut(string name, bool isShown)
    {
        if (Panel.GetChild<UiButton>(name) is not { } button) return;
        button.Visible = isShown;
        button.OnClick.Set(() =>
        {
            EngineLog.Write("退出场景");
            SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
        });
    }

    /// <summary>The open tab stays open in another language.</summary>
    private void ShowJoint(string key)
    {
        var open = tabs?.ChosenPlace ?? 0;
        var (names, joint) = (
            OsmerAnimRelationDefined.GetInstance(),
            GetPreScenePara(NodeParameter) as OsmerAnimRelationDefinition ?? (ModelView as PhasesAnimationModelView)?.GetRelationDefinition());
        var title = (joint is null ? null : names.FindName(joint.Id)) ?? GetPreScenePara(TitleParameter) as string;
        var caption = (joint is null ? null : names.FindName(joint.ParentId)) ?? GetPreScenePara(CaptionParameter) as string;
        var menus = ModelMessageDefined.GetInstance().getMenuList(key);
        RefreshUI(title ?? "", caption ?? "", menus);
        ChooseMenuList(menus.ElementAtOrDefault(open));
    }

    private void RefreshUI(string title, string caption, List<ModelMenu> modelMenus)
    {
        Panel.Require<UiText>("chineseEnglish").Text = title;
        Panel.Require<UiText>("caption").Text = caption;
        tabs = new TabStrip(Panel.Require<UiList>("MenuContentList"), modelMenus, menu => ChooseMenuList(menu == tabs!.Chosen ? null : menu));
        Panel.RequireController("HasTabs").SelectedIndex = modelMenus.Count > 0 ? 1 : 0;
        ChooseMenuList(modelMenus.FirstOrDefault());
    }

    private void ChooseMenuList(ModelMenu? menu)
    {
        var text = (menu?.content as TextContent)?.text.Trim();
        var page = text is null ? 0 : text.Length == ShortText ? 2 : 1;
        tabs!.Choose(page == 0 ? null : menu);
        if (text is not null) Panel.Require<UiComponent>(page == 1 ? "ScrowText" : "ScrowText2").Require<UiText>("n0").Text = text;
        Panel.RequireController("SetActive").SelectedIndex = page;
    }
}
