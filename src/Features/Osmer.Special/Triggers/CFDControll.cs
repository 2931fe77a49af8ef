using System.Numerics;
using Newtonsoft.Json.Linq;
using Osmer.Module;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>The trigger points in a view without a scene: the host hears which piece of skin was tapped, and says which point to show.</summary>
public sealed class CFDControll
{
    private const string BodySet = "ChuFaDianPF", SceneTag = "CfdSkin", PieceTag = "chufadianskin";

    private static readonly string[] OwnSets = [BodySet, cfdModelList.SetName];

    /// <summary>Stands for one stay in the view, so that a load which outlasts it is known.</summary>
    private object? visit;

    private cfdModelList? qiu;

    public static CFDControll instance => ViewerContext.Current.Shared<CFDControll>();

    /// <summary>The point that is shown; none while the skin is.</summary>
    public TriggerSubmodel? thisqiu { get; private set; }

    private static CFDui? Panel => UIManager.GetModule<CFDui>();

    private static LoadBlueform? Loader => LoadBlueform.instance;

    public void isStart()
    {
        UIFunction.instance?.Canvas.Canvas_publicTools.SetActive(!UIManager.IsHorizontal);
        ShowPanel();
    }

    public void initmodel()
    {
        if (visit is not null) return;
        var asked = visit = new object();
        Loader?.LoadModelforView(PublicData.instance?.vevaNoun?.nounNo ?? "", [.. OwnSets, CFDModelView.MuscleSet, CFDModelView.SkinSet], null, () =>
        {
            if (visit == asked) initmodels();
            else if (visit is null) UnloadCFDResource();
        }, isUnload: false, stime: -1);
    }

    /// <summary>Shows one point; a number that nobody has changes nothing.</summary>
    public void SearchEvent(string name)
    {
        if (qiu?.Find(name) is null || RowOf(name) is not { } row) return;
        EngineLog.Write(name);
        thisqiu = row;
        qiu.HideAll();
        qiu.Show(name, withPain: true);
        SetJrVisibleOnSingCfd(false);
        SetCfdPifuVisible(false);
        SetVisible(CFDModelView.SkinSet, false);
        if (row.camera_params.Length > 0) CameraParamsOpera.instance?.ChangeCamera(row.camera_params);
        ShowPanel();
    }

    public void backCFDskin()
    {
        if (qiu is null) return;
        thisqiu = null;
        qiu.HideAll();
        SetCfdPifuVisible(true);
        SetVisible(CFDModelView.SkinSet, false);
        ShowPanel();
    }

    public void SetCfdPifuVisible(bool isShow) => SetVisible(BodySet, isShow);

    /// <summary>All muscles but those over the point, or only its own.</summary>
    public void SetJrVisibleOnSingCfd(bool isActive)
    {
        if (thisqiu is null) return;
        SetVisible(CFDModelView.MuscleSet, isActive);
        if (isActive) ModelControll.instance?.ApplyOnModels(thisqiu.hide_muscle.Split(','), muscle => muscle.BecomeSingleHide());
        else ModelControll.instance?.ApplyOnModels(thisqiu.height_muscle.Split(','), muscle => muscle.BecomeSingleDisplay());
    }

    /// <summary>Turns the button for muscles and tells its new state; the body stays as it is. It is for a host with buttons of its own.</summary>
    [Offered]
    public static bool ShowMuscleF() => Panel?.Switches.Flip(SceneMessageCMD.CFDShowMuscle) ?? false;

    [Offered]
    public static bool ShowSkinF() => Panel?.Switches.Flip(SceneMessageCMD.CFDShowSkin) ?? false;

    [Offered]
    public static bool ShowTengTongQUF() => Panel?.Switches.Flip(SceneMessageCMD.CFDShowTengTongQU) ?? false;

    /// <summary>Shows or hides the three buttons.</summary>
    [Offered]
    public static void SetActiveCfdBtns(bool active) => Panel?.Switches.SetActive(active);

    /// <summary>Shows or hides the eyes of the tapped skin.</summary>
    [Offered]
    public static void SetCfdEyesVisible(bool isShow) => SetVisible(PartsOf(BodySet).Where(part => part.Entity.Name.Contains("Eyes")), isShow);

    public void ExitCFD()
    {
        if (visit is null) return;
        (visit, qiu, thisqiu) = (null, null, null);
        UnloadCFDResource();
        OwnTaps.Switch(nameof(TapSkin), TapSkin, false);
        UIManager.HideModule(nameof(CFDui), true);
        UIFunction.instance?.Canvas.Canvas_publicTools.SetActive(false);
        ViewerContext.Current.Neighbours.Models.SetClickActive(true);
    }

    /// <summary>Does what one of the three buttons says.</summary>
    internal void Switch(SceneMessageCMD command, bool isShown)
    {
        if (command == SceneMessageCMD.CFDShowMuscle) SetJrVisibleOnSingCfd(isShown);
        else if (command == SceneMessageCMD.CFDShowSkin) SetVisible(CFDModelView.SkinSet, isShown);
        else qiu?.Show(thisqiu?.trigger_no ?? "", isShown);
    }

    /// <summary>A point's row in the language that is set now.</summary>
    internal static TriggerSubmodel? RowOf(string number) =>
        DBUtils._DBInstance().GetDataByProperty<TriggerSubmodel>($"select * from trigger_submodel where trigger_no = {number}").FirstOrDefault();

    private static Model[] PartsOf(string set) => Loader?.GetModelsByBlueformName(set) ?? [];

    private static void SetVisible(string set, bool isShown) => SetVisible(PartsOf(set), isShown);

    private static void SetVisible(IEnumerable<Model> parts, bool isShown)
    {
        using var changes = PartBatch.Begin();
        foreach (var part in parts)
        {
            if (isShown) part.BecomeDisplay();
            else part.BecomeHide();
        }
    }

    /// <summary>A scene that has come meanwhile keeps the sets that it uses.</summary>
    private static void UnloadCFDResource()
    {
        if (Loader is not { } loader) return;
        foreach (var user in OwnSets.SelectMany(set => loader.AlreadyLoadedList.GetValueOrDefault(set)?.workLoadList ?? []).Where(user => user.modelView is null).ToList())
        {
            if (!user.entita.IsGone()) ModelControll.instance?.decrementInitModel(user.entita!);
            loader.UnloadSecondLoadedAsset(user);
        }
    }

    private void initmodels()
    {
        foreach (var piece in PartsOf(BodySet).Where(piece => piece.Entity.Tag == SceneTag)) piece.Entity.Tag = PieceTag;
        SetVisible(cfdModelList.SetName, true);
        qiu = Loader?.FindBlueformInstance(cfdModelList.SetName)?.GetOrAdd<cfdModelList>();
        backCFDskin();
        OwnTaps.Switch(nameof(TapSkin), TapSkin, true);
        ViewerContext.Current.Neighbours.LittleMap.SetLittleMapState(false);
        SceneManagement.instance.SendEndTitleMsg();
    }

    private void ShowPanel() => UIManager.ShowModule(nameof(CFDui), thisqiu);

    private void TapSkin(Vector3 position)
    {
        if (OwnTaps.Find(position) is not { Tag: PieceTag } hit) return;
        EngineLog.Write(hit.Name);
        foreach (var piece in PartsOf(BodySet).Where(piece => piece.isSeleted)) piece.BecomeNormal();
        hit.Get<Model>()?.BecomeHight();
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.skinName, new JObject { ["skinName"] = hit.Name });
    }
}
