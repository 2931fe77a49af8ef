using Osmer.Content.Parts;

namespace Osmer.Content.Tables;

/// <summary>What a value may look at while it is completed: the parts of the body, and those that its row picks.</summary>
public sealed class RowContext(PartList parts, string picked)
{
    private IReadOnlyList<(PartEntry Part, int State)>? states;

    public PartList Parts => parts;

    /// <summary>The states that the row gives to parts, from its column of the kind "parts".</summary>
    public IReadOnlyList<(PartEntry Part, int State)> States => TryPick() ?? throw new StatesUnknownException();

    /// <summary>Whether the row is about parts that the body doesn't have yet; a ghost of others around them is not enough.</summary>
    public bool IsAhead => picked.Length > 0 && TryPick()?.All(part => part.State == PartList.Ghost) == true;

    private IReadOnlyList<(PartEntry Part, int State)>? TryPick()
    {
        try
        {
            return states ??= parts.PickView(picked);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>A value needs the row's parts and can't have them; the column that picks them tells why.</summary>
    public sealed class StatesUnknownException : Exception;
}
