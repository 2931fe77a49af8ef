/*
 * Puts the body stage, the shared components, the interface and the voice into the world before
 * LoginSence; SplashVideoScript calls it at once when there is no film, otherwise when the film
 * has ended.
 */
using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer;

/// <summary>Builds the first scene: the components that everybody looks up there, and last the one that starts the viewer.</summary>
public static class StartScene
{
    public static void Open(World world)
    {
        BodyStage.Build(world);
        // AddComponent runs OnCreated before it returns, as SplashPlate relies on too, so while
        // being created a component can find only those added above it. Check that before moving a
        // line.
        var shared = new Entity(world, "StartScene");
        shared.AddComponent<PublicData>();
        shared.AddComponent<MainRoot>();
        shared.AddComponent<CopyAssets>();
        shared.AddComponent<VexaMessageManager>();
        shared.AddComponent<SceneEvenrimentSetting>();
        shared.AddComponent<CameraParamsOpera>();
        shared.AddComponent<LoadBlueform>();
        shared.AddComponent<LoadingPace>();
        ViewerContext.Current.Neighbours.Models = shared.AddComponent<ModelControll>();
        shared.AddComponent<ModelClickController>();
        shared.AddComponent<RecordManager>();
        ViewerContext.Current.Neighbours.TouchSpeeds = TouchController.instance;
        UIFunction.Create(world);
        new Entity(world, nameof(TalkBackVoice)).AddComponent<TalkBackVoice>().SetVoiceState(true);
        new Entity(world, "UIRoot").AddComponent<LoginSence>();
    }
}
