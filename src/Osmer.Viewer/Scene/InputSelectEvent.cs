/*
 * Carries one selection from its source to the code that applies it. Each constructor fills what
 * its kind of input knows; the properties have no setter, so whatever it leaves out stays null, or
 * None for the command.
 */
namespace Osmer.Viewer.Scene;

/// <summary>What the user chose, and where: the input of the selection manager.</summary>
public sealed class InputSelectEvent
{
    public InputSelectEvent(InputSelectType type, string currentModelName, string parentName, List<string> modelNameList)
    {
        Type = type;
        CurrentModelName = currentModelName;
        ParentName = parentName;
        ModelNameList = modelNameList;
    }

    public InputSelectEvent(InputSelectType type, List<string> modelNameList, InputCommandType command)
    {
        Type = type;
        ModelNameList = modelNameList;
        Cmommand = command;
    }

    /// <summary>
    /// A null or empty name gives an empty list, not a list holding an empty name; "A" gives a list
    /// of just A.
    /// </summary>
    public InputSelectEvent(string? modelName)
    {
        Type = InputSelectType.ClickOrTouch;
        ModelNameList = string.IsNullOrEmpty(modelName) ? [] : [modelName];
    }

    public InputSelectEvent(InputSelectType type, string modelName)
    {
        Type = type;
        ModelNameList = [modelName];
    }

    public InputSelectType Type { get; }

    /// <summary>The group that a menu selection came from.</summary>
    public string? ParentName { get; }

    public string? CurrentModelName { get; }

    public InputCommandType Cmommand { get; }

    public List<string> ModelNameList { get; }
}
