namespace Osmer.Viewer.Scene;

/// <summary>The view that the user leaves for something with views of its own, such as slides. It waits below those, and comes back as it was left.</summary>
public sealed class ViewAside
{
    private readonly BaseOsmerScene? left = Scenes.getCurrentScene();
    private readonly OlderViewChange? older = OlderViews.Current.Change;
    private readonly string? noun = FrontView.Current?.Row?.nounNo;
    private readonly allMarkCompress shot = ShotManager.instance.SaveShot();

    public ViewAside() => Wait();

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <summary>It still stands below; a view without a scene takes the place of all others.</summary>
    private bool IsKept => left is not null && Scenes.SystemSceneQueue.Contains(left) && OlderViews.Current.Change == older;

    private bool IsHome => older is null && (left is null || Scenes.isNullScene(left));

    /// <summary>Ends all that was opened since, and brings the view back; false when there was none before.</summary>
    public bool Return()
    {
        MakeWay();
        if (IsHome) return false;
        if (IsKept) return true;
        if (noun is null) return false;
        ViewSwitch.Current.ChangeSubmodelSync(noun, () => Tick.StartTasklingInvoke(Restore()));
        return true;
    }

    /// <summary>The same for something else that takes the screen: a view that would have to be opened anew stays away, for it would come after that.</summary>
    public void MakeWay()
    {
        ViewSwitch.Current.GiveUp();
        // What is still loading may be the very view that was left.
        if (left is not { IsComing: true }) Scenes.GiveUpComing(type => type != AddScentType.BackGround);
        // Those between wouldn't be seen, so they needn't come to the front.
        var lowest = left is not null && IsKept ? Scenes.FindCurrentOsmerScene(left) : 0;
        var opened = Scenes.SystemSceneQueue.Skip(lowest + 1).ToList();
        foreach (var scene in opened.OrderBy(scene => scene == Scenes.getCurrentScene())) Scenes.RemoveSceneInBackGround(scene);
        OlderViews.Current.SetAside(false);
    }

    /// <summary>Lets the view wait below what comes now, also after it has made way.</summary>
    public void Wait()
    {
        OlderViews.Current.SetAside(true);
        // Views that replace the present one now replace this.
        Scenes.AddScene(new Ground(), AddScentType.Overlay);
    }

    private IEnumerator<Step?> Restore()
    {
        // At once, or all that was hidden would be seen until the last part has come. What was selected has to be there first.
        ShotManager.instance.RevertShot(shot);
        if (!ViewerContext.Current.Neighbours.Loader.isBusy()) yield break;
        yield return ShotManager.instance.WhenLoaded(shot);
        if (FrontView.Current?.Row?.nounNo == noun) ShotManager.instance.RevertShot(ShotManager.instance.GoOnWith(shot));
    }

    private sealed class Ground() : BaseOsmerScene(nameof(ViewAside), nameof(ViewAside));
}
