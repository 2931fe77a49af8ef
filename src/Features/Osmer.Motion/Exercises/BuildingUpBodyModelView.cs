/*
 * Shows one of three figures, a man, a woman or a muscle figure, for an exercise whose templates
 * come from the animation's record. After loading, it collects the part names of each figure and
 * hands the skin parts of the two people to LoadBlueform, where the clips of SkinClips look for
 * them. Commands, the switch methods and ResetDisplay all end in Show, which remembers the figure
 * in Look, sets the visibility of all three and dyes the muscles again. GoOnWith takes over a
 * figure that is already visible, so it sets Look and the dyes only.
 */
using System.Numerics;
using Osmer.Viewer.Loader;

namespace Osmer.Motion;

/// <summary>Plays an exercise on the man, the woman or the muscle figure. All three move all the time; one of them is shown.</summary>
public sealed class BuildingUpBodyModelView : AnimationModelView
{
    public const int ManDyeId = 7, WomanDyeId = 8, JirouDyeId = 9;

    private const string ManShoe = "male_rig_male_shoe", WomanShoe = "woman_rig_Fitness_Famale_Shoes";

    /// <summary>
    /// The order is body, head, trousers, clothes, as in WomanSkin: a clip pairs its mask lists
    /// with these parts by position, so a changed order would put masks on the wrong part.
    /// </summary>
    private static readonly string[] ManSkin = ["male_rig_male_body", "male_rig_male_head", "male_rig_male_shorts", "male_rig_male_Tshirt"];

    private static readonly string[] WomanSkin =
        ["woman_rig_Fitness_Famale_body", "woman_rig_Fitness_Famale_head", "woman_rig_Fitness_Famale_Pants_low", "woman_rig_Fitness_Famale_Vest_low"];

    private List<string> womanNameList = [], manNameList = [], jirouNameList = [], gugeNameList = [];
    private SkinClips? skinClips;

    public BuildingUpBodyModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location, string? initHighJrName, int x, int y, int width, int height)
        : base(scene, noun, id, initHighJrName, x, y, width, height, location)
    {
    }

    public BuildingUpBodyModelView(BaseOsmerScene scene, FunctionID id, Vector3 location, string? initHighJrName, int x, int y, int width, int height)
        : base(scene, id, location, initHighJrName, x, y, width, height)
    {
    }

    /// <summary>The command for the figure with which this type of scene begins.</summary>
    public SceneMessageCMD? FirstLook => vevaNoun.sceneType switch
    {
        "KF_ANIMATION" => SceneMessageCMD.SportKfSwitchToMan,
        "SPORT_ANIMATION" => SceneMessageCMD.SportKfSwitchToWoman,
        _ => null,
    };

    /// <summary>The command for the figure that is shown.</summary>
    internal SceneMessageCMD? Look { get; private set; }

    /// <summary>
    /// False as well while there is no record; when true, neither person wears the shoes.
    /// </summary>
    private bool isTuoXie => animInfoDefinition?.YunDongGuanJie == "tuoxie";

    public override void PostLoadProcess()
    {
        // Both skins must be set before SkinClips is added below, for its clips take their parts
        // from LoadBlueform once, when it is created.
        InitManSkin();
        InitWomanSkin();
        gugeNameList = [.. FindTemplate(name => name.Contains("guge"))?.name ?? []];
        jirouNameList = GetDyeMenuDataList().Find(menu => menu.DyeId == JirouDyeId)?.ModelNameList ?? [];
        base.PostLoadProcess();
        // Added once, even if this method runs again; without a pad there is no timeline to follow
        // and the field stays null.
        skinClips ??= pad?.Entity.AddComponent(new SkinClips(pad));
        // A figure chosen before keeps its place; otherwise the type of the scene decides, and
        // with neither, Show changes nothing.
        Show(Look ?? FirstLook);
        FitMovement();
    }

    /// <summary>The figure stays the one whose button is lit.</summary>
    public override void ResetDisplay()
    {
        base.ResetDisplay();
        Show(Look);
    }

    /// <summary>Nothing is selected here, and nothing pauses.</summary>
    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd == SceneMessageCMD.SportKfSwitchToMan) SwitchToMan();
        else if (cmd == SceneMessageCMD.SportKfSwitchToWoman) SwitchToWoman();
        else if (cmd == SceneMessageCMD.SportKfSwitchToJirou) SwitchToJirou();
        else if (cmd == SceneMessageCMD.Reset) Reset();
    }

    public void SwitchToMan() => Show(SceneMessageCMD.SportKfSwitchToMan);

    public void SwitchToWoman() => Show(SceneMessageCMD.SportKfSwitchToWoman);

    public void SwitchToJirou() => Show(SceneMessageCMD.SportKfSwitchToJirou);

    /// <summary>The parts of a figure are shown already; what a snapshot lacks are its colours.</summary>
    internal void GoOnWith(SceneMessageCMD figure)
    {
        // Remembered so that a later ResetDisplay shows this figure again.
        Look = figure;
        DyeMuscles();
    }

    /// <summary>
    /// "woman" contains "man", so the second test is needed to keep her template from being taken
    /// for his.
    /// </summary>
    public void InitManSkin() => (LoadBlueform.instance!.skin, manNameList) = SetUp(FindTemplate(name => name.Contains("man") && !name.Contains("woman")), ManSkin, ManShoe);

    public void InitWomanSkin() => (LoadBlueform.instance!.womanSkin, womanNameList) = SetUp(FindTemplate(name => name.Contains("woman")), WomanSkin, WomanShoe);

    private BlueformData? FindTemplate(Predicate<string> isIt) =>
        animInfoDefinition?.TposeNameList.Find(isIt) is { } name ? Timelines.FindSet(name, this)?.Get<BlueformData>() : null;

    /// <summary>
    /// Parts are listed in the order of the wanted names, and a missing one is dropped: without the
    /// shorts the man has three parts, fewer than the four a clip needs, so his clips do nothing.
    /// The names leave out the shoe where it must not be worn, or Show would bring it back.
    /// </summary>
    private (List<Entity> Skin, List<string> Names) SetUp(BlueformData? figure, string[] skin, string shoe) => figure is null
        ? ([], [])
        : ([.. skin.Select(name => Array.IndexOf(figure.name, name)).Where(index => index >= 0).Select(index => figure.models[index].Entity)],
            [.. figure.name.Where(name => !isTuoXie || name != shoe)]);

    private void Show(SceneMessageCMD? wanted)
    {
        // Null is stored too, but visibility and dyes then stay as they were.
        if ((Look = wanted) is null) return;
        using var changes = PartBatch.Begin();
        SetModelsVisible([.. manNameList, Noun + "_QX"], Look == SceneMessageCMD.SportKfSwitchToMan);
        SetModelsVisible([.. jirouNameList, .. gugeNameList, Noun + "_gugeQx"], Look == SceneMessageCMD.SportKfSwitchToJirou);
        SetModelsVisible([.. womanNameList, Noun + "_NV"], Look == SceneMessageCMD.SportKfSwitchToWoman);
        // Needed besides the shortened name lists, as those only keep the shoes from being
        // switched, not from being visible already.
        if (isTuoXie) SetModelsVisible([ManShoe, WomanShoe], false);
        DyeMuscles();
    }

    /// <summary>As those that shine through the skin of the two people.</summary>
    private void DyeMuscles()
    {
        // A role with an empty suffix names no material, so its muscles are passed over.
        foreach (var role in GetDyeMenuDataList().Where(menu => menu.DyeModelMatSuffix.Length > 0)) SetModelsDye(role.ModelNameList, role.DyeModelMatSuffix);
    }
}
