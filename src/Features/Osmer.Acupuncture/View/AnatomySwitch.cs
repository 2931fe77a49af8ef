/*
 * Swaps the skin for the parts below it and back, while sets may still be loading. ToAnatomy
 * raises IsShown at once and IsAnatomy a moment later by timer; ToSkin and Reset lower both.
 * TakeSet files the parts of each set under its name, and BringAnatomy shows the wanted sets that
 * are there, noting them in broughtSets. Outside a train view the states of the parts are saved on
 * the way to the skin and restored on the way back; a train view starts afresh each time.
 */
namespace Osmer.Acupuncture;

/// <summary>Changes an acupuncture view between the skin and the anatomy below it; lines and points stay.</summary>
internal sealed class AnatomySwitch(ACUModelView view)
{
    private const string Bones = "GG", Muscles = "JR", Ligaments = "rendai";

    /// <summary>The tap that switches must not count as one beside the body.</summary>
    private const float Delay = 0.05f;

    /// <summary>What lies below the skin at a point, also what a needle must not hit.</summary>
    private static readonly string[] Body = [Bones, Muscles, Ligaments, "nervous_1", "arterial_1", "venous_1"];

    private static readonly string[] SoftParts = [Muscles, "connective_1", "connective_2", "connective_3", "connective_4"];

    private readonly Dictionary<string, string[]> loadedSets = [];
    /// <summary>
    /// Sets already shown; clearing it lets BringAnatomy show them again.
    /// </summary>
    private readonly HashSet<string> broughtSets = [];

    public bool IsAnatomy { get; private set; }

    /// <summary>The anatomy is on the screen, if only just.</summary>
    public bool IsShown { get; private set; }

    private ACULineManager Lines => view.LineManager;

    private bool IsTrain => view.vevaNoun.sceneType == ACUModelView.TrainType;

    private SelectionInformation? Selection => view.SelectManager.GetCurrentSelectionInformation();

    /// <summary>A snapshot of the anatomy has been shown before all sets came; when they have, the switch follows.</summary>
    private bool IsSkinAway => LineSurroundings.skinList.Select(name => view.CurrentModelData.GetValueOrDefault(name)).OfType<Model>().ToList() is [_, ..] skin
        && skin.TrueForAll(part => !part.isActive);

    private string TimerName => "DelayforOthers" + view.IndexNo;

    private static TimerQueue Timers => EventController.Instance.systemTimerQueue;

    /// <summary>What loads after the switch joins the state that it finds.</summary>
    public void TakeSet(Entity set)
    {
        // Without the suffix that instantiation adds, "GG(Clone)" is found as "GG". A set without
        // BlueformData counts as loaded with no parts.
        loadedSets[set.Name.Replace("(Clone)", "")] = set.Get<BlueformData>()?.name ?? [];
        if (IsShown) BringAnatomy();
        else if (!IsSkinAway && !view.IsAsInSnapshot) ShowLinesAgain();
    }

    public void ToAnatomy()
    {
        if (IsShown) return;
        IsShown = true;
        if (Lines.NeiBuXunxingDisplaying)
        {
            Lines.ShowNeiBuXunXing(false);
            // The bar is told too, so that its state agrees with the courses just switched off.
            view.Tell(FunctionID.AcuBottomMenu, SceneMessageCMD.SetNeiBuXunXing, false);
        }
        if (IsTrain) ShowTrain();
        else ShowBody();
        view.Plates?.Refresh();
        view.Tell(FunctionID.ModelClick, SceneMessageCMD.Model3DAnatomyClickEnable);
        // The menu of layers needs the place of the bar.
        view.Tell(FunctionID.AcuBottomMenu, SceneMessageCMD.Init);
        if (Selection is { SelectionModelNameList.Count: > 0 } selection) view.Tell(FunctionID.All_Exclude_Myself, SceneMessageCMD.AcuSelectModelRMUpdate, selection);
        Timers.registerOnetimeTimer(TimerName, Delay, () => IsAnatomy = true);
    }

    public void ToSkin()
    {
        if (!IsShown) return;
        // Cancels the timer as well, which could otherwise set IsAnatomy after the return to the
        // skin.
        Leave();
        LightSelection(false);
        // Has to come before the next line hides the parts, or ShowBody would later restore them
        // hidden.
        if (!IsTrain) view.SaveModelStates();
        view.SetModelsVisible(IsTrain ? [.. PartsOf([Bones, .. SoftParts]), .. NameLists.Split(ChosenTrain()?.JiePou ?? "")] : view.CurrentModelData.Keys, false);
        // Must follow the hiding, which outside a train view covers all of the model data, the
        // skin included.
        view.SetModelsVisible(LineSurroundings.skinList, true);
        ShowLinesAgain();
        view.Plates?.Refresh();
        view.Tell(FunctionID.ModelClick, SceneMessageCMD.Model3DAnatomyClickDisable);
        Lines.ResetBottomMenuToHomePage();
        view.UpdateACURightMenu();
        view.UpdateACULeftMenu();
        // The bottom menu was just sent to its home page, so a point still selected is announced
        // again.
        if (view.LastSelection is { SelectType: OsmerSelectType.ACUPoint or OsmerSelectType.ACUPointFoucs } point)
            view.Tell(FunctionID.AcuBottomMenu, SceneMessageCMD.AcuQiuSelect, point.ObjectData);
    }

    public void Reset()
    {
        Leave();
        broughtSets.Clear();
    }

    private void ShowLinesAgain()
    {
        view.ShowSystemLinesAgain();
        Lines.ApplyCourseAndUncovering();
    }

    private void Leave()
    {
        Timers.cancelOnetimeTimer(TimerName);
        (IsShown, IsAnatomy) = (false, false);
    }

    private void ShowBody()
    {
        // Saved states bring back what was shown or hidden before; BringAnatomy then adds sets not
        // brought yet, such as one that loaded while the skin was shown.
        if (view.IsSavedModelSates())
        {
            view.RestoreModelStates();
            LightSelection(true);
        }
        else
        {
            view.HideAllModels();
        }
        BringAnatomy();
    }

    private void ShowTrain()
    {
        Lines.TransNeiBuXunXing(false);
        var bands = Lines.ACUSystemLineList.SelectMany(line => line.Parts);
        view.SetModelsVisible([.. LineSurroundings.skinList, .. PartsOf(SoftParts), .. bands], false);
        // No states are saved for a train, so its bones must count as new each time.
        broughtSets.Clear();
        BringAnatomy();
        LightSelection(true);
    }

    /// <summary>Shows each set once; from then on the user decides about its parts.</summary>
    private void BringAnatomy()
    {
        var wanted = IsTrain ? [Bones] : Body;
        // The order of the two tests matters: a set not loaded yet is not added to broughtSets and
        // so can still come later. Add gives false for a set shown before.
        view.SetModelsVisible(PartsOf(wanted.Where(set => loadedSets.ContainsKey(set) && broughtSets.Add(set))), true);
        if (IsTrain && ChosenTrain() is { } train) view.SetModelsVisible(NameLists.Split(train.JiePou), true);
        view.Tell(FunctionID.RightMenu, SceneMessageCMD.RefreshRightMenuByModelNames, view.GetDisplayModelList());
    }

    /// <summary>
    /// A group of one is the train; otherwise it is SelectJl, provided its line is selected now, or
    /// else null.
    /// </summary>
    private OsmerAcuJlBuweiDefinition? ChosenTrain() =>
        Lines.currentAcuGroup is [var only] ? only
        : Lines.ACUSystemLineList.Exists(line => line.LineId == Lines.SelectJl?.JlId && line.Status == ACUStatus.Selelct) ? Lines.SelectJl
        : null;

    private void LightSelection(bool isLit)
    {
        if (view.LastSelection.SelectType == OsmerSelectType.SSModels && Selection is { } selection) view.SetModelsSelected(selection.SelectionModelNameList, isLit);
    }

    private List<string> PartsOf(IEnumerable<string> sets) => [.. sets.SelectMany(set => loadedSets.GetValueOrDefault(set, []))];
}
