using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>The view without a scene that the base scene shows.</summary>
internal sealed class RegistryFront(ModelControll registry) : FrontView
{
    public override veva_noun? Row => SceneManagement.instance.CurrentMainScene is null ? null : PublicData.instance?.vevaNoun;

    public override IReadOnlyDictionary<string, Model> Parts => registry.currentModelData;

    public override IReadOnlyList<string> Selection => registry.selection_scene_model_name.ConvertAll(part => part.Entity.Name);

    public override bool IsMultiSelecting => registry.is_multi_Mode;

    public override Transform Body => Models.Entity.Parent!.Transform;

    public override Transform Models => BodyStage.EnsureModelParent(registry.World).Transform;

    public override string Pose
    {
        get => BodyPose.Write(Body, Models);
        set
        {
            if (BodyPose.Read(value) is { } pose) TouchController.instance.Place(pose);
        }
    }

    public override void Toggle(OsmerSelectType command)
    {
        switch (command)
        {
            case OsmerSelectType.Hide:
                registry.OnChangeSelectedModelHiddenState();
                break;
            case OsmerSelectType.HideOthers:
                registry.HideOthers();
                break;
            case OsmerSelectType.Transparent:
                registry.Fade();
                break;
            case OsmerSelectType.TransparentOthers:
                registry.FadeOthers();
                break;
        }
    }

    public override void SetMultiSelecting(bool isOn)
    {
        registry.Multi_Selection = isOn;
        if (!isOn) registry.CancleSelect();
        else if (registry.selection_scene_model_name.Count > 0) ModelClickController.instance?.SetModelInfo([.. registry.selection_scene_model_name]);
    }
}
