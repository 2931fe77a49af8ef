namespace Osmer.Acupuncture;

/// <summary>Shows the inner course of the selected line, and takes away what covers it; neither happens in the anatomy state.</summary>
public static class LineSurroundings
{
    /// <summary>The arm has grown into the flank; without it, this part of the set closes the chest.</summary>
    internal const string ChestWall = "XiongBi";

    internal const string Chest = "PF_XiongBu_L", UpperArm = "PF_JianBu_L", Cloth = "PF_KWTM_ZheDang";

    private static readonly string[] SkinOfBothSides =
        [
            "TouBu_*", "TouBu_*_Hou", "XiangBu_*", "JingBu_*", "XiongBu_*", "JianBu_*", "ZhouBu_*", "XiaoBiBu_*", "ShouBu_*", "FuBu_*", "TuiBu_*",
            "XiBu_*", "XiaoTuiBu_*", "ZuBu_*", "BeiBu_*", "Eyes_*"
        ];

    private static readonly string[] Arms = [.. from region in (string[])["JianBu", "ZhouBu", "XiaoBiBu", "ShouBu"] from side in "RL" select $"PF_{region}_{side}"];

    /// <summary>What covers the body in the acupuncture state.</summary>
    public static IReadOnlyList<string> skinList { get; } =
        [.. SkinOfBothSides.SelectMany(region => "RL".Select(side => "PF_" + region.Replace('*', side))), Cloth];

    extension(ACULineManager lines)
    {
        [Offered]
        public bool isNeiBuXunXingShow() => lines.NeiBuXunxingDisplaying;

        [Offered]
        public bool IsShowingYinCangZheDang() => lines.YinCangZheDangDisplaying;

        public bool IsExistYinCangZheDangCurrent() => !string.IsNullOrWhiteSpace(lines.SelectJl?.Yincangzhedang);

        public void ShowNeiBuXunXing(bool visile)
        {
            if (SelectedOnSkin(lines) is not { } line) return;
            var course = NameLists.Split(line.Neibuxunxun);
            var isSeenAnyway = lines.ACUSystemLineList.Exists(other => other.FadesSkin);
            if (isSeenAnyway) lines.ModelView.SetModelsTrans(course, !visile);
            else lines.ModelView.SetModelsVisible(course, visile);
            FadeSkin(lines, line, visile || isSeenAnyway);
            lines.NeiBuXunxingDisplaying = visile;
        }

        public void TransNeiBuXunXing(bool trans)
        {
            if (SelectedOnSkin(lines) is not { } line) return;
            var course = NameLists.Split(line.Neibuxunxun);
            lines.ModelView.SetModelsTrans(course, trans);
            // Under a solid skin they would only cost time, or poke through it.
            if (!trans && !lines.NeiBuXunxingDisplaying) lines.ModelView.SetModelsVisible(course, false);
            FadeSkin(lines, line, trans);
        }

        public void ShowYinCangZheDang(bool visile)
        {
            if (SelectedOnSkin(lines) is not { } line) return;
            lines.ModelView.SetModelsVisible(NameLists.Split(line.Yincangzhedang), !visile);
            // In an exam nobody has asked for it: a shadow of the skin stays, so that the body is whole and its measures stand on something.
            if (lines.ModelView.IsExam) lines.ModelView.SetModelsTrans(NameLists.Split(line.Yincangzhedang).Except([Cloth]), visile);
            lines.YinCangZheDangDisplaying = visile;
            lines.ShowFlank();
            lines.ModelView.Plates?.Refresh();
        }

        internal void EndCourseAndUncovering()
        {
            if (lines.NeiBuXunxingDisplaying) lines.ShowNeiBuXunXing(false);
            if (lines.YinCangZheDangDisplaying) lines.ShowYinCangZheDang(false);
            // In the anatomy state nothing is shown again, but the skin will come back whole.
            lines.YinCangZheDangDisplaying = false;
        }

        /// <summary>For parts that came or were reset since.</summary>
        internal void ApplyCourseAndUncovering()
        {
            if (lines.NeiBuXunxingDisplaying) lines.ShowNeiBuXunXing(true);
            if (lines.YinCangZheDangDisplaying) lines.ShowYinCangZheDang(true);
            lines.ShowFlank();
        }

        /// <summary>While the chosen point lies below the hanging arm, one looks through both arms at it. Without arms, the wall closes the chest.</summary>
        internal void ShowFlank()
        {
            var view = lines.ModelView;
            var isLookedAt = lines.GetACUPointInfo(lines.CurrentSelectPointName) is { IsLit: true, IsBelowArm: true };
            view.ApplyModels(Arms, arm => arm.IsSeenThrough = isLookedAt);
            var isOpen = isLookedAt || (lines is { YinCangZheDangDisplaying: true, SelectJl: { } line } && NameLists.Split(line.Yincangzhedang).Contains(UpperArm));
            var isClosed = isOpen && !view.IsAnatomyShown && !view.GetModelIsTransprent(Chest);
            view.ApplyModels([ChestWall], wall =>
            {
                if (isClosed) wall.BecomeSingleDisplay();
                else wall.BecomeSingleHide();
            });
        }
    }

    private static OsmerAcuJlBuweiDefinition? SelectedOnSkin(ACULineManager lines) => lines.ModelView.AnatomyFlag ? null : lines.SelectJl;

    /// <summary>Fading a part shows it, so what was taken away is hidden again.</summary>
    private static void FadeSkin(ACULineManager lines, OsmerAcuJlBuweiDefinition line, bool isFaded)
    {
        lines.ModelView.SetModelsTrans(skinList, isFaded);
        if (lines.YinCangZheDangDisplaying) lines.ModelView.SetModelsVisible(NameLists.Split(line.Yincangzhedang), false);
        lines.ShowFlank();
        lines.ModelView.Plates?.Refresh();
    }
}
