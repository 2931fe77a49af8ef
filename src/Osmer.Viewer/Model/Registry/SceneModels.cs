/*
 * Keeps parts by entity name together with their starting positions, an ordered selection and the
 * on/off states of the display commands. InitModel has to fill the set first; it also destroys the
 * set that was current before, as one is held in the shared Latest. Picks go through ChooseModel,
 * which toggles a part in the selection and tells the host. The commands then act on the selection
 * or on Others, mostly through OperaModelByModelList, and several of them set IsSelectionLock,
 * which CheckSelection later uses to start a new selection.
 */
using System.Numerics;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Models;

/// <summary>A set of parts that keeps its own selection and display, apart from the registry; it knows no groups.</summary>
public sealed class SceneModels : Component
{
    private readonly Dictionary<string, Model> Models = [];
    /// <summary>
    /// World positions at the time of InitModel, to which the resets return the parts.
    /// </summary>
    private readonly Dictionary<string, Vector3> scope_scene_model_position = [];
    /// <summary>
    /// In the order of the picks, so the last entry is the latest one.
    /// </summary>
    private readonly List<Model> selection_scene_model_name = [];
    /// <summary>
    /// What ISO has hidden, kept so that its second call can show it again.
    /// </summary>
    private readonly List<Model> hidiGOList = [];
    private bool is_multi_Mode;

    /// <summary>The set that was filled last.</summary>
    public static SceneModels? instance => ViewerContext.Current.Shared<Latest>().Set is { IsDestroyed: false } set ? set : null;

    public bool Split_mode { get; set; }

    public bool Multi_Selection
    {
        // The setter tells the host even if the value is unchanged; InitVariate writes the field
        // itself and so sends nothing.
        get => is_multi_Mode;
        set
        {
            is_multi_Mode = value;
            Tell(value ? SceneInnerMessage.MultiSelectionOpen : SceneInnerMessage.MultiSelectionClose);
        }
    }

    public bool Hide_State { get; private set; }

    public bool Tran_State { get; private set; }

    public bool HideOther_State { get; private set; }

    public bool TranOther_State { get; private set; }

    public bool isISO { get; private set; }

    /// <summary>
    /// Set when a command has changed the display; in multi mode CheckSelection then empties the
    /// selection and takes the lock off.
    /// </summary>
    public bool IsSelectionLock { get; private set; }

    public int scope_model_numbers => Models.Count;

    /// <summary>
    /// Worked out anew at each enumeration, so it follows the selection of that moment.
    /// </summary>
    private IEnumerable<Model> Others => Models.Values.Except(selection_scene_model_name);

    /// <summary>
    /// Names must be unique among the parts: Models.Add throws on a second one, and the parts
    /// before it stay in the set.
    /// </summary>
    [Offered]
    public void InitModel(IEnumerable<Model> parts)
    {
        InitVariate();
        foreach (var part in parts)
        {
            Models.Add(part.Entity.Name, part);
            scope_scene_model_position[part.Entity.Name] = part.Transform.Position;
        }
    }

    /// <summary>Empties the set and makes it the only one.</summary>
    public void InitVariate()
    {
        is_multi_Mode = Split_mode = false;
        // Must come before Latest is overwritten, since instance would then give this set and the
        // former one would stay alive. Its entire entity goes, not just this component.
        if (instance is { } other && other != this) other.Entity.DestroyNow();
        ViewerContext.Current.Shared<Latest>().Set = this;
        Models.Clear();
        scope_scene_model_position.Clear();
        selection_scene_model_name.Clear();
    }

    public Model? GetModel(string ModelName) => Models.GetValueOrDefault(ModelName);

    /// <summary>
    /// Hands out the live table, whereas Get_init_models gives an array of its own.
    /// </summary>
    [Offered]
    public Dictionary<string, Model> getModels() => Models;

    public Model[] Get_init_models() => [.. Models.Values];

    [Offered]
    public Model[] Get_scope_models() => Get_init_models();

    [Offered]
    public List<Model> getSelects() => selection_scene_model_name;

    public Model? getLastChoose() => selection_scene_model_name.LastOrDefault();

    [Offered]
    public Entity? GetSelectModel() => selection_scene_model_name.FirstOrDefault()?.Entity;

    public Vector3 getPos(string name) => scope_scene_model_position.TryGetValue(name, out var place) ? place : throw new KeyNotFoundException("getPos null");

    /// <summary>Selects a part, or releases one that is selected.</summary>
    public void ChooseModel(Model part)
    {
        // In single mode a new part first clears the selection. With A selected, choosing B leaves
        // B alone; choosing B again skips this step and releases it below. In multi mode A and B
        // would both stay.
        if (!is_multi_Mode && !part.isSeleted) CancleSelect();
        if (selection_scene_model_name.Remove(part))
        {
            Tell(SceneInnerMessage.removeMutiChooseElements);
            part.BecomeNormal();
            return;
        }

        selection_scene_model_name.Add(part);
        Tell(SceneInnerMessage.addMutiChooseElements);
        part.BecomeDisplay();
        part.BecomeHight();
    }

    /// <summary>
    /// The definition also comes back when the pick released the part; null can mean that the
    /// entity carries no Model.
    /// </summary>
    public SubmodelDefinition? ChooseModel(Entity picked) =>
        Apply(picked.Get<Model>(), ChooseModel) is null ? null : SubmodelDefined.GetInstance().GetDefByName(picked.Name);

    public Model? ChooseModelByName(string ModelName) => Apply(GetModel(ModelName), ChooseModel);

    /// <summary>
    /// True says that the part exists, not that it is now selected, because the choice may have
    /// released it.
    /// </summary>
    public bool IsChooseModelByName(string ModelName) => ChooseModelByName(ModelName) is not null;

    /// <summary>
    /// A part that is already selected is left alone, so this call doesn't release it.
    /// </summary>
    [Offered]
    public bool IsChooseModelByNameSelect(string ModelName) => GetModel(ModelName) is { isSeleted: true } || IsChooseModelByName(ModelName);

    /// <summary>Selects a part in its full look, whatever it had.</summary>
    [Offered]
    public bool IsChooseModelByNameFadeTOHidi(string ModelName)
    {
        if (GetModel(ModelName) is not { } part) return false;
        part.isTranslucent = false;
        // Choosing toggles, so a selected part is released first and the next call selects it
        // afresh.
        if (part.isSeleted) ChooseModel(part);
        ChooseModel(part);
        return true;
    }

    [Offered]
    public Model? NoSelectModel(string ModelName) => Apply(GetModel(ModelName), part => part.BecomeNormal());

    /// <summary>Takes an earlier selection, without its last part.</summary>
    [Offered]
    public void BackSelectModel(IEnumerable<Model> list)
    {
        // Copied first, because the caller may pass the live list from getSelects, which Clear
        // would empty.
        var earlier = list.ToList();
        selection_scene_model_name.Clear();
        selection_scene_model_name.AddRange(earlier);
        // The last part is in the list again, so choosing it takes it out: in multi mode [A, B, C]
        // becomes [A, B]. An empty list leaves nothing to choose.
        Apply(getLastChoose(), ChooseModel);
    }

    public void CancleSelect()
    {
        // Translucent parts keep their look, though they leave the selection as well.
        OperaModelByModelList(part => part.BecomeNormal(), selection_scene_model_name.Where(part => !part.IsGone() && !part.isTranslucent));
        selection_scene_model_name.Clear();
    }

    [Offered]
    public void CheckSelection()
    {
        if (!is_multi_Mode || !IsSelectionLock) return;
        // Clears the list alone; unlike CancleSelect it leaves the parts looking as the command
        // made them.
        selection_scene_model_name.Clear();
        IsSelectionLock = false;
    }

    [Offered]
    public void Show() => OperaModelByModelList(part => part.BecomeDisplay(), selection_scene_model_name);

    [Offered]
    public void ShowAll() => OperaModelByModelList(part => part.BecomeDisplay(), Models.Values);

    /// <summary>Hides what is shown, and shows what is hidden.</summary>
    [Offered]
    public void ShowOthers() => OperaModelByModelList(part => SetShown(part, !part.isActive), Models.Values);

    [Offered]
    public void Hide()
    {
        foreach (var part in selection_scene_model_name)
        {
            osmer_log.osmer_write_log(part.Entity.Name);
            // Decided part by part before the change, so the states end as the last part sets
            // them: with A shown and B hidden, A is hidden, B is shown and Hide_State ends false.
            IsSelectionLock = Hide_State = part.isActive;
            SetShown(part, !Hide_State);
        }
    }

    [Offered]
    public void inithide() => Hide_State = false;

    [Offered]
    public void Fade()
    {
        foreach (var part in selection_scene_model_name)
        {
            // As in Hide, each part is toggled by its own state and the last one decides
            // Tran_State.
            IsSelectionLock = Tran_State = !part.isTranslucent;
            if (Tran_State) part.BecomeTranslucent();
            else part.BecomeHight();
        }
    }

    [Offered]
    public void HideOthers()
    {
        (IsSelectionLock, HideOther_State) = (true, !HideOther_State);
        // The flag has already been flipped: the first call hides the unselected parts, the second
        // shows those unselected by then.
        OperaModelByModelList(part => SetShown(part, !HideOther_State), Others);
    }

    [Offered]
    public void FadeOthers()
    {
        (IsSelectionLock, TranOther_State) = (true, !TranOther_State);
        OperaModelByModelList(TranOther_State ? part => part.BecomeTranslucent() : part => part.BecomeNormal(), Others);
    }

    [Offered]
    public void ISO()
    {
        if (selection_scene_model_name.Count == 0) return;
        isISO = !isISO;
        if (!isISO)
        {
            OperaModelByModelList(ShowPlain, hidiGOList);
            return;
        }

        // Fixed as a list, so that the parts recorded are exactly those hidden; parts hidden
        // earlier are left out and don't reappear when ISO ends.
        var shown = Others.Where(part => part.isActive).ToList();
        hidiGOList.AddRange(shown);
        OperaModelByModelList(part => part.BecomeHide(), shown);
    }

    [Offered]
    public void ResetModel(Entity picked) => Apply(picked.Get<Model>(), part =>
    {
        ShowPlain(part);
        // getPos throws for a name that InitModel didn't record.
        part.Transform.Position = getPos(picked.Name);
    });

    [Offered]
    public void ResetAllModels(bool isAutoSetPosition)
    {
        foreach (var (name, part) in Models)
        {
            part.BecomeNormal();
            part.Transform.Position = getPos(name);
        }

        ViewerContext.Current.Neighbours.LittleMap.ResetMaterials();
        selection_scene_model_name.Clear();
    }

    /// <summary>
    /// Sets flag and entity together, since ShowOthers, Hide and ISO go by isActive. An unknown
    /// name gives null.
    /// </summary>
    [Offered]
    public Entity? hidemodel(string ModelName, bool isshow) => Apply(GetModel(ModelName), part => part.Entity.SetActive(part.isActive = isshow))?.Entity;

    [Offered]
    public Entity? Fedamodel(string ModelName) => Apply(GetModel(ModelName), part => part.BecomeTranslucent())?.Entity;

    /// <summary>Shows these parts and no others.</summary>
    [Offered]
    public void DisplayModels(IEnumerable<string> names)
    {
        // Hiding has to come first, or it would undo the showing of the named parts.
        OperaModelByModelList(part => part.BecomeHide(), Models.Values);
        OperaModelByNameList(part => part.BecomeDisplay(), names);
    }

    /// <summary>
    /// GetModel gives null for unknown names and OfType drops them, so they are passed over
    /// silently.
    /// </summary>
    public void OperaModelByNameList(Action<Model>? action, IEnumerable<string> names) => OperaModelByModelList(action, names.Select(GetModel).OfType<Model>());

    /// <summary>
    /// The parts are enumerated while the action runs, so it must not add to or remove from the
    /// collection behind them.
    /// </summary>
    public void OperaModelByModelList(Action<Model>? action, IEnumerable<Model> parts)
    {
        foreach (var part in parts) action?.Invoke(part);
    }

    /// <summary>Moves a part to a place in the world: "name$(x,y,z)".</summary>
    [Offered]
    public void SplitModel(string param)
    {
        // "A$(1,2,3)" moves A to (1,2,3); anything after a second '$' is ignored. An unknown name
        // does nothing, and its place isn't parsed.
        if (param.Split('$') is [var name, var place, ..]) Apply(GetModel(name), part => part.Transform.Position = PublicTools.Parse(place));
        else osmer_log.error_log($"'{param}' is no name and place joined by '$'.");
    }

    /// <summary>
    /// Returns the part it was given, so callers can tell a missing part by null and go on to its
    /// Entity.
    /// </summary>
    private static Model? Apply(Model? part, Action<Model> action)
    {
        if (part is not null) action(part);
        return part;
    }

    private static void SetShown(Model part, bool isShown) => part.ApplyModel(isShown ? ModelOperaType.Display : ModelOperaType.Hide);

    private static void ShowPlain(Model part)
    {
        part.BecomeNormal();
        part.BecomeDisplay();
    }

    private static void Tell(SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");

    private sealed class Latest
    {
        /// <summary>
        /// May still hold a destroyed set, which instance filters out.
        /// </summary>
        public SceneModels? Set;
    }
}
