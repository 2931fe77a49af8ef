using Osmer.Ui;
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>All that labels have on the screen in the landscape layout: lines, above them the boxes, and on top the dialogs.</summary>
internal sealed class LabelPanel
{
    private readonly LabelFunction function;
    private readonly UIGcomponentAgent agent;
    private readonly MarkLabelShowUi showUi;

    /// <summary>What belongs to the picture: the lines, and above them the boxes.</summary>
    private readonly UiComponent[] drawn;

    public LabelPanel(LabelFunction function)
    {
        this.function = function;
        agent = function.CreateGcomponentAgent(MarkSaveDialog.Package, nameof(LabelPanel), true);
        drawn = [Part("MarkLineManager"), Part("MarkLabelManager")];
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

    public LabelBox MakeBox() => new(drawn[0], drawn[1]);

    /// <summary>The lines and boxes, without the tools.</summary>
    public void DrawLabelsOn(Picture picture)
    {
        foreach (var layer in drawn) UIManager.Ui.DrawOn(picture, layer);
    }

    /// <summary>Leaves lines and boxes on the screen while the scene's interface is away.</summary>
    public void StandAlone(bool isAlone)
    {
        foreach (var (place, layer) in drawn.Index())
            if (!layer.IsDisposed) (isAlone ? UIManager.Ui.Pages : agent.TargetPanel).AddChildAt(layer, place);
    }

    public void Dispose()
    {
        foreach (var layer in drawn) layer.Dispose();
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
