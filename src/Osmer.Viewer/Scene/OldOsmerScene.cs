namespace Osmer.Viewer.Scene;

/// <summary>Remembers which view was open, so that a load that was asked for then can tell whether it is still wanted.</summary>
public sealed class OldOsmerScene
{
    public OsmerScene? MainScene { get; } = SceneManagement.instance.CurrentMainScene;

    public OsmerScene? SubScene { get; } = SceneManagement.instance.CurrentSubScene;

    public OsmerScene? ThirdSubScene { get; } = SceneManagement.instance.CurrentThirdSubScene;

    public bool isCurrentVaild()
    {
        var manager = SceneManagement.instance;
        return manager.isNullScene(manager.getCurrentScene())
            && ReferenceEquals(MainScene, manager.CurrentMainScene)
            && ReferenceEquals(SubScene, manager.CurrentSubScene)
            && ReferenceEquals(ThirdSubScene, manager.CurrentThirdSubScene);
    }
}
