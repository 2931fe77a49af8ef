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
            bar.Last.Subject = new BarMenu(name, code, bar.Relations.QueryRelationBySmName(zhen, "acu", false));
            Open(bar, BarPage.Point, bar.Last.Subject);
        }

        public void selectLineName(string jlNo) => Open(bar, BarPage.Line, new BarMenu("", bar.Relations.getJinLuoName(jlNo), bar.Relations.QueryRelationByJLNo(jlNo)));

        /// <summary>A stretch of the proportional measure or a landmark; the page stays.</summary>
        public void handleBoneSize(string modelName)
        {
            bar.CloseSection();
            bar.initMenu(new BarMenu(bar.Relations.getGDBZChName(modelName), "", bar.Relations.QueryRelationBySmName(modelName, "gdfc", false)));
        }

        /// <summary>The meridian is selected no more: the last acupoint comes back, if there was one.</summary>
        public void handleCancelSelectLine()
        {
            if (bar.Last.Subject is { } point)
            {
                Open(bar, BarPage.Point, point);
                bar.CloseTexts();
                return;
            }
            if (PublicData.instance?.vevaNoun?.nounNo is { } view && ViewsThatReset.Any(view.Contains)) BarHost.Send("reset");
            bar.clearAllData();
        }
    }

    private static void Open(KWTMBottomBar bar, string page, BarMenu menu)
    {
        bar.CloseSection();
        bar.currSence = page;
        bar.initMenu(menu);
    }
}
