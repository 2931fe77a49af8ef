using Osmer.Viewer.Scene;
using static Osmer.Viewer.Models.OsmerSelectType;
using static Osmer.Viewer.Models.SelectManagerState;

namespace Osmer.Viewer.Models;

/// <summary>
/// Turns what the user chooses in a view into steps of its selection: lights, hides and fades the parts, tells the
/// functions of the view, and records each step for undo.
/// </summary>
/// <remarks>
/// A command on the selected parts changes the present selection itself and keeps a copy of it as it was; every other
/// step makes a new one. So each entry of the history points to what its parts are like now, also after undo and redo.
/// </remarks>
public sealed partial class ModelSelectManager
{
    private const string RecordType = "ModelsClick";

    private readonly AnatomyModelView modelView;

    /// <summary>It had hidden all others when some of them were put back on.</summary>
    private OsmerSelectInformation? hidingStep;

    public ModelSelectManager(AnatomyModelView modelView)
    {
        this.modelView = modelView;
        SetModelInformationWorkingMode();
    }

    public ModelInformationWorkingMode ModelInfoDisplayMode { get; private set; }

    /// <summary>The last tap changed nothing, so a double tap has nothing to take back.</summary>
    public bool ClickSelectNoProcess { get; private set; }

    private bool IsStandard => ModelInfoDisplayMode == ModelInformationWorkingMode.StandardMode;

    private bool IsMedium => ModelInfoDisplayMode == ModelInformationWorkingMode.MediumMode;

    public void Reset()
    {
        SetModelInformationWorkingMode();
        RefreshFigure([]);
    }

    /// <summary>Takes the mode that suits the type of the view.</summary>
    public void SetModelInformationWorkingMode() => ModelInfoDisplayMode = modelView.vevaNoun.sceneType switch
    {
        "MODELS" or "Oral" => ModelInformationWorkingMode.StandardMode,
        "ACU" or "ANATOMY_TRAIN" => ModelInformationWorkingMode.ACUMode,
        _ => ModelInformationWorkingMode.SimpleMode,
    };

    public void SetModelInformationWorkingMode(ModelInformationWorkingMode mode) => ModelInfoDisplayMode = mode;

    [Offered]
    public static bool isModelSelelctOperator(OsmerSelectType type) => type is SSModels or MSModels;

    public static bool isModelCommandOperator(OsmerSelectType type) => type is >= Hide and <= CancelTransparentOthers;

    /// <summary>What is selected now; nothing when the history is damaged.</summary>
    public SelectionInformation? GetCurrentSelectionInformation() => FindSelection(modelView.LastSelection);

    [Offered]
    public string GetCurrentModelSelectState(SelectionInformation selection) => selection.GetCurrentModelSelectState();

    /// <summary>Selects what was tapped or chosen in a menu.</summary>
    public void ClickOrTouchModelsProcess(InputSelectEvent input)
    {
        ClickSelectNoProcess = true;
        if (GetCurrentSelectionInformation() is not { } last) return;
        if (last.MultiSelectFlag) MultiSelectModelOpera(last, input, true);
        // A menu may choose the selected part again because it is hidden.
        else if (!last.isEqual(input) || last.State == AlwaysHide) SingleSelectModelOpera(last, input, true);
    }

    /// <summary>Shows or hides parts beside the selection, as the menus of parts ask.</summary>
    public void RightMenuOperator(InputSelectEvent input)
    {
        if (GetCurrentSelectionInformation() is not { } last) return;
        List<string> names = [.. input.ModelNameList];
        last.RemoveSelelctionModels(names);
        // The heads of a muscle come and go together.
        names.AddRange(modelView.GetOtherSoloModels(names));
        if (input.Cmommand is InputCommandType.RightMenuADD or InputCommandType.RightMenuMins)
            AddRightMenuDisplayModels(last, names, input.Cmommand == InputCommandType.RightMenuADD);
        Send(FunctionID.Layer, SceneMessageCMD.RefreshLayerMenuUiState);
    }

    public void EnterMultuMode()
    {
        if (GetCurrentSelectionInformation() is { } last) EnterMultiSelectModel(last, true);
    }

    public void ExitMultuMode()
    {
        if (GetCurrentSelectionInformation() is { } last) ExitMultiSelectModel(last, true);
    }

    /// <summary>The selection that holds after a step.</summary>
    private static SelectionInformation? FindSelection(OsmerSelectInformation entry)
    {
        var selection = entry switch
        {
            { SelectType: None or > RightMenuMins } => new SelectionInformation(),
            { ObjectData: ModelsSelectEvent step } => step.CurrentSelection,
            { ObjectData: ModelMenuOperatorEvent step } => step.CurrentSelection,
            _ => entry.ObjectData as SelectionInformation,
        };
        if (selection is null) EngineLog.Write("get Current Selection is Null-----------------");
        return selection;
    }

    private void AddRightMenuDisplayModels(SelectionInformation last, List<string> names, bool visible)
    {
        var selection = new SelectionInformation(last);
        using (PartBatch.Begin())
        {
            if (selection.State == AlwaysTransparentOthers) FadeWithOthers(selection, names, visible);
            modelView.SetModelsVisible(names, visible && selection.State != AlwaysHideOthers);
        }

        if (visible) selection.AddOthersModels(names);
        else selection.RemoveOthersModels(names);
        modelView.SetToLastSelectInformation(new(visible ? RightMenuAdd : RightMenuMins, selection));
    }

    private void FadeWithOthers(SelectionInformation selection, List<string> names, bool isOn)
    {
        var faded = selection.FadedModelNameList;
        var changed = names.FindAll(name => isOn ? !modelView.GetModelIsTransprent(name) : faded.Contains(name));
        modelView.SetModelsTrans(changed, isOn);
        if (isOn) faded.AddRange(changed);
        else faded.RemoveAll(changed.Contains);
    }

    private void AddSelection(SelectionInformation selection, InputSelectEvent input)
    {
        switch (input.Type)
        {
            case InputSelectType.RightMenu:
                selection.AddOthersModels(input.ModelNameList);
                break;
            case InputSelectType.ClickOrTouch or InputSelectType.ParentMenu or InputSelectType.LayerMenu or InputSelectType.SearchMenu:
                var known = selection.SelectionModelNameList.ToHashSet();
                selection.SelectionModelNameList.AddRange(input.ModelNameList.Where(known.Add));
                AutoUpdateSoloModelNameList(selection);
                break;
        }

        selection.DebugInfo();
    }

    private void RemoveSelection(SelectionInformation selection, InputSelectEvent input)
    {
        switch (input.Type)
        {
            case InputSelectType.RightMenu:
                selection.RemoveOthersModels(input.ModelNameList);
                break;
            case InputSelectType.ClickOrTouch or InputSelectType.ParentMenu or InputSelectType.BottomMenu:
                var removed = input.ModelNameList.ToHashSet();
                selection.SelectionModelNameList.RemoveAll(removed.Contains);
                AutoUpdateSoloModelNameList(selection);
                break;
        }

        selection.DebugInfo();
    }

    /// <summary>Finds the groups of the selected parts and, with them, who the others are.</summary>
    private void AutoUpdateSoloModelNameList(SelectionInformation selection)
    {
        selection.SoloModelNameList.Clear();
        selection.SoloModelNameList.AddRange(modelView.GetOtherSoloModels(selection.SelectionModelNameList));
        // Hidden others can't be told by looking at what is shown.
        if (selection.State != AlwaysHideOthers)
        {
            selection.OtherModelNameList.Clear();
            selection.OtherModelNameList.AddRange(modelView.GetComingModelList());
        }

        selection.RemoveSelelctionModels(selection.OtherModelNameList);
    }

    private void Send(FunctionID target, SceneMessageCMD command, object? parameter = null) =>
        modelView.SendMessageInModelView(modelView.Id, target, command, parameter);

    private void Tell(SceneMessageCMD command, object? parameter) => Send(FunctionID.All_Exclude_Myself, command, parameter);
}
