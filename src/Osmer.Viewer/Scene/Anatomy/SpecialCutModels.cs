namespace Osmer.Viewer.Scene;

/// <summary>The structures that are shown as several parts but cut as one whole model, as far as the product has them.</summary>
internal static class SpecialCutModels
{
    private static readonly (string Whole, string[] Members)[] Bones = [("KuanGu_*", ["KuanGu_ChiGu_*", "KuanGu_QiaGu_*", "KuanGu_ZuoGu_*"])];

    private static readonly (string Whole, string[] Members)[] Muscles =
    [
        ("GongSanTouJi_*", ["GongSanTouJiChangTou_*", "GongSanTouJiJian_*", "GongSanTouJiNeiCeTou_*", "GongSanTouJiWaiCeTou_*"]),
        ("GongErTouJi_*", ["GongErTouJiChangTou_*", "GongErTouJiDuanTou_*", "GongErTouJiJiJian_*"]),
        ("SanJiaoJi_*", ["SanJiaoJi_*_01", "SanJiaoJi_*_02", "SanJiaoJi_*_03"]),
        ("TunDaJi_*", ["TunDaJi_*_01", "TunDaJi_*_02"]),
        ("XieFangJi_*", ["XieFangJi_*_01", "XieFangJi_*_02", "XieFangJi_*_03"]),
        ("XiongDaJi_*", ["XiongDaJi_*_01", "XiongDaJi_*_02", "XiongDaJi_*_03"]),
    ];

    public static string[] CuttableAssets => HasBonesOnly ? ["GG", "Qie_GG"] : ["GG", "Qie_GG", "JR", "Qie_JR"];

    /// <summary>The sets of whole models that are loaded; each goes to the head of the list.</summary>
    public static string[] LoadedAssets => InitConfigHandler.currApp == business.somatrix ? ["Qie_GG", "Qie_JR"] : ["Qie_GG"];

    private static bool HasBonesOnly => InitConfigHandler.currApp is business.anatomy or business.pcSomatrix;

    public static OrderedDictionary<string, string[]> Table() => new(
        from row in HasBonesOnly ? Bones : [.. Bones, .. Muscles]
        from side in "LR"
        select KeyValuePair.Create(row.Whole.Replace('*', side), Array.ConvertAll(row.Members, member => member.Replace('*', side))));
}
