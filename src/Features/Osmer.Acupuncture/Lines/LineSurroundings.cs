namespace Osmer.Acupuncture;

/// <summary>Shows the inner course of the selected line, and takes away what covers it; neither happens in the anatomy state.</summary>
public static class LineSurroundings
{
    /// <summary>The arm has grown into the flank; without it, this part of the set closes the chest.</summary>
    internal const string ChestWall = "XiongBi";

    /// <summary>The same between the legs, which only an exam takes away for a point there.</summary>
    internal const string HipWall = "TunBi";

    internal const string Chest = "PF_XiongBu_L", UpperArm = "PF_JianBu_L", Cloth = "PF_KWTM_ZheDang";

    private static readonly string[] SkinOfBothSides =
        [
            "TouBu_*", "TouBu_*_Hou", "XiangBu_*", "JingBu_*", "XiongBu_*", "JianBu_*", "ZhouBu_*", "XiaoBiBu_*", "ShouBu_*", "FuBu_*", "TuiBu_*",
            "XiBu_*", "XiaoTuiBu_*", "ZuBu_*", "BeiBu_*", "Eyes_*"
        ];

    private static readonly string[] Arms = OnBothSides("JianBu", "ZhouBu", "XiaoBiBu", "ShouBu"), Legs = OnBothSides("TuiBu", "XiBu", "XiaoTuiBu", "ZuBu");

    /// <summary>What covers the body in the acupuncture state.</summary>
    public static IReadOnlyList<string> skinList { get; } =
        [.. SkinOfBothSides.SelectMany(region => "RL".Select(side => "PF_" + region.Replace('*', side))), Cloth];

    /// <summary>The limbs that lie over a point from all sides.</summary>
    /// <param name="point">What holds its spheres.</param>
    public static IReadOnlyList<string> LimbsBefore(Entity point) => point.Tag switch { ACUData.BelowArmTag => Arms, ACUData.BetweenLegsTag => Legs, _ => [] };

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
            var cover = CoverOf(lines, line);
            lines.ModelView.SetModelsVisible(cover, !visile);
            // In an exam nobody has asked for it: a shadow of the skin stays, so that the body is whole and its measures stand on something.
            if (lines.ModelView.IsExam) lines.ModelView.SetModelsTrans(cover.Except([Cloth]), visile);
            lines.YinCangZheDangDisplaying = visile;
            ShowWall(lines.ModelView, HipWall, visile && lines.AskedPoint is { IsBetweenLegs: true });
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
            var isLookedAt = IsLookedAtBelowArm(lines);
            view.ApplyModels(Arms, arm => arm.IsSeenThrough = isLookedAt);
            var isOpen = isLookedAt || (lines is { YinCangZheDangDisplaying: true, SelectJl: { } line } && CoverOf(lines, line).Contains(UpperArm));
            ShowWall(view, ChestWall, isOpen && !view.IsAnatomyShown && !view.GetModelIsTransprent(Chest));
            view.GDManager?.FollowLimbs();
            view.BJDManager?.FollowLimbs();
        }

        /// <summary>The tag of what marks the limbs through which one looks at a point, chosen or asked for.</summary>
        internal string? FadedLimb()
        {
            var asked = lines.YinCangZheDangDisplaying ? lines.AskedPoint : null;
            if (asked is { IsBetweenLegs: true }) return ACUData.OnLegTag;
            return asked is { IsBelowArm: true } || IsLookedAtBelowArm(lines) ? ACUData.OnArmTag : null;
        }
    }

    private static string[] OnBothSides(params string[] regions) => [.. regions.SelectMany(region => "RL".Select(side => $"PF_{region}_{side}"))];

    private static void ShowWall(ACUModelView view, string name, bool isShown) => view.ApplyModels([name], wall =>
    {
        if (isShown) wall.BecomeSingleDisplay();
        else wall.BecomeSingleHide();
    });

    /// <summary>What lies over a line, or the limbs that hang before the point for which an exam asks.</summary>
    private static string[] CoverOf(ACULineManager lines, OsmerAcuJlBuweiDefinition line) =>
        lines.AskedPoint is { } point && LimbsBefore(point.parentCtrl.Entity) is { Count: > 0 } limbs ? [Cloth, .. limbs] : NameLists.Split(line.Yincangzhedang);

    private static bool IsLookedAtBelowArm(ACULineManager lines) => lines.GetACUPointInfo(lines.CurrentSelectPointName) is { IsLit: true, IsBelowArm: true };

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
