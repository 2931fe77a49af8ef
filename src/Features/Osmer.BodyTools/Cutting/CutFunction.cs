/*
 * Runs the cut tool of one view, from the opened panel to the recorded step. UiInstance must come
 * first, because MakePanel builds the panel on the surface and bar made there. A click on a side
 * starts the routine Cut, which has a BaseCut work out the pieces in a task, applies them as a
 * CutModelBackEvent and sends that step to the record. Undo and redo bring the same step back
 * through ReceiveMessage. The field cutting holds the latest routine, so that HasLine can watch
 * it, and Reset and UiDispose can stop it.
 */
using Osmer.Ui;
using Osmer.Viewer.Leaving;

namespace Osmer.BodyTools;

/// <summary>Opens and closes the cut panel, carries its cuts out, and takes them back and forth for undo.</summary>
public sealed class CutFunction(FullAnatomyModelView view, FunctionID fid, bool defaultEventActive) : BaseModelFunction(view, fid, defaultEventActive)
{
    private const string Package = "Cutting";
    private const int SurfaceOrder = 1;
    private const int BarOrder = 19;
    private const int CuttingText = 2500;
    private const int FailedText = 2503;

    private UIGcomponentAgent surface = null!;
    private UIGcomponentAgent bar = null!;
    private CutPanel? panel;
    private Routine? cutting;

    /// <summary>The scene is there only for cutting: closing the panel leaves it.</summary>
    public bool IsWholeScene { get; init; }

    /// <summary>What the cuts have left of the view's parts.</summary>
    public IReadOnlyList<PieceShape> Pieces => view.CutModelManager.Shapes;

    /// <summary>A line is drawn and waits for its side, or the cut along it is being made.</summary>
    public bool HasLine => panel is { HasLine: true } || cutting is { IsDone: false };

    /// <summary>The kind of cutter, and whether a finger draws instead of turning the body.</summary>
    public override object? Kept
    {
        get => panel is null ? null : (panel.CutType, panel.IsDrawing);
        set
        {
            // Null or a value of another shape is ignored. A pair such as (1, true) picks cutter 1
            // and turns drawing on, making the panel if need be but not showing it.
            if (value is not (int kind, bool isDrawing)) return;
            MakePanel().SetCutType(kind);
            panel!.IsDrawing = isDrawing;
        }
    }

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        surface = UiManager.CreateGcomponentAgent(this, Package, "CutSurface", false, UIDisplayArea.Null, SurfaceOrder, AnchorPoint.Null);
        bar = UiManager.CreateGcomponentAgent(this, Package, "CutPanel", false, UIDisplayArea.Null, BarOrder, AnchorPoint.Null);
        bar.BindButton("endCut", ClosePanel);
    }

    public override void UiDispose()
    {
        // Only the routine is stopped. The task gets no cancellation token, but its pieces reach
        // the view only through the routine.
        cutting?.Stop();
        panel?.Dispose();
        // Lets MakePanel build a new panel instead of handing out the disposed one.
        panel = null;
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.OpenCut or SceneMessageCMD.CloseCut:
                ShowPanel(cmd == SceneMessageCMD.OpenCut);
                break;
            // The condition holds for both messages, so a closed panel does not answer with a
            // CloseCut of its own.
            case SceneMessageCMD.CloseOtherFunction or SceneMessageCMD.OpenPaintMap when bar.Active:
                ClosePanel();
                break;
            // Records whose data is not a cut step match neither this case nor the next, and are
            // passed over.
            case SceneMessageCMD.UnDo when para is EventRecord { data: CutModelBackEvent step }:
                step.Undo(view);
                break;
            case SceneMessageCMD.ReDo when para is EventRecord { data: CutModelBackEvent step }:
                step.Do(view);
                break;
            // After any step the body may no longer lie behind the line as it did.
            case SceneMessageCMD.UpdateUndoRedoUI:
                panel?.DropLine();
                break;
        }
    }

    /// <summary>The view has put its parts back already.</summary>
    public override void Reset()
    {
        cutting?.Stop();
        panel?.DropLine();
        // With the panel still open, the view has to return to its cutting state, since the reset
        // parts are whole again.
        if (bar.Active) view.ReplaceModelForEnterCuting();
    }

    private void ClosePanel()
    {
        // A whole scene is left only from within the callback. Otherwise CloseCut goes to all,
        // this function included, and comes back through ReceiveMessage to ShowPanel(false).
        if (IsWholeScene) UnsavedWork.Current.AskBefore(() => SendMessageInModelView(FunctionID.ExitFunction, SceneMessageCMD.ExitCurrentState));
        else SendMessageInModelView(FunctionID.All, SceneMessageCMD.CloseCut);
    }

    private void ShowPanel(bool isShown)
    {
        // Closing also passes through MakePanel, so drawing is turned off even before the panel
        // was ever opened.
        MakePanel().IsDrawing = isShown;
        if (isShown)
        {
            SendMessageInModelView(view.Id, SceneMessageCMD.CancelSelect);
            view.ReplaceModelForEnterCuting();
            surface.Show();
            bar.Show();
        }
        else
        {
            view.ReplaceModelForExitCuting();
            surface.Hide();
            bar.Hide();
        }

        UIFunction.ShowCutTip(isShown);
        view.UpdateDisplayModelsListInformation();
    }

    private CutPanel MakePanel()
    {
        // One panel is kept until UiDispose, so the click handler is attached once and a click
        // starts one cut.
        if (panel is not null) return panel;
        panel = new CutPanel(view, surface.TargetPanel.Require<UiComponent>("surface"), bar.TargetPanel);
        panel.CutOnClick += (cutter, line, index) => cutting = Tick.StartTasklingInvoke(Cut(cutter, line, index));
        return panel;
    }

    private IEnumerator<Step?> Cut(BaseCut cutter, CutLine line, int index)
    {
        // Declared outside the try because its outcome is read after the finally. C# allows no
        // yield return in a try with a catch, so errors are taken from the task instead.
        Task<CutModelBackEvent> work;
        view.KeepFit();
        LoadingManager.Instance.Loading(true, Tell.Text(CuttingText));
        try
        {
            // Cutting earlier would leave out parts that are still loading.
            if (cutter.AwaitsParts) yield return Step.Until(() => !cutter.AwaitsParts);
            yield return Step.Of(work = cutter.StartCutting(line, index));
        }
        finally
        {
            LoadingManager.Instance.Loading(false, "");
        }

        // A task wraps its error in an AggregateException; the inner one is what went wrong.
        // StartCutting is async, so an error while it looks for parts ends up here as well.
        if (work.Exception?.InnerException is { } error)
        {
            EngineLog.Error(error, "Cutting");
            Tell.Trouble(FailedText);
        }
        else if (work.Result is { Result.Count: > 0 } step)
        {
            // Has to come before the lookup of the pieces, which finds them only once Do has added
            // them to the view. Do also notes what earlier cuts had left, which Undo needs.
            step.Do(view);
            FreshPieces.Current.Add(step);
            // Shapes without a solid have nothing left to show, so listeners do not get them.
            var pieces = step.Result.Where(piece => piece.Solid is not null).Select(piece => view.GetCutModel(piece.ModelName)!.target).ToArray();
            Guard.Run(() => EventCenter.Broadcast(EventType.IsCut, pieces), "the news of a cut");
            EngineLog.Write("切割完毕");
            // The step itself travels as the record's data, which the UnDo and ReDo cases unpack.
            // A cut that met nothing has an empty Result and leaves no record.
            SendMessageInModelView(FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)Id, CutModelBackEvent.RecordType, step));
        }

        // Both messages go out after a failed or empty cut too, so whoever waits for the end of
        // the operation hears of it.
        SendMessageInModelView(FunctionID.LeftMenu, SceneMessageCMD.CutDown);
        SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.OneOperaEventEnd);
    }
}
