/*
 * Finds the usage event for a tab from its title alone. KeyOf turns the title into its Chinese
 * form and looks that up in one fixed table, so the wording of the keys has to match what
 * TabTitles.InChinese returns.
 */
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>The usage events that go with the titles of tabs.</summary>
internal static class TabUsage
{
    /// <summary>
    /// Several titles may share an event: 解剖结构 and 骨性结构 both give num_vexa_rn_menu_jpjg, so an
    /// event can't be traced back to one title. A title entered twice would not fail here; the
    /// later entry silently replaces the earlier.
    /// </summary>
    private static readonly Dictionary<string, BuryKey> TitleKeys = new()
    {
        ["简介"] = BuryKey.num_vexa_rn_menu_info,
        ["解剖结构"] = BuryKey.num_vexa_rn_menu_jpjg,
        ["形态分部"] = BuryKey.num_vexa_rn_menu_xtfb,
        ["骨性标志"] = BuryKey.num_vexa_rn_menu_gxbz,
        ["视频"] = BuryKey.num_vexa_rn_menu_video,
        ["动作"] = BuryKey.num_vexa_rn_menu_dongzuo,
        ["起止点"] = BuryKey.num_vexa_rn_menu_qzd,
        ["血供"] = BuryKey.num_vexa_rn_menu_xuegong,
        ["神经"] = BuryKey.num_vexa_rn_menu_shenjing,
        ["触诊"] = BuryKey.num_vexa_rn_menu_chuzhen,
        ["小课堂"] = BuryKey.num_vexa_rn_menu_xiaoketang,
        ["功能"] = BuryKey.num_vexa_rn_menu_veva_gongneng,
        ["拉伸"] = BuryKey.num_vexa_rn_menu_veva_lashen,
        ["锻炼"] = BuryKey.num_vexa_rn_menu_veva_duanlian,
        ["冠状面"] = BuryKey.num_vexa_rn_menu_veva_guanzhuangmian,
        ["矢状面"] = BuryKey.num_vexa_rn_menu_veva_shizhuangmian,
        ["纵轴"] = BuryKey.num_vexa_rn_menu_veva_zongzhou,
        ["讲解"] = BuryKey.num_vexa_rn_menu_veva_jiangjie,
        ["常见错误"] = BuryKey.num_vexa_rn_menu_veva_changjiancuowu,
        ["体式功效"] = BuryKey.num_vexa_rn_menu_veva_tishigongxiao,
        // Our own tabs whose usual titles are taken by texts count as what they are.
        ["骨性结构"] = BuryKey.num_vexa_rn_menu_jpjg,
        ["形态结构"] = BuryKey.num_vexa_rn_menu_xtfb,
        ["动画"] = BuryKey.num_vexa_rn_menu_dongzuo,
        ["同供血结构"] = BuryKey.num_vexa_rn_menu_xuegong,
        ["同神经支配结构"] = BuryKey.num_vexa_rn_menu_shenjing,
        ["功能视频"] = BuryKey.num_vexa_rn_menu_veva_gongneng,
        ["拉伸视频"] = BuryKey.num_vexa_rn_menu_veva_lashen,
        ["锻炼视频"] = BuryKey.num_vexa_rn_menu_veva_duanlian,
    };

    /// <summary>
    /// A title without an entry raises no error but gives the default value of BuryKey, so a new or
    /// reworded tab needs its own entry to be told apart.
    /// </summary>
    public static BuryKey KeyOf(string title) => TitleKeys.GetValueOrDefault(TabTitles.InChinese(title));
}
