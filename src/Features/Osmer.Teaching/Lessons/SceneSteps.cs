using static Osmer.Viewer.Scene.SceneMessageCMD;

namespace Osmer.Teaching;

/// <summary>Tells which step of a lesson a command to a scene's view is.</summary>
internal static class SceneSteps
{
    public static RecordItem? Of(SceneMessageCMD command, object? parameter) => (command, parameter) switch
    {
        (ModelClick, string name) => new() { type = ActionType.ChooseModel, modelName = name },
        (_, string name) when IsModuleTap(command) => new() { type = ActionType.ChooseModel, modelName = name, command = $"{command}" },
        (CancelSelect, _) => new() { type = ActionType.cancleSelect },
        (SelectionModelOperator, OsmerSelectType operation) when Of(operation) is { } type => new() { type = type },
        (SetMultiSelectionMode, bool isOn) => new() { type = ActionType.toggleMs, active = isOn ? "1" : "0" },
        (Reset, _) => new() { type = ActionType.reset },
        _ => null,
    };

    public static bool IsModuleTap(SceneMessageCMD command) => command is AcuQiuSelect or BzJgSelect or QzdSelect or CldSelect or gjydSclect;

    /// <summary>The toolbar's own account of these would be the second one.</summary>
    public static bool AreHeardInScene(ActionType type) => type is >= ActionType.Hide and <= ActionType.cancleSelect;

    private static ActionType? Of(OsmerSelectType operation) => operation switch
    {
        OsmerSelectType.Hide or OsmerSelectType.CancelHide => ActionType.Hide,
        OsmerSelectType.HideOthers or OsmerSelectType.CancelHideOthers => ActionType.HideOthers,
        OsmerSelectType.Transparent or OsmerSelectType.CancelTransparent => ActionType.Fade,
        OsmerSelectType.TransparentOthers or OsmerSelectType.CancelTransparentOthers => ActionType.FadeOthers,
        _ => null,
    };
}
