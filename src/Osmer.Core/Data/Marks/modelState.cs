using Newtonsoft.Json;

namespace Osmer.Core.Data;

/// <summary>One part in a snapshot.</summary>
public sealed class modelState
{
    private const string Unloaded = "0,0,0,0";

    /// <summary>The part's name.</summary>
    public string N = "";

    /// <summary>Shown, selected, cut and translucent, each 1 or 0.</summary>
    public string T = Unloaded;

    /// <summary>Where the part stood in the world; nothing when it wasn't loaded.</summary>
    public vector3? Loc;

    /// <summary>Also a part that is faded; its state index says only that.</summary>
    [JsonIgnore]
    public bool IsSelected => T?.Split(',') is ["1", "1", _, _];

    public static string Flags(bool isShown, bool isSelected, bool isCut, bool isFaded) =>
        $"{(isShown ? 1 : 0)},{(isSelected ? 1 : 0)},{(isCut ? 1 : 0)},{(isFaded ? 1 : 0)}";

    /// <summary>The flags of a part in the state of an index.</summary>
    public static string Flags(int index) => Flags(index is not (0 or 4), index == -3, false, index is 1 or 2);

    /// <summary>The state in which a view begins with the part; nothing when the flags can't be read.</summary>
    public int? FindStateIndex() => T?.Split(',') switch
    {
        ["0", ..] => 0,
        [_, _, _, "1"] => 1,
        [_, "1", _, _] => -3,
        [_, _, _, _] => -1,
        _ => null,
    };

    /// <summary>The place to which the part is moved back, if it had one of its own.</summary>
    public vector3? FindPlace() => T != Unloaded && Loc is { IsFinite: true } place ? place : null;
}
