using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>
/// The empty scene at the bottom of the stack. It brings the content up to date before anything is shown;
/// while it is in front, the global touch handlers move the body.
/// </summary>
public class NullOsmerScene : BaseOsmerScene
{
    private bool isUpToDate;

    public NullOsmerScene(string noun) : base(noun)
    {
        // Whatever its row says: everybody knows the base scene by its type.
        SceneType = SceneManagement.NullType;
        osmer_log.osmer_write_log("init null osmerscene");
    }

    public override void Init()
    {
        base.Init();
        StartInitTask();
    }

    public virtual void StartInitTask()
    {
        SetProgress(0);
        SceneRoot.World.Routines.Start(SceneRoot, Prepare());
    }

    public virtual void SetProgress(float percent)
    {
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, true, percent, LOAD_STATE.INIT, false);
    }

    public override void Open()
    {
        base.Open();
        OlderViews.Current.Uncover();
        TouchController.instance.Init();
    }

    public override void Close()
    {
        base.Close();
        TouchController.instance.close();

        // The cursor is a module: it would stay over the next scene, whose parts it doesn't know.
        ViewerContext.Current.Neighbours.Ui.ResetCursorMode();
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        if (isUpToDate) SceneManagement.instance.Loader.BaseSceneIsReady();
    }

    private IEnumerator<Step?> Prepare()
    {
        yield return Tick.StartTasklingInvoke(DbUpdater.StartUpdate(() => { }));
        // The start-up loads the views that it finds; this one comes after it and is loaded here.
        yield return Step.Until(() => State != OsmerSceneState.Init);
        isUpToDate = true;
        _ = new NullModelView(this, SceneNoun, 0, 0, 0, 0);
        ModelViewEnterState(ModelViewState.Init);
        if (isRuning()) Open();
        AssetLoad();
    }
}
