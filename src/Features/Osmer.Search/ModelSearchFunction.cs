namespace Osmer.Search;

/// <summary>Shows a result of a search in its view. Being the last function to get ready, it also tells the host that the view stands.</summary>
public class ModelSearchFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    /// <summary>The name under which the search page hands a result to the next scene.</summary>
    internal const string Parameter = "searchModel";

    public override bool TellsTitle => true;

    public override void WaitForUIInstanceAndDataLoad()
    {
        ModelView.SendEndTitleMsg();
        GetInnerSearchPara();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.RestoreToFront) GetInnerSearchPara();
        else if (cmd == SceneMessageCMD.SearchModel) GetGloabSearchPara(para as string);
    }

    public void GetGloabSearchPara(string? rnData)
    {
        if (Json.ParseObject(rnData) is { } result) Show(Json.TextOf(result["ResNo"]), Json.TextOf(result["ResName"]));
    }

    public void GetInnerSearchPara()
    {
        var handedOver = GetPreScenePara(Parameter);
        GetScene().RemovePreScenePara(Parameter);
        if (handedOver is SearchResDefinition result) Show(result.ResNo, result.ResName);
    }

    private void Show(string resNo, string resName)
    {
        if (ModelView is not AnatomyModelView view) return;
        var names = ModelSearch.Split(resNo).FindAll(view.IsBelongInModelView);
        if (names.Count == 0) return;
        view.PriorityAssetLoad(names, () =>
        {
            names = view.LeaveOutCutAway(names);
            if (names.Count == 0) return;
            if (view.FindHideModels(names) is { Count: > 0 } hidden) view.TempAddModelsDisaply(hidden);
            if (names is [var only]) SendMessageInModelView(view.Id, SceneMessageCMD.ModelClick, only);
            else SelectGroup(view, resName, names);
            Tick.StartTasklingInvoke(BringToSight(view, resName, names));
            view.RefreshRightMenu();
        });
    }

    private void SelectGroup(AnatomyModelView view, string name, List<string> parts)
    {
        SendMessageInModelView(view.Id, SceneMessageCMD.ParentMenuSelect, new ModelsSelectBackEvent(name, "", parts));
        // The panel finds a group by its parts. Where the view lacks some of them, the name alone tells which was meant.
        if (view.SelectManager.GetCurrentSelectionInformation() is { MultiSelectFlag: false } && ResModelParentDefined.GetInstance().GetDefByChName(name, parts) is { } group)
            SendMessageInModelView(FunctionID.ModelMessage, SceneMessageCMD.ParentMenuSelect, group);
    }

    private static List<string> SelectionIn(AnatomyModelView view) => [.. view.SelectManager.GetCurrentSelectionInformation()?.SelectionModelNameList ?? []];

    /// <summary>The panel that tells about the result has to stand first, for it takes some of the room, and the body has to have made way for it.</summary>
    private IEnumerator<Step?> BringToSight(AnatomyModelView view, string group, List<string> names)
    {
        // A view that is only just coming selects it when it runs.
        if (view.State < ModelViewState.Run) yield return Step.Until(() => GetScene().IsLeaving || view.State >= ModelViewState.Run);
        var (world, selection, look) = (GetScene().SceneRoot.World, SelectionIn(view), new CloseLook(view));
        // In a moment it turns there, and until then whoever taps another part finds that where he sees it.
        if (!look.AwaitsCover && view.ModelOperatorHandle is { newEntita: var body }) world.Tweens.Stop(body.Transform);
        yield return null;
        yield return null;
        yield return Step.Until(() => GetScene().IsLeaving || (RoomFit.IsStill(world) && !look.AwaitsCover));
        // Somebody may have tapped another part meanwhile.
        if (GetScene().IsLeaving || !SelectionIn(view).SequenceEqual(selection)) yield break;
        var known = ResModelParentDefined.GetInstance().GetDefByChName(group, names);
        var place = names.Intersect(ModelSearch.Split(known?.place ?? "")).ToList();
        look.Find(place.Count > 0 ? place : names, usual: UsualSides.Find(names, known?.seen));
    }
}
