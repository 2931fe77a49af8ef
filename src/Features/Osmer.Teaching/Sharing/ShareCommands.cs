/*
 * Routes the host's requests for a GIF and for a picture through one choice: a scene with a
 * sharing function gets the command as a message, an open older view runs the action passed along,
 * and anything else is refused.
 */
using static Osmer.Core.ReactMessage;

namespace Osmer.Teaching;

/// <summary>The host's two commands for sharing: a scene's own function gets them, and a view without a scene is shared as it stands.</summary>
internal static class ShareCommands
{
    private const int NoViewText = 4809;

    public static void Register(HostCommands commands)
    {
        commands.Register(SceneReactMessage.genGif, settings => Share(SceneMessageCMD.genGif, settings, () => GIFControllerSetting.instance.GenGif(settings)));
        commands.Register(SceneReactMessage.PictureShare, _ => Share(SceneMessageCMD.PictureShare, "", () => ToolbarFeatures.Current.Run(MainTool.Share)));
    }

    private static void Share(SceneMessageCMD command, string data, Action withoutScene)
    {
        osmer_log.osmer_write_log($"{command}{data}");
        // A scene whose views lack the function is refused; it doesn't fall through to
        // withoutScene, which needs FrontView.OwnScene to be null. Refusing a GIF also sends
        // gifFailed to the host.
        if (FrontView.OwnScene is { } scene && scene.modelViewList.Any(view => view.Functions.OfType<GIFShareFunction>().Any()))
            scene.SendMessageInScene(FunctionID.All, FunctionID.GIFShareFunction, command, data);
        else if (FrontView.OwnScene is null && OlderViews.Current.IsOpen && !ProductLoadingManager.Instance.IsShown)
            withoutScene();
        else if (command == SceneMessageCMD.genGif)
            RecordGIF.Refuse(NoViewText);
        else
            Tell.Trouble(NoViewText);
    }
}
