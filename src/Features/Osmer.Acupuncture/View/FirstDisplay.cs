/*
 * Sets which lines and points an acupuncture view starts with, and reapplies the look of its
 * system lines later. initDisplay sends an exam to BeginExam; other views get up to three passes
 * over the rows, and a later pass can change what an earlier one set. ShowSystemLinesAgain asks
 * the same two tests, so both agree on which views show everything. A line's index is its row's
 * JlId minus one.
 */
namespace Osmer.Acupuncture;

/// <summary>Decides which lines and points an acupuncture view begins with.</summary>
public static class FirstDisplay
{
    extension(ACUModelView view)
    {
        public void initDisplay()
        {
            var (lines, rows) = (view.LineManager, view.JlBuweiList);
            if (view.IsExam)
            {
                BeginExam(view);
                return;
            }
            if (IsSystem(view))
            {
                foreach (var row in rows)
                    lines.SetLine(row.JlId - 1, row.type is nameof(SystemLineType.JingMai) or nameof(SystemLineType.LuoMai) ? ACUStatus.Show : ACUStatus.Hide);
            }
            // Not an alternative to the system pass: a view that meets both tests gets DisplayLine
            // even for rows just set to Hide.
            if (ShowsAllPoints(view))
            {
                foreach (var row in rows)
                {
                    lines.DisplayLine(row.JlId - 1);
                    foreach (var point in NameLists.Split(row.QiuList)) lines.SetAcuQiuVisible(point, true, row.JlId - 1);
                }
            }
            if (rows is [var only]) lines.SetLine(only.JlId - 1, ACUStatus.Selelct);
        }

        /// <summary>Gives the parts of the system lines the look that their lines mean for them.</summary>
        internal void ShowSystemLinesAgain()
        {
            if (view.IsExam || view.acuData is null) return;
            var showsAll = IsSystem(view) || ShowsAllPoints(view) || view.JlBuweiList.Count == 1;
            foreach (var line in view.LineManager.ACUSystemLineList.Where(line => showsAll || line.Status == ACUStatus.Selelct)) line.ShowParts();
        }
    }

    private static bool IsSystem(ACUModelView view) => view.AcuNoun.MenuType == nameof(ACUMenuType.System);

    private static bool ShowsAllPoints(ACUModelView view) =>
        view.GetMenuType() != ACUMenuType.Multiple && view.vevaNoun.sceneType is not (ACUModelView.TrainType or SceneTYPE.ACU_ERXUE);

    private static void BeginExam(ACUModelView view)
    {
        // An empty list skips only this step; the question is still asked for below.
        if (view.JlBuweiList is [var first, ..]) view.LineManager.SetCurrentLine(first.JlId - 1);
        view.ShowGDFCF(true);
        view.ShowGDBJ(true);
        view.SetClickBJFCEnable(false);
        view.ShowYinCangZheDang(true);
        view.SendMessageInScene(FunctionID.ExamOption, SceneMessageCMD.FirstUpdateAcuQuestion);
    }
}
