namespace Osmer.Core.Util;

public static partial class PublicTools
{
    /// <summary>What stands before the name of a part in the models of animated views; the longer ones come first.</summary>
    public static readonly IReadOnlyList<string> PrefixList =
        ["Yoga_", "KFYOGA_", "NvXing_GuPen_jirou_rig_", "kangfu_rig_", "jirou_rig_", "NvXing_GuPen_", "Am_", "YJ_"];

    /// <summary>The name under which the content database knows a part.</summary>
    public static string GetModelNameWithNoPrefix(string name)
    {
        foreach (var prefix in PrefixList)
            if (name.StartsWith(prefix, StringComparison.Ordinal)) name = name.Replace(prefix, "", StringComparison.Ordinal);
        return name;
    }

    /// <summary>The number of the part's body system, or -1.</summary>
    public static int GetModelRmID(string name) =>
        SubmodelDefined.GetInstance().GetDefByName(name.StartsWith("l2_", StringComparison.Ordinal) ? name.Replace("l2_", "") : name)?.rm_id ?? -1;
}
