namespace Osmer.Special;

/// <summary>Tells the parts apart that stand in a view of origins and insertions.</summary>
internal static class OriginParts
{
    public const string BoxSet = "JiRouQiZhiDian";
    public const string CopyPrefix = "QZD_";

    private static readonly string[] Teeth = ["ZhongQieYa", "CeQieYa", "DiYiShuangJianYa", "DiYiHengMoYa", "DiSanHengMoYa", "DiErShuangJianYa", "DiErHengMoYa", "HeJianYa"];

    private static readonly HashSet<string> YaModelNames = [.. from jaw in new[] { "Shang", "Xia" } from tooth in Teeth from side in "RL" select $"{jaw}{tooth}_{side}"];

    /// <summary>A tap on a tooth or on the copy of a bone selects nothing.</summary>
    public static bool IsSelectable(string name) => !name.Contains(CopyPrefix) && !YaModelNames.Contains(name);

    /// <summary>The heads and tendons in a row's list of models; bones and cartilages, to which they are fixed, stay as they are.</summary>
    public static IEnumerable<string> FleshIn(string modelList, string origins, string insertions) =>
        modelList.Split(',', StringSplitOptions.RemoveEmptyEntries).Except([.. origins.Split(','), .. insertions.Split(',')]).Where(name => !BoneNames.Contains(name));

    /// <summary>Boxes that aren't drawn can still be tapped.</summary>
    public static void DrawBoxes(Entity? set, bool areDrawn)
    {
        if (set.IsGone()) return;
        foreach (var box in set!.Get<BlueformData>()?.models ?? []) box.Entity.Get<MeshDrawing>()?.Enabled = areDrawn;
    }
}
