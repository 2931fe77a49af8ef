/*
 * Chains three screens through callbacks: FileScreen yields the changes and findings, DeleteScreen
 * works on them, and AddScreen gets the same changes once the deletions are confirmed. UiInstance
 * creates the four windows up front, but constructs each screen's logic only when the step before
 * it has finished, since it needs that step's result.
 */
namespace Osmer.Authoring;

/// <summary>Leads an author from a changed model file through its parts that have gone and its new ones, into every view.</summary>
public sealed class FBXToolTest(BaseModelView view, FunctionID id, bool isOn) : BaseModelFunction(view, id, isOn)
{
    /// <summary>The view that has this tool.</summary>
    public const string View = "FBXTOOL";

    private const string Package = "FBXToExcel";
    private const int Order = 10;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        // Only the first window starts visible; Turn shows the next two in order, and the picker
        // opens itself through OpenWindowsView.
        UIGcomponentAgent files = Create("SelectCom", true), gone = Create("DelModelListCom"), added = Create("AddModelListCom"), picker = Create(nameof(ViewPicker));
        _ = new FileScreen(files.TargetPanel, (changes, findings) =>
        {
            Turn(files, gone);
            _ = new DeleteScreen(gone.TargetPanel, changes, findings, () =>
            {
                Turn(gone, added);
                _ = new AddScreen(added.TargetPanel, changes, new ViewPicker(picker));
            });
        });
    }

    private static void Turn(UIGcomponentAgent from, UIGcomponentAgent to)
    {
        from.Hide();
        to.Show();
    }

    private UIGcomponentAgent Create(string name, bool isShown = false)
    {
        var screen = UiManager.CreateGcomponentAgent(this, Package, name, isShown, UIDisplayArea.Center, Order, AnchorPoint.Null);
        // The button is optional: a window without a leaveTool child gets no handler.
        screen.TargetPanel.GetChild("leaveTool")?.OnClick.Add(() => VexaMessageManager.Instance?.ReactToPcMessage(ReactMessage.SceneReactMessage.back, ""));
        if (!isShown) screen.Hide();
        return screen;
    }
}
