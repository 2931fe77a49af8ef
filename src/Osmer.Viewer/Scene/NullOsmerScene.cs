using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>The empty scene at the bottom of the stack; while it is in front, the global touch handlers move the body.</summary>
public class NullOsmerScene : BaseOsmerScene
{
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
        _ = new NullModelView(this, SceneNoun, 0, 0, 0, 0);
        Open();
    }

    public override void Open()
    {
        base.Open();
        TouchController.instance.Init();
    }

    public override void Close()
    {
        base.Close();
        TouchController.instance.close();
    }

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        SceneManagement.instance.Loader.BaseSceneIsReady();
    }
}
