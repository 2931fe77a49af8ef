using static Osmer.Viewer.Scene.SceneMessageCMD;

namespace Osmer.Teaching;

/// <summary>Tells which step of a lesson a command to a scene's view is.</summary>
internal static class SceneSteps
{
    public static RecordItem? Of(SceneMessageCMD command, object? parameter) => (command, parameter) switch
    {
        (ModelClick, string name) => new() { type = ActionType.ChooseModel, modelName = name },
        (_, string name) when IsModuleTap(command) => new() { type = ActionType.ChooseModel, modelName = name, command = $"{command}" },
        (AcuPick, OsmerSelectInformation pick) => new() { type = ActionType.ChooseModel, modelName = $"{pick.ObjectData}", command = $"{command}", active = $"{pick.SelectType}" },
        (CancelSelect, _) => new() { type = ActionType.cancleSelect },
        (SelectionModelOperator, OsmerSelectType operation) when Of(operation) is { } type => new() { type = type },
        (SetMultiSelectionMode, bool isOn) => new() { type = ActionType.toggleMs, active = isOn ? "1" : "0" },
        (Reset, _) => new() { type = ActionType.reset },
        _ => null,
    };

    /// <summary>The command that repeats a tap on a part of this name.</summary>
    public static (SceneMessageCMD Command, object Parameter) TapOf(RecordItem step, string name) => Enum.TryParse<SceneMessageCMD>(step.command, out var command) switch
    {
        true when command == AcuPick && Enum.TryParse<OsmerSelectType>(step.active, out var kind) => (command, new OsmerSelectInformation(kind, name)),
        true when IsModuleTap(command) => (command, name),
        _ => (ModelClick, name),
    };

    /// <summary>The toolbar's own account of these would be the second one.</summary>
    public static bool AreHeardInScene(ActionType type) => type is >= ActionType.Hide and <= ActionType.cancleSelect;

    private static bool IsModuleTap(SceneMessageCMD command) => command is BzJgSelect or QzdSelect or CldSelect or gjydSclect or cfdSkinSelect;

    private static ActionType? Of(OsmerSelectType operation) => operation switch
    {
        OsmerSelectType.Hide or OsmerSelectType.CancelHide => ActionType.Hide,
        OsmerSelectType.HideOthers or OsmerSelectType.CancelHideOthers => ActionType.HideOthers,
        OsmerSelectType.Transparent or OsmerSelectType.CancelTransparent => ActionType.Fade,
        OsmerSelectType.TransparentOthers or OsmerSelectType.CancelTransparentOthers => ActionType.FadeOthers,
        _ => null,
    };
}
