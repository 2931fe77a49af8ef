namespace Osmer.Acupuncture;

/// <summary>Shows in a view what a search has found.</summary>
internal static class AcuFinder
{
    extension(ACUModelView view)
    {
        /// <summary>Shows a line by its number; what is selected on it stays so.</summary>
        public void SearchJL(string number)
        {
            if (view.JlBuweiList.Find(row => row.JlNo == number) is not { } line) return;
            if (view.LineManager.StatusOf(line.JlId - 1) is not (ACUStatus.Selelct or ACUStatus.Show)) view.LineManager.SetLine(line.JlId - 1, ACUStatus.Show);
            view.SendMessageInModelView(FunctionID.AcuSearchMenu, view.Id, SceneMessageCMD.AcuLineSelect, number);
        }

        /// <summary>Shows a line and selects a point; the view tells the lists and the bar.</summary>
        public void SearchACU(string number, string sphere)
        {
            view.SearchJL(number);
            if (view.LineManager.GetACUPointInfo(sphere) is not null) view.SendMessageInModelView(FunctionID.AcuSearchMenu, view.Id, SceneMessageCMD.AcuQiuSelect, sphere);
        }
    }
}
