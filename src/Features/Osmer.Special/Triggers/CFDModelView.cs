using System.Numerics;
using Osmer.Viewer.Loader;

namespace Osmer.Special;

/// <summary>The skin whose pieces are tapped, or one trigger point with its muscle and its pain area.</summary>
public sealed class CFDModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location) : AnatomyModelView(scene, noun, id, location, 0, 0, 0, 0)
{
    /// <summary>The number of the view that shows one point.</summary>
    public const string SecondView = "QUYU0001";

    internal const string MuscleSet = "JR", SkinSet = "integumentary_3";

    private cfdModelList? qiu;
    private string lastSkin = "";

    public trigger_submodel? currentTrigger { get; private set; }

    /// <summary>The area where the point hurts is shown.</summary>
    internal bool IsPainShown => qiu?.Find(currentTrigger?.trigger_no ?? "")?.Children[^1].ActiveSelf == true;

    public override void LoadAssetAfter(Entity asset)
    {
        if (!asset.Name.Contains(cfdModelList.SetName)) return;
        if (State == ModelViewState.Init) EnterState(ModelViewState.HalfPostProcess);
        qiu = asset.GetOrAdd<cfdModelList>();
        HideAllTongQuModels();
    }

    /// <summary>
    /// The parts have taken their states while they loaded, and the camera is that of the point.
    /// The scene tells the host. Only the picture is still to be fitted into the free room.
    /// </summary>
    public override void PostLoadProcess() => FitIntoRoom();

    public override void Reset()
    {
        base.Reset();
        if (currentTrigger is not null) SendMessageInModelView(Id, FunctionID.All, SceneMessageCMD.ShowOneCfd, currentTrigger);
    }

    public override void Exit()
    {
        if (Noun != SecondView) CFDDefined.GetInstance().Exit();
        base.Exit();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        switch (cmd, para)
        {
            case (SceneMessageCMD.cfdSkinSelect, string piece):
                OnClick(piece);
                break;
            case (SceneMessageCMD.ShowOneCfd, trigger_submodel trigger):
                ShowOneCfd(trigger);
                break;
            case (SceneMessageCMD.CFDShowMuscle, bool isShown):
                SetJrVisibleOnSingCfd(isShown);
                break;
            case (SceneMessageCMD.CFDShowSkin, bool isShown):
                SetPifuVisible(isShown);
                break;
            case (SceneMessageCMD.CFDShowTengTongQU, bool isShown):
                SetTengTongQUVisible(isShown);
                break;
            case (SceneMessageCMD.Reset, _):
                Reset();
                break;
        }
    }

    public void OnClick(string skinName)
    {
        SetModelSelected(lastSkin, false);
        SetModelSelected(lastSkin = skinName, true);
    }

    public void ShowOneCfd(trigger_submodel trigger)
    {
        currentTrigger = trigger;
        ShowPose(trigger.camera_params);
        HideAllTongQuModels();
        SetTongQuVisibleByCfdNo(trigger.trigger_no, true);
        SetJrVisibleOnSingCfd(false);
        SetPifuVisible(false);
        if (GetModelByName(trigger.trigger_no) is { } marker) RoomFit.KeepInSight(marker.Entity);
    }

    /// <summary>All muscles but those over the point, or only its own.</summary>
    public void SetJrVisibleOnSingCfd(bool isActive)
    {
        SetWholeJrVisible(isActive);
        if (currentTrigger is { } trigger) SetModelsVisible((isActive ? trigger.hide_muscle : trigger.height_muscle).Split(','), !isActive);
    }

    public void SetWholeJrVisible(bool isActive) => SetModelsVisible(PartsOf(MuscleSet), isActive);

    public void SetPifuVisible(bool isActive) => SetModelsVisible(PartsOf(SkinSet), isActive);

    public void SetTengTongQUVisible(bool isShowTTQ) => SetTongQuVisibleByCfdNo(currentTrigger?.trigger_no ?? "", isShowTTQ);

    public void SetTongQuVisibleByCfdNo(string cfdNo, bool isShow) => qiu?.Show(cfdNo, isShow);

    public void HideAllTongQuModels() => qiu?.HideAll();

    private string[] PartsOf(string set) => LoadBlueform.instance?.FindBlueformInstance(set, this)?.Get<BlueformData>()?.name ?? [];
}
