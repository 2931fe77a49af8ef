/*
 * Builds the tabs for a nerve from veva_kaya_nerve and those for a trapping place from
 * veva_kaya_info. Both queries collect rows in a list, in the order in which the tabs are to
 * appear, and hand it to Group, which makes one group for each title. Optional tabs pass through
 * AddWhenSet, so a column without content adds no tab.
 */
using static Osmer.Viewer.Relations.AcupunctureTabs;
using static Osmer.Viewer.Relations.ResRelationDaoImpl;

namespace Osmer.Viewer.Relations;

/// <summary>The buttons of the bar for a nerve that can be trapped, and for a place where it is.</summary>
public static class NerveTabs
{
    /// <summary>
    /// Numbers of classifications in res_classify. AddBuilt takes title and icons from the row with
    /// that number and leaves the tab out when there is none.
    /// </summary>
    private const string SuppliedMusclesId = "208";
    private const string LocationVideoId = "209";
    private const string PlacesId = "300";
    private const string SymptomsId = "301";
    private const string TrappingMusclesId = "302";
    private const string RegionsId = "303";

    extension(ResRelationDao dao)
    {
        public IReadOnlyList<IGrouping<string, RowMap>> QueryNevelMenu(string nevelNo)
        {
            List<RowMap> result = [];
            if (DBUtils._DBInstance().ExecuteQuery($"select * from veva_kaya_nerve where nevel_no = {nevelNo}") is [var nerve, ..])
            {
                // English words must not grow together where a line ended.
                AddText(result, IntroductionId, nerve["info"].Replace("\n", MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? " " : ""));
                AddWhenSet(result, SuppliedMusclesId, MenuType.zhipeiMuscle, nerve["load_muscle"]);
                AddWhenSet(result, LocationVideoId, MenuType.video, nerve["dingwei_video_url"]);
            }
            else
            {
                AddText(result, IntroductionId, NoDescription);
            }

            // Goes straight to AddBuilt because its content is empty; the tab comes whether or not
            // the nerve has a row.
            AddBuilt(result, PlacesId, IntroductionRow, MenuType.kayadian, "");
            return Group(result);
        }

        public IReadOnlyList<IGrouping<string, RowMap>> QueryKayaMenu(string kayaNo)
        {
            List<RowMap> result = [];
            var rows = DBUtils._DBInstance().ExecuteQuery($"select * from veva_kaya_info where kaya_no = {kayaNo}");
            AddText(result, SymptomsId, Last("zhengzhuang") is { Length: > 0 } symptoms ? symptoms : NoDescription);
            AddWhenSet(result, TrappingMusclesId, MenuType.kayajirou, Last("kayawu"));
            AddWhenSet(result, RegionsId, MenuType.yinxiangbuwei, Last("yinxiangbuwei_no"));
            return Group(result);

            // The last row counts if there are several. Without rows each column reads as empty,
            // so the symptoms fall back to NoDescription.
            string Last(string column) => rows is [.., var last] ? last[column] : "";
        }
    }

    private static void AddWhenSet(List<RowMap> result, string classification, string type, string content)
    {
        if (!StringUtils.isNull(content)) AddBuilt(result, classification, IntroductionRow, type, content);
    }
}
