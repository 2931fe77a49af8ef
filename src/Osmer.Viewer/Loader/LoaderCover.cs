using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>What the loader shows on the loading cover: progress, and the first thing that went wrong for a view.</summary>
internal sealed class LoaderCover
{
    private const int MissingSetText = 4604;
    private const float ToastSeconds = 3;

    private bool hasError;
    private BaseOsmerScene? errorScene;

    /// <summary>The progress shown last, 0 to 1.</summary>
    public float Percent { get; set; }

    /// <summary>The view runs, and what still loads comes behind it.</summary>
    public bool ViewRuns { get; set; }

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    /// <summary>The view has come without some of its files.</summary>
    public bool LacksFiles => hasError;

    /// <summary>What went wrong for this view still stands on the cover.</summary>
    private bool ErrorIsShown => hasError && Neighbours.LoadingCover.ShowsTrouble;

    public void ShowProgress(LOAD_STATE state, float percent)
    {
        if (ErrorIsShown) return;
        Percent = percent;
        Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, true, percent, state, false);
    }

    /// <summary>Tells what went wrong first; what follows from it adds nothing.</summary>
    public void ShowError(LOAD_STATE state, BaseOsmerScene? scene)
    {
        if (ErrorIsShown) return;
        ShowProgress(state, Percent);
        (hasError, errorScene) = (true, scene);
    }

    /// <summary>A view that runs is not covered for a set that it can do without.</summary>
    public void TellMissingSet(BaseOsmerScene? scene)
    {
        if (ViewRuns) Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(MissingSetText), ToastSeconds, ToastKind.Trouble);
        else ShowError(LOAD_STATE.LOADERROR, scene);
    }

    /// <summary>An error stays on the cover until the person has seen it.</summary>
    public void Hide()
    {
        if (!ErrorIsShown) Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
    }

    public void ForgetError() => hasError = false;

    /// <summary>An error goes with the scene that it is about.</summary>
    public void Clear(BaseOsmerScene? scene)
    {
        if (!hasError || errorScene != scene) return;
        (hasError, errorScene) = (false, null);
        Hide();
    }
}
