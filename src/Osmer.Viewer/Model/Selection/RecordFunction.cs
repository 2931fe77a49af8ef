using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// Undo and redo of a view. Each step was recorded by the function or the view that made it, and goes back there.
/// The strokes of the teaching pen have a history of their own.
/// </summary>
public class RecordFunction : BaseModelFunction
{
    private const int ModelSteps = 0;
    private const int PenStrokes = 1;
    private const string PenType = "2DPen";

    /// <summary>Steps that only prepared the next one: they are undone and redone with it.</summary>
    private const string TemporaryType = "TempRecord-";

    private readonly EventUndoPool[] recordManager = [new(), new()];
    private int index_ = ModelSteps;
    private UiObject? undoBtn;
    private UiObject? redoBtn;

    /// <param name="uiInOtherPlace">Other functions show whether there is something to undo; else two buttons of its own do.</param>
    public RecordFunction(BaseModelView mv, FunctionID fid, bool uiInOtherPlace, bool defaultEventActive) : base(mv, fid, defaultEventActive) =>
        UiInOtherPlace = uiInOtherPlace;

    public bool UiInOtherPlace { get; }

    /// <summary>Whose steps go back next, the body's or the pen's.</summary>
    public override object? Kept
    {
        get => index_;
        set
        {
            if (value is not int steps || steps == index_) return;
            index_ = steps;
            RefreshUI();
        }
    }

    private EventUndoPool Current => recordManager[index_];

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        if (UiInOtherPlace) return;
        var panel = CreateGcomponentAgent("Record", "RecordPanelV", true);
        undoBtn = panel.TargetPanel.GetChild("undoBtn");
        redoBtn = panel.TargetPanel.GetChild("redoBtn");
        panel.AddEvent(undoBtn, PanelEventType.Onclick, UndoCmd);
        panel.AddEvent(redoBtn, PanelEventType.Onclick, RedoCmd);
        RefreshUI();
    }

    public override void UiDispose()
    {
        foreach (var steps in recordManager) steps.ClearRecord();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.ExecuteUndoCmd:
                UndoCmd();
                break;
            case SceneMessageCMD.ExecuteRedoCmd:
                RedoCmd();
                break;
            case SceneMessageCMD.ClearUndoEventNextPart:
                Current.ClearTheNextPart();
                break;
            case SceneMessageCMD.CancelPreSelelct:
                CancelPreSelect();
                break;
            case SceneMessageCMD.OpenTeach or SceneMessageCMD.CloseTeach:
                index_ = cmd == SceneMessageCMD.OpenTeach ? PenStrokes : ModelSteps;
                RefreshUI();
                break;
            case SceneMessageCMD.ClearPenHandwriting:
                index_ = PenStrokes;
                Current.Reset();
                RefreshUI();
                break;
            case SceneMessageCMD.RecordOneEvent when para is EventRecord record:
                RecordOneEvent(record);
                RefreshUI();
                break;
        }
    }

    public override void Reset()
    {
        foreach (var steps in recordManager) steps.Reset();
        RefreshUI();
    }

    public void UndoCmd()
    {
        // A wheel or a flight that hasn't come to rest is the last step.
        ModelView.CameraSteps.End();
        if (Current.UnDo() is { } step)
        {
            Send(SceneMessageCMD.UnDo, step);
            if (IsTemporary(Current.NextUndo())) Send(SceneMessageCMD.UnDo, Current.UnDo()!);
        }

        RefreshUI();
    }

    public void RedoCmd()
    {
        ModelView.CameraSteps.End();
        if (Current.ReDo() is { } step)
        {
            Send(SceneMessageCMD.ReDo, step);
            if (IsTemporary(step) && Current.ReDo() is { } next) Send(SceneMessageCMD.ReDo, next);
        }

        RefreshUI();
    }

    /// <summary>Takes the last step back for good.</summary>
    public void CancelPreSelect()
    {
        if (Current.UnDo() is not { } step) return;
        Send(SceneMessageCMD.UnDo, step);
        Current.ClearTheNextPart();
    }

    /// <summary>The steps on the body. They name parts and hold none, so the same view can go on with them when it is opened again.</summary>
    internal EventUndoPool CopySteps()
    {
        var copy = new EventUndoPool();
        copy.Take(recordManager[ModelSteps]);
        return copy;
    }

    internal void GoOnWith(EventUndoPool steps)
    {
        recordManager[ModelSteps].Take(steps);
        RefreshUI();
    }

    [Offered]
    public object? GetSceneData(string key) => GetPreScenePara(key);

    /// <summary>Hands values over to the scene that is opened next.</summary>
    [Offered]
    public void ToOtherScene(Dictionary<string, object?> values)
    {
        foreach (var (name, value) in values) SceneManagement.instance.SendParaToNextScene(name, value);
    }

    private static bool IsTemporary(EventRecord? step) => step?.type.StartsWith(TemporaryType, StringComparison.Ordinal) == true;

    private void RecordOneEvent(EventRecord record)
    {
        if (record.id != (int)FunctionID.TeachPen)
        {
            index_ = ModelSteps;
            Current.RecordOneEvent(record);
            record.Around = LookAround();
        }
        else if (record.type == PenType)
        {
            index_ = PenStrokes;
            // The pen keeps undone strokes for redo; now they can go.
            SendMessageInModelView(FunctionID.TeachPen, SceneMessageCMD.Clear2DPenHandwriting, Current.RecordOneEvent(record));
        }
    }

    private IEnumerable<IBroughtBack> FindAround()
    {
        var things = ModelView.Functions.OfType<IBroughtBack>();
        return RoomFit.Of(ViewerContext.Current.World) is { } picture ? things.Append(picture) : things;
    }

    private List<object> LookAround() => [.. FindAround().Select(thing => thing.Look)];

    private void Send(SceneMessageCMD command, EventRecord step)
    {
        var now = LookAround();
        SendMessageInModelView((FunctionID)step.id, command, step);
        if (step.Around.Count == 0) return;
        foreach (var (thing, look) in FindAround().Zip(step.Around)) thing.BringBack(look);
        step.Around = now;
    }

    private void RefreshUI()
    {
        var (canUndo, canRedo) = (Current.CanUndo, Current.CanRedo);
        if (UiInOtherPlace)
            SendMessageInModelView(FunctionID.All_Exclude_Myself, SceneMessageCMD.UpdateUndoRedoUI, (canUndo ? 1 : 0) + (canRedo ? 2 : 0));
        if (undoBtn is not null) undoBtn.Visible = canUndo;
        if (redoBtn is not null) redoBtn.Visible = canRedo;
    }
}
