using Osmer.Viewer.Relations;

namespace Osmer.Acupuncture;

/// <summary>Fills the bar with an acupoint, a meridian or a marker.</summary>
public static class MeridianPages
{
    private static readonly string[] ViewsThatReset = ["JM00", "ACUBW", "ACUTDX"];

    extension(KWTMBottomBar bar)
    {
        /// <param name="name">The name of the point.</param>
        /// <param name="code">Its code.</param>
        /// <param name="zhen">The name of its needle, by which its contents are known.</param>
        public void handleAcu(string name, string code, string zhen)
        {
            bar.Last.Subject = Menu(name) with { Source = () => Menu(NameOfPoint(code, zhen) ?? name) };
            Open(bar, BarPage.Point, bar.Last.Subject);

            BarMenu Menu(string title) => new(title, code, bar.Relations.QueryRelationBySmName(zhen, "acu", false));
        }

        public void selectLineName(string jlNo) =>
            Open(bar, BarPage.Line, BarMenu.From(() => new("", bar.Relations.getJinLuoName(jlNo), bar.Relations.QueryRelationByJLNo(jlNo))));

        /// <summary>A stretch of the proportional measure or a landmark; the page stays.</summary>
        public void handleBoneSize(string modelName)
        {
            bar.CloseSection();
            bar.initMenu(BarMenu.From(() => new(bar.Relations.getGDBZChName(modelName), "", bar.Relations.QueryRelationBySmName(modelName, "gdfc", false))));
        }

        /// <summary>The meridian is selected no more: the last acupoint comes back, if there was one.</summary>
        public void handleCancelSelectLine()
        {
            if (bar.Last.Subject is { } point)
            {
                Open(bar, BarPage.Point, point, opensFirst: false);
                return;
            }
            if (PublicData.instance?.vevaNoun?.nounNo is { } view && ViewsThatReset.Any(view.Contains)) BarHost.Send("reset");
            bar.clearAllData();
        }

        /// <summary>The last acupoint has gone from the screen.</summary>
        internal void ForgetAcu()
        {
            bar.Last.Subject = null;
            if (bar.currSence == BarPage.Point) bar.clearAllData();
        }
    }

    /// <summary>A point with several needles has only one of them in its row, so its code is asked too.</summary>
    private static string? NameOfPoint(string code, string zhen) =>
        DBUtils._DBInstance().ExecuteQuery($"select name from acu_submodel where zhen = {zhen} or (code = {code} and code <> '') order by zhen = {zhen} desc") is [var row, ..]
            ? row["name"]
            : null;

    private static void Open(KWTMBottomBar bar, string page, BarMenu menu, bool opensFirst = true)
    {
        bar.CloseSection();
        bar.currSence = page;
        bar.initMenu(menu, opensFirst);
    }
}
