using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Scene;

/// <summary>What the functions of the view and of the scene can ask of it.</summary>
public partial class AnatomyModelView
{
    /// <summary>The type of the records of parts that were only shown so that a menu could select them.</summary>
    public const string TempAddModelDisplay = "TempRecord-DisplayModels";

    private const int CutAwayText = 2506;

    /// <summary>The part under the cursor.</summary>
    public string CursorOverModel { get; private set; } = "";

    /// <summary>Nothing is shown, and nothing that still loads will be.</summary>
    public bool IsEmpty => CurrentDisplayModelList.Count == 0 && !AwaitedNames.Any(IsShown);

    private static IUserInterface Interface => ViewerContext.Current.Neighbours.Ui;

    private static IModelLoader Loader => ViewerContext.Current.Neighbours.Loader;

    private SelectionInformation? Selected => SelectManager.GetCurrentSelectionInformation();

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        switch (cmd)
        {
            case SceneMessageCMD.ResetCamera:
                ResetCamera();
                break;
            case SceneMessageCMD.CusorOverModel:
                CursorOverProcess(para as string);
                break;
            case SceneMessageCMD.IsOpenAR when para is bool isOpen:
                ChangeARCamera(isOpen);
                break;
            case SceneMessageCMD.UpdateModelDisplayInformation:
                CheckDisplayModelsZero();
                break;
            default:
                ChangeSelection(source, cmd, para);
                break;
        }
    }

    /// <summary>Colours the part under the cursor; nothing or an empty name when there is none.</summary>
    public void CursorOverProcess(string? modelName)
    {
        if (CursorOverModel.Length > 0) SetModelCusorOver(CursorOverModel, false);
        CursorOverModel = modelName ?? "";
        if (CursorOverModel.Length > 0) SetModelCusorOver(CursorOverModel, true);
    }

    /// <summary>Shows hidden parts so that they can be selected; undo hides them together with the selection.</summary>
    public void TempAddModelsDisaply(List<string> names)
    {
        var input = new InputSelectEvent(InputSelectType.BottomMenu, names, InputCommandType.RightMenuADD);
        SelectManager.RightMenuOperator(input);
        SendMessageInModelView(Id, FunctionID.Record, SceneMessageCMD.RecordOneEvent, new EventRecord((int)Id, TempAddModelDisplay, input));
        UpdateDisplayModelsListInformation();
        RefreshRightMenu();
    }

    public void TempAddUndo(InputSelectEvent input) =>
        ChangeDisplay(new InputSelectEvent(input.Type, input.ModelNameList, InputCommandType.RightMenuMins));

    public void TempAddRedo(InputSelectEvent input) => ChangeDisplay(input);

    /// <summary>Tells the user when nothing is left to see, in views that do so.</summary>
    public void CheckDisplayModelsZero()
    {
        if (NoModelTipState != NoModelTipState.Show) return;
        isEmptyTold = IsEmpty;
        Interface.ShowNoModelImage(isEmptyTold);
        if (isEmptyTold || CurrentDisplayModelList.Count > 0 || asksAgain) return;
        asksAgain = true;
        Scene.SceneRoot.World.Routines.Start(Scene.SceneRoot, AskAgain());
    }

    /// <summary>What was still to come may not have come.</summary>
    private IEnumerator<Step?> AskAgain()
    {
        yield return Step.Until(() => !Loader.isBusy() && FrontView.Current?.Anatomy == this);
        asksAgain = false;
        UpdateDisplayModelsListInformation();
    }

    /// <summary>The others of some parts that are to be seen. When a cut has left none of them, the user hears why nothing comes.</summary>
    public List<string> LeaveOutCutAway(List<string> names)
    {
        var rest = names.FindAll(name => !IsCutAway(name));
        if (rest.Count == 0 && names.Count > 0) Tell.Trouble(CutAwayText);
        return rest;
    }

    /// <summary>A hand is about to hide, show, fade or cut parts: however early that is, the picture stays fitted to what was shown before.</summary>
    public void KeepFit()
    {
        if (ModelOperatorHandle?.newEntita is { } body) RoomFit.Of(body.World)?.KeepMeasure(body.Transform);
    }

    private void ChangeSelection(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        if (cmd is SceneMessageCMD.SelectionModelOperator or SceneMessageCMD.DisplayModelsInView or SceneMessageCMD.HideModelsInView) KeepFit();
        switch (cmd)
        {
            case SceneMessageCMD.ModelClick:
                List<string> clicked = para is string { Length: > 0 } part ? [part] : [];
                if (clicked.Count > 0 && RemoveModelsNotInModelView(clicked).Count == 0) break;
                SelectAndRefresh(new InputSelectEvent(
                    source == FunctionID.SearchFunction ? InputSelectType.SearchMenu : InputSelectType.ClickOrTouch, clicked, InputCommandType.None));
                break;
            case SceneMessageCMD.ParentMenuSelect when para is ModelsSelectBackEvent choice:
                SelectFromMenu(source, choice);
                break;
            case SceneMessageCMD.RemoveMultiSelect when para is string name:
                SelectManager.ClickOrTouchModelsProcess(new InputSelectEvent(InputSelectType.BottomMenu, name));
                break;
            case SceneMessageCMD.CancelSelect when Selected is { } selection:
                SelectManager.BlankClickProcess(selection, true);
                break;
            case SceneMessageCMD.CancelPreSelelct when !SelectManager.ClickSelectNoProcess:
                SendMessageInModelView(Id, FunctionID.Record, SceneMessageCMD.CancelPreSelelct);
                break;
            case SceneMessageCMD.SelectionModelOperator when para is OsmerSelectType command && ModelSelectManager.isModelCommandOperator(command):
                if (Selected is { } selected)
                {
                    var hidOthers = selected.State == SelectManagerState.AlwaysHideOthers;
                    SelectManager.BottomCommandProcess(selected, command, true);
                    // A ring is lit only where something is seen.
                    if (hidOthers || command == OsmerSelectType.HideOthers) RefreshRightMenu();
                }
                UpdateDisplayModelsListInformation();
                break;
            case SceneMessageCMD.DisplayModelsInView or SceneMessageCMD.HideModelsInView:
                var names = para as List<string> ?? [];
                if (cmd == SceneMessageCMD.DisplayModelsInView) names = LeaveOutCutAway(names);
                if (cmd == SceneMessageCMD.DisplayModelsInView) SelectManager.LetOthersReturn();
                ChangeDisplay(new InputSelectEvent(
                    InputSelectType.BottomMenu,
                    [.. RemoveModelsNotInModelView(names), .. names.Where(IsAwaited)],
                    cmd == SceneMessageCMD.DisplayModelsInView ? InputCommandType.RightMenuADD : InputCommandType.RightMenuMins));
                if (cmd == SceneMessageCMD.HideModelsInView) SelectManager.NoteOthersGone();
                break;
            case SceneMessageCMD.SetMultiSelectionMode when para is bool isMulti:
                if (isMulti) SelectManager.EnterMultuMode();
                else SelectManager.ExitMultuMode();
                break;
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord record:
                Replay(record, cmd == SceneMessageCMD.UnDo);
                break;
        }
    }

    private void SelectFromMenu(FunctionID source, ModelsSelectBackEvent choice)
    {
        var type = source switch
        {
            FunctionID.SearchFunction => InputSelectType.SearchMenu,
            FunctionID.TopParentMenu => InputSelectType.ParentMenu,
            FunctionID.Layer => InputSelectType.LayerMenu,
            _ => InputSelectType.Null,
        };
        var names = RemoveModelsNotInModelView(choice.ModelNameList);
        if (FindHideModels(names) is { Count: > 0 } hidden) TempAddModelsDisaply(hidden);
        SelectAndRefresh(new InputSelectEvent(type, choice.CurrentModelName ?? "", choice.ParentModelName ?? "", names));
    }

    /// <summary>Has the rings of the systems follow the parts, whoever has changed them. Those that are still loading count as they will be.</summary>
    /// <param name="alsoShown">Parts whose layers count as shown although they are hidden.</param>
    public virtual void RefreshRightMenu(IEnumerable<string>? alsoShown = null) =>
        SendMessageInModelView(Id, FunctionID.RightMenu, SceneMessageCMD.RefreshRightMenuByModelNames, GetComingModelList().Concat(alsoShown ?? []).ToList());

    private void SelectAndRefresh(InputSelectEvent input)
    {
        SelectManager.ClickOrTouchModelsProcess(input);
        UpdateDisplayModelsListInformation();
    }

    private void ChangeDisplay(InputSelectEvent input)
    {
        SelectManager.RightMenuOperator(input);
        UpdateDisplayModelsListInformation();
    }

    private void Replay(EventRecord record, bool isUndo)
    {
        switch (record.data)
        {
            case DisplayStep step:
                step.Show(this, step.IsShown != isUndo);
                break;
            case InputSelectEvent input when record.type == TempAddModelDisplay:
                if (isUndo) TempAddUndo(input);
                else TempAddRedo(input);
                RefreshRightMenu();
                break;
            case OsmerSelectClickBackEvent step:
                if (isUndo) SelectManager.Undo(step);
                else SelectManager.Redo(step);
                break;
        }
    }
}
