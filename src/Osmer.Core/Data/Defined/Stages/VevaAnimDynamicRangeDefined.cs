namespace Osmer.Core.Data;

/// <summary>The ranges of motion of the stages.</summary>
public sealed class VevaAnimDynamicRangeDefined() : RecordTable<VevaAnimDynamicRangeDefinition>("veva_anim_dynamic_range")
{
    public static VevaAnimDynamicRangeDefined GetInstance() => Loaded<VevaAnimDynamicRangeDefined>();

    public List<VevaAnimDynamicRangeDefinition> GetJointDefByJointNos(IReadOnlyCollection<string> dyNos) => All(range => dyNos.Contains(range.DyNo));

    protected override VevaAnimDynamicRangeDefinition Record(DbRow row) => new(row);

    protected override VevaAnimDynamicRangeDefinition Own(VevaAnimDynamicRangeDefinition record) => record with { };
}
