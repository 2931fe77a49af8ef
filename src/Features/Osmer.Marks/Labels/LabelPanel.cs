using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>All that labels have on the screen in the landscape layout: lines, above them the boxes, and on top the dialogs.</summary>
internal sealed class LabelPanel
{
    private const string Lines = "MarkLineManager";
    private const string Boxes = "MarkLabelManager";

    private readonly LabelFunction function;
    private readonly UIGcomponentAgent agent;
    private readonly MarkLabelShowUi showUi;

    public LabelPanel(LabelFunction function)
    {
        this.function = function;
        agent = function.CreateGcomponentAgent(MarkSaveDialog.Package, nameof(LabelPanel), true);
        EditUi = new MarkLabelEditUi(Part(nameof(MarkLabelEditUi)), function);
        showUi = new MarkLabelShowUi(Part(nameof(MarkLabelShowUi)), function);
        ContentUi = new ContentEditUi(Part("ContentEditUI"));
    }

    public MarkLabelEditUi EditUi { get; }
    public ContentEditUi ContentUi { get; }

    /// <summary>Leaves a mark that was opened for itself.</summary>
    public static void ExitMark(LabelFunction function)
    {
        function.SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState);
        VexaMessageManager.Instance?.SendMessageToRN("ExitLabel", null, "ExitLabel");
    }

    public LabelBox MakeBox() => new(Part(Lines), Part(Boxes));

    /// <summary>The lines and boxes, without the tools.</summary>
    public void DrawLabelsOn(Picture picture)
    {
        foreach (var name in new[] { Lines, Boxes }) UIManager.Ui.DrawOn(picture, Part(name));
    }

    public void ShowMode()
    {
        var isShowing = function.CurrentLabelMode == LabelMode.ShowLabelMode;
        showUi.Display(isShowing);
        EditUi.Display(!isShowing);
    }

    public void Display(bool visible)
    {
        if (visible) agent.Show();
        else agent.Hide();
    }

    private UiComponent Part(string name) => agent.TargetPanel.Require<UiComponent>(name);
}
