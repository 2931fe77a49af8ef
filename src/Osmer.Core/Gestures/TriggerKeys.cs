namespace Osmer.Core;

/// <summary>When a key handler fires: with any one of the first combinations, and with all of the second.</summary>
public sealed class TriggerKeys
{
    public List<KeyboardKeys> conditionOR { get; } = [];

    public List<KeyboardKeys> conditionAND { get; } = [];

    public void addOR(KeyboardKeys kys) => conditionOR.Add(kys);

    [Offered]
    public void addAND(KeyboardKeys kys) => conditionAND.Add(kys);
}
