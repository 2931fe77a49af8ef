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

    /// <summary>How far a hand has pulled the part from its home, among the models, so that a body of another shape takes it along. Nothing for one at home.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public vector3? Way;

    /// <summary>Also a part that is faded or hidden; its state index says only that.</summary>
    [JsonIgnore]
    public bool IsSelected => T?.Split(',') is [_, "1", _, _];

    /// <summary>Something of the part has been cut off, or all of it.</summary>
    [JsonIgnore]
    public bool IsCut => T?.Split(',') is [_, _, "1", _];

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

    /// <summary>In older marks a part that had been faded or hidden may still count as selected, though it wasn't any more.</summary>
    internal void ReleaseUnlit()
    {
        if (IsSelected && FindStateIndex() is 0 or 1) T = string.Concat(T.AsSpan(0, 2), "0", T.AsSpan(3));
    }

    /// <summary>Where the part stood, if it was there.</summary>
    public vector3? FindPlace() => T != Unloaded && Loc is { IsFinite: true } place ? place : null;
}
