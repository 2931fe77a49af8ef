/*
 * Serves the front view from the global registry, for models that no scene keeps. It holds no
 * state of its own: reads ask the registry or other shared objects anew, and changes go straight
 * to them. After a change of selection or fading, Follow brings the buttons into line. Select
 * leans on SetMultiSelecting when it adds, and Isolate on ChooseAll.
 */
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>The view without a scene that the base scene shows.</summary>
internal sealed class RegistryFront(ModelControll registry) : FrontView
{
    /// <summary>
    /// The coalescing comes first: with neither a main nor a sub scene current there is no row,
    /// even if PublicData holds one.
    /// </summary>
    public override veva_noun? Row => (SceneManagement.instance.CurrentMainScene ?? SceneManagement.instance.CurrentSubScene) is null ? null : PublicData.instance?.vevaNoun;

    public override IReadOnlyDictionary<string, Model> Parts => registry.currentModelData;

    public override IPulledParts? Pull => ToolbarFeatures.Current.Pull;

    public override IReadOnlyList<string> Selection => registry.selection_scene_model_name.ConvertAll(part => part.Entity.Name);

    public override bool IsMultiSelecting => registry.is_multi_Mode;

    public override Transform Body => Models.Entity.Parent!.Transform;

    public override Transform Models => BodyStage.EnsureModelParent(registry.World).Transform;

    public override string Pose
    {
        get => BodyPose.Write(Body, Models);
        set
        {
            // A text that yields no pose leaves the body where it is.
            if (BodyPose.Read(value) is { } pose) TouchController.instance.Place(pose);
        }
    }

    public override void Toggle(OsmerSelectType command)
    {
        // With nothing selected the command is dropped, but the buttons are still brought up to
        // date.
        if (Selection.Count > 0) registry.Toggle(command);
        Follow();
    }

    public override void SetMultiSelecting(bool isOn)
    {
        // They were faded for what is no longer selected then.
        if (!isOn) registry.EndFadingOthers();
        registry.Multi_Selection = isOn;
        // The first tap adds to what is selected, also when that has been hidden or faded.
        registry.IsSelectionLock = false;
        if (!isOn) registry.CancleSelect();
        Follow();
    }

    /// <summary>
    /// The names go over as one text, so a and b become "a,b"; a secondLoad of "x:y,z" is passed as
    /// x, y and z. Without a row that list is empty.
    /// </summary>
    public override void Load(List<string> names, Action loaded) =>
        registry.SearchAddBlueformsShowModels(string.Join(',', names), Row?.secondLoad.Split(':', ',') ?? [], _ => loaded());

    public override List<Model> Select(List<string> names, bool adds)
    {
        ViewerContext.Current.Neighbours.RightMenu.RefreshRightMenuByModelNames(names);
        if (adds) registry.searchMulState = true;
        else registry.EndFadingOthers();
        var found = adds ? registry.AddModelToMultiple(names) : registry.SelectModels(names);
        if (found.Count > 0) BringToMiddle(found);
        // Whoever adds goes on adding: several parts have their list, where each can be released.
        if (adds && found.Count > 0) SetMultiSelecting(true);
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
        Follow();
        if (!IsMultiSelecting && found is [.., var last]) ToolbarFeatures.Current.Messages?.ShowModelMessage(PlainStructure.Of(last.Entity.Name));
        return found;
    }

    public override void Centre(List<Model> found)
    {
        registry.mulModelList.Add(found);
        ViewerContext.Current.Neighbours.Ui.ShowNoModelImage(false);
    }

    public override void TellHostAbout(Model part) => ModelClickController.instance?.SetModelInfo(part);

    public override void ToggleHidden(List<string> names)
    {
        RecordManager.instance?.SaveRecord();
        if (names.Count > 1) UIFunction.instance?.OpenMultiChoose(true);
        List<Model> found = [.. names.Select(name => Parts.GetValueOrDefault(name)).OfType<Model>()];
        // Shows the parts only when all of them are hidden: with one hidden and one visible the
        // test gives false, and both end up hidden.
        registry.SetModelsSingleVisible(found, found.TrueForAll(part => !part.isActive));
        UIFunction.instance?.OpenMultiChoose(false);
    }

    public override void Isolate(List<string> names)
    {
        // The mode goes on before ChooseAll so that the parts gather in one selection. That
        // selection must last until ISO has run; only then are it and the mode dropped.
        registry.Multi_Selection = true;
        ChooseAll(names);
        registry.ISO();
        registry.CancleSelect();
        registry.Multi_Selection = false;
    }

    public override void Release(List<string> names)
    {
        if (names is [var only]) registry.ChooseModelByName(only);
        else registry.ModelBecomeNormalByNames(names);
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
        Follow();
    }

    /// <summary>The buttons and the list tell what holds now, whoever has changed it.</summary>
    private static void Follow() => HideFadeController.Instance?.FollowView();

    private static void BringToMiddle(List<Model> found) => ModelClickController.instance?.SetTarget(RotationFunction.GetVector3ResultMoveToCenter(found));

    private void ChooseAll(List<string> names)
    {
        // Selection is rebuilt from the registry at each pass, so the check sees what earlier
        // passes chose, and a part already selected isn't chosen again.
        foreach (var name in names)
            if (!Selection.Contains(name)) registry.ChooseModelByName(name);
    }
}
