/*
 * Drives six buttons that hide, fade, isolate and multi-select parts, and keeps the list of those
 * selected together. Every press runs through Bind, which performs the action and then records how
 * the buttons stand; Command puts a check for a selection before it. The registry behind
 * ModelControll decides what holds: FollowView copies its command, its multi-selection mode and
 * its lit parts onto buttons and list. Each controller enters itself in the shared Newest under
 * its orientation, where Instance finds it.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>
/// The six operations of the views without a scene, and below them the list of the parts that are selected together.
/// Landscape has them on the main canvas, portrait in the sheet about the selected part.
/// </summary>
public sealed class HideFadeController
{
    private const string Added = "addMutiChooseElements";
    private const int NothingSelectedText = 1806;

    private const float NoticeSeconds = 2;

    /// <summary>The commands as the buttons stand.</summary>
    private static readonly OsmerSelectType[] Order = [OsmerSelectType.Hide, OsmerSelectType.HideOthers, OsmerSelectType.Transparent, OsmerSelectType.TransparentOthers];

    /// <summary>The buttons and their ground stay during multi-selection.</summary>
    private const int LastingChildren = 2;

    private readonly Entity panel;
    private readonly UIFunction toolbar;
    private readonly UiButton[] commands;
    private readonly UiButton sole;
    private readonly UiButton multiChoose;
    private readonly Entity MultiListContent;
    private readonly Entity modelItem;
    private readonly List<Entity> listContent = [];
    /// <summary>
    /// Filled after each press, emptied by RevertBtnStage; empty means there is nothing to bring
    /// back.
    /// </summary>
    private readonly Dictionary<UiButton, bool> btnStage = [];
    /// <summary>
    /// The children below the buttons, each with its state from before one of them took the place
    /// of all; empty while none does.
    /// </summary>
    private List<(Entity Obj, bool Enable)> TempPanelStateArray = [];

    public HideFadeController(Entity panel, UIFunction toolbar)
    {
        this.panel = panel;
        this.toolbar = toolbar;
        // The sequence must match Order, since FollowView uses the index found there: Transparent
        // stands at 2, so it lights commands[2], which is "fade".
        commands = [Command("hide", toolbar.hide), Command("hideOther", toolbar.hideOther), Command("fade", toolbar.fade), Command("fadeOther", toolbar.fadeOther)];
        sole = Bind(nameof(sole), _ => Isolate());
        multiChoose = Bind("multiChoose", SwitchMultiChoose);
        MultiListContent = panel.FindDeep(nameof(MultiListContent))!;
        modelItem = panel.FindDeep(nameof(modelItem))!;
        ModelControll.instance?.ResetHideOther();
        // The key is the orientation at this moment, so a panel has to be made while its own
        // layout is in use. A later controller for the same orientation replaces the earlier one.
        ViewerContext.Current.Shared<Newest>().Panels[UIManager.IsHorizontal] = this;
    }

    /// <summary>That of the layout in use; nothing before it was first needed.</summary>
    public static HideFadeController? Instance =>
        ViewerContext.Current.Shared<Newest>().Panels.GetValueOrDefault(UIManager.IsHorizontal) is { panel.IsDestroyed: false } made ? made : null;

    public bool isMulti { get; private set; }

    private static IStructureMessages? Messages => ToolbarFeatures.Current.Messages;

    private UiButton[] Buttons => [.. commands, sole, multiChoose];

    /// <summary>Turns a button over; one that comes on turns the others off, all but multi-selection.</summary>
    public void CleanOtherColor(UiButton currItem)
    {
        // With "hide" lit, a press on "fade" gives true: "hide" goes off and "fade" comes on. A
        // second press on "fade" gives false, and only that button changes.
        var isOn = !currItem.Selected;
        if (isOn) Deselect([.. commands, sole]);
        currItem.Selected = isOn;
    }

    public void RecordBtnStage()
    {
        foreach (var button in Buttons) btnStage[button] = button.Selected;
    }

    /// <summary>Brings back, once, how the buttons were after the last press.</summary>
    [Offered]
    public void RevertBtnStage()
    {
        if (btnStage.Count == 0) osmer_log.error_log("error revert btn stage");
        foreach (var (button, wasOn) in btnStage) button.Selected = wasOn;
        btnStage.Clear();
    }

    public void ResetColor() => Deselect(Buttons);

    public void ResetOtherColor() => Deselect(commands);

    /// <summary>Lights the button that takes back what holds now, and lists what is selected now, whoever has changed it.</summary>
    public void FollowView()
    {
        if (ModelControll.instance is not { } registry) return;
        ResetOtherColor();
        // All four commands are dark by now, so one is lit at most, and none when nothing is held.
        if (registry.Holding is { } command) commands[Array.IndexOf(Order, command)].Selected = true;
        if (isMulti != registry.is_multi_Mode) ShowList(registry.is_multi_Mode);
        if (!isMulti) return;
        if (!panel.ActiveInHierarchy) Messages?.ShowSeveral();
        // Only taps light a part; what goes with it isn't listed.
        var lit = registry.selection_scene_model_name.FindAll(part => part.isSeleted).ConvertAll(part => part.Entity.Name);
        // Goes through a copy from FindAll, because removeElements changes listContent. With A and
        // B listed and B and C lit, A goes here, B stays, and the next line adds C.
        foreach (var item in listContent.FindAll(item => !lit.Contains(item.Name))) removeElements(item.Name);
        foreach (var known in lit.Select(PlainStructure.Of).OfType<JObject>()) addOrRemoveModel(Added, known);
    }

    public void OpenOrCloseMultiChoose(bool selectState)
    {
        // The mode isn't stored here: isMulti changes only when FollowView reads the registry, so
        // that call has to come second.
        toolbar.OpenMultiChoose(selectState);
        FollowView();
    }

    /// <summary>Shows one child in place of all others below the buttons, or brings those back.</summary>
    public void SetMultiChoosePanel(bool selectState, Entity FilterObj)
    {
        // Goes off first so that the snapshot notes it as hidden and closing leaves it so. The old
        // states return before a new snapshot is taken, or a second call with true would record
        // its own hiding. FilterObj must be a direct child of the panel, after the first two, to
        // be shown at all.
        FilterObj.SetActive(false);
        foreach (var (child, wasActive) in TempPanelStateArray) child.SetActive(wasActive);
        TempPanelStateArray = selectState ? [.. panel.Children.Skip(LastingChildren).Select(child => (child, child.ActiveSelf))] : [];
        foreach (var (child, _) in TempPanelStateArray) child.SetActive(child == FilterObj);
    }

    /// <summary>Lists the part of a message that adds one; any other message takes its part out.</summary>
    public void addOrRemoveModel(string type, JObject data)
    {
        var name = Json.TextOf(data["ModelName"]);
        if (type != Added) removeElements(name);
        else if (!isMultiContaintElement(name)) AddItem(name, SideNames.WithSide(Json.TextOf(data["Chinese"]), name));
    }

    public bool isMultiContaintElement(string name) => listContent.Exists(item => item.Name == name);

    public void removeElements(string name)
    {
        // A name that isn't listed is passed over, so callers needn't check.
        if (listContent.Find(item => item.Name == name) is not { } item) return;
        listContent.Remove(item);
        item.Destroy();
    }

    public void DestroyMultiList()
    {
        foreach (var item in listContent) item.Destroy();
        listContent.Clear();
    }

    public void Close()
    {
        ResetColor();
        if (isMulti) OpenOrCloseMultiChoose(false);
        ModelControll.instance?.ResetHideOther();
        // Also needed when multi-selection was off, as ShowList then hasn't run.
        Messages?.IsForbidHide = false;
    }

    private static void Deselect(UiButton[] buttons)
    {
        foreach (var button in buttons) button.Selected = false;
    }

    private static void Isolate()
    {
        if (FrontView.Current is not { Selection.Count: > 0 } front)
        {
            TellNothingSelected();
            return;
        }

        // The flag is true outside multi-selection whatever the count, and within it only for a
        // single part: three parts give false.
        SceneFeatures.Current.Open(new IsolateRequest(front.Anatomy, !front.IsMultiSelecting || front.Selection.Count == 1));
    }

    private static void TellNothingSelected() =>
        ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(NothingSelectedText), NoticeSeconds);

    private void SwitchMultiChoose(UiButton button)
    {
        // Turns the button over first, so Selected in the next line is the mode that is wanted,
        // not the one before the press.
        CleanOtherColor(button);
        OpenOrCloseMultiChoose(button.Selected);
    }

    private void ShowList(bool isShown)
    {
        // Sets the button as well, since the mode may have changed without a press on it.
        isMulti = multiChoose.Selected = isShown;
        SetMultiChoosePanel(isShown, MultiListContent);
        if (!isShown) DestroyMultiList();
        Messages?.IsForbidHide = isShown;
    }

    private void AddItem(string name, string title)
    {
        var item = modelItem.Clone(modelItem.Parent);
        item.Name = name;
        item.SetActive(true);
        var button = item.Get<PanelButton>()!;
        button.Drawn.Name = name;
        // The title given belongs to this language. Once another is current, the callback looks
        // the structure up again, and keeps the old title if nothing is known of it.
        var language = MultiLanguageSystem.Instance.CurrentLanguage;
        button.Drawn.Say(() => button.Drawn.Title = language != MultiLanguageSystem.Instance.CurrentLanguage && PlainStructure.Of(name) is { } known
            ? SideNames.WithSide(Json.TextOf(known["Chinese"]), name)
            : title);
        button.OnClick.Set(() =>
        {
            // The item stays only if the part comes back selected; it also goes when there is no
            // registry or no such part.
            if (ModelControll.instance?.ChooseModelByName(name) is not { isSeleted: true }) removeElements(name);
        });
        listContent.Add(item);
    }

    private UiButton Command(string name, Action command) => Bind(name, button =>
    {
        // Returns before CleanOtherColor, so a refused press lights nothing.
        if (FrontView.Current is not { Selection.Count: > 0 })
        {
            TellNothingSelected();
            return;
        }

        CleanOtherColor(button);
        command();
    });

    private UiButton Bind(string name, Action<UiButton> press)
    {
        var button = panel.FindDeep(name)!.Get<PanelButton>()!;
        button.OnClick.Add(() =>
        {
            press(button.Drawn);
            // Comes after the action, so that the record holds what the press has changed.
            RecordBtnStage();
        });
        return button.Drawn;
    }

    private sealed class Newest
    {
        public Dictionary<bool, HideFadeController> Panels { get; } = [];
    }
}
