/*
 * Offers a button for each plane and shows the section that belongs to it. BaseAwake finds the
 * buttons; Init takes the content and the first plane from OralPoumianController, binds each
 * button to its row and chooses that plane. ChooseBtn has the controller show the model and keeps
 * its name in shownModel, from which NameSection writes the caption, and writes it again when the
 * language changes.
 */
using Osmer.Information;
using Osmer.Special;
using Osmer.Ui;

namespace Osmer.Module;

/// <summary>The planes of a structure's sections in a view without a scene, with the name of the one that is shown.</summary>
public sealed class OralPoumianPanel : BasePanel
{
    private Dictionary<string, PanelButton> OperaBtns = [];
    private PanelButton Teaching = null!;
    private PanelText messageText = null!;
    private string shownModel = "";

    public override void Init(object? obj, bool isResume)
    {
        base.Init(obj, isResume);
        StandAlone(OralPoumianController.Instance.IsAlone);
        // Expects exactly the pair that the controller passes, content and then plane; with
        // anything else the buttons keep their former binding.
        if (obj is object[] and [OralPouMianContent content, string plane]) InitButtonClick(content.oralList ?? [], plane);
    }

    /// <summary>The pens draw, and this panel steps aside for them; or both are over.</summary>
    public void EnterOrExitprintingModel(bool isprint) => UIFunction.instance?.EnterOrExitBrushMode(isprint, [Entity]);

    internal void StandAlone(bool isAlone) => PanelRect.Of(Entity).Node.Visible = Entity.GetOrAdd<WaitsBehindScenes>().Enabled = !isAlone;

    /// <summary>
    /// The plane must be one of the three keys set in BaseAwake, since the indexer throws on
    /// another.
    /// </summary>
    internal void Choose(string plane) => OperaBtns[plane].Click();

    protected override void BaseAwake()
    {
        base.BaseAwake();
        OperaBtns = new()
        {
            [res_oral_poumian.Coronal] = Button("guanZhuangMian"),
            [res_oral_poumian.Sagittal] = Button("shiZhuangMian"),
            [res_oral_poumian.Transverse] = Button("hengDuanMian"),
        };
        messageText = Entity.FindDeep("message")!.Get<PanelText>()!;
        Teaching = Button("Button-Brush");
        Teaching.OnClick.Set(() => EnterOrExitprintingModel(true));
        Button("Button-Back").OnClick.Set(() => OralPoumianController.Instance.Back());
    }

    protected override void BaseOnEnable()
    {
        base.BaseOnEnable();
        MultiLanguageSystem.Instance.AddUpdateListener(NameSection);
        // No listener is registered while the panel is disabled, so a change of language in that
        // time is caught up here.
        NameSection();
    }

    protected override void BaseOnDisable()
    {
        base.BaseOnDisable();
        MultiLanguageSystem.Instance.RemoveUpdateListener(NameSection);
    }

    private void NameSection() => messageText.Text = SubmodelDefined.GetInstance().GetDefByName(shownModel)?.sm_ch_name ?? "";

    private PanelButton Button(string name) => Entity.FindDeep(name)!.Get<PanelButton>()!;

    /// <summary>Each opening binds the buttons anew.</summary>
    private void InitButtonClick(List<Oral> sections, string first)
    {
        Teaching.Interactable = ToolbarFeatures.Current.Pens is not null;
        messageText.Text = shownModel = "";
        // The marks of the last opening have to go before the first plane is chosen: ChooseBtn
        // ignores a button that is already selected, so reopening on the same plane would
        // otherwise show nothing.
        foreach (var (plane, button) in OperaBtns)
        {
            // Null when the structure has no section in this plane; the button is then disabled,
            // and ChooseBtn returns on such a row too.
            var section = sections.Find(row => row.model_type == plane);
            (button.Drawn.Selected, button.Interactable) = (false, section is not null);
            button.OnClick.Set(() => ChooseBtn(button, section));
        }

        ChooseBtn(OperaBtns[first], sections.Find(row => row.model_type == first));
    }

    private void ChooseBtn(PanelButton chosen, Oral? section)
    {
        // Pressing the selected plane again changes nothing, so a camera that the user has turned
        // stays where it is.
        if (section is null || chosen.Drawn.Selected) return;
        OralPoumianController.Instance.ShowOralPoumianModel(section);
        foreach (var button in OperaBtns.Values) button.Drawn.Selected = button == chosen;
        shownModel = section.model_name ?? "";
        NameSection();
    }
}
