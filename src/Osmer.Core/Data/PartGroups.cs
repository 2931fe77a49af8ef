namespace Osmer.Core.Data;

/// <summary>Muscles and bones that consist of several parts, as comma-separated part names.</summary>
public static class PartGroups
{
    private static readonly string[] Groups =
    [
        "GongErTouJiChangTou_R,GongErTouJiDuanTou_R,GongErTouJiJiJian_R",
        "GongErTouJiChangTou_L,GongErTouJiDuanTou_L,GongErTouJiJiJian_L",
        "GongSanTouJiChangTou_R,GongSanTouJiNeiCeTou_R,GongSanTouJiJian_R,GongSanTouJiWaiCeTou_R",
        "GongSanTouJiChangTou_L,GongSanTouJiJian_L,GongSanTouJiNeiCeTou_L,GongSanTouJiWaiCeTou_L",
        "KuanGu_QiaGu_R,KuanGu_ChiGu_R,KuanGu_ZuoGu_R",
        "KuanGu_QiaGu_L,KuanGu_ChiGu_L,KuanGu_ZuoGu_L",
        "MaoZhuangJianMo,EJi,ZhenJi_R,ZhenJi_L",
        "SanJiaoJi_R_01,SanJiaoJi_R_02,SanJiaoJi_R_03",
        "SanJiaoJi_L_01,SanJiaoJi_L_02,SanJiaoJi_L_03",
        "XieFangJi_R_01,XieFangJi_R_02,XieFangJi_R_03",
        "XieFangJi_L_01,XieFangJi_L_02,XieFangJi_L_03",
        "XiongDaJi_R_01,XiongDaJi_R_02,XiongDaJi_R_03",
        "XiongDaJi_L_01,XiongDaJi_L_02,XiongDaJi_L_03",
        "TunDaJi_L_02,TunDaJi_L_01",
        "TunDaJi_R_02,TunDaJi_R_01",
        "NX_TunDaJi_R_01,NX_TunDaJi_R_02",
        "NX_TunDaJi_L_01,NX_TunDaJi_L_02",
    ];

    /// <summary>The names of all parts of the structure to which a part belongs; the part alone when it is one by itself.</summary>
    public static string[] MembersWith(string part) => Groups.Select(group => group.Split(',')).FirstOrDefault(names => names.Contains(part)) ?? [part];

    /// <summary>The first group in which the name occurs, also within a longer one; otherwise the name.</summary>
    public static string FindText(string name) => Groups.FirstOrDefault(group => group.Contains(name, StringComparison.Ordinal)) ?? name;
}
