namespace Osmer.Core;

/// <summary>The last step of the start: quality, paths, content, UI and gestures, then the base scene.</summary>
public sealed class InitSystemHandler
{
    private const int NoRoomText = 1200;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public void Invoke(Entity uiRoot)
    {
        Neighbours.Ui.SetRoot(uiRoot);
        InitSystem();
    }

    /// <summary>The order counts: paths need the configuration, tables need the paths, and the gestures of the frame go before those of its end.</summary>
    private static void InitSystem()
    {
        Neighbours.Scenes.EnterInit();
        Api.Init();
        if (PublicData.instance is { } shared)
        {
            shared.DefinePath();
            // A run that ended in the middle of a download has left it there; another window may be in the middle of one.
            Osmer_DirFiles.ClearFolder(shared.tempPath, path => IsDownload(path) && SafeFile.IsLeftBehind(path));
        }
        var files = ViewerContext.Current.Files;
        _ = Task.Run(() => SafeFile.DeleteLeftovers(files.Data));
        var hasContent = InstallContent();
        Neighbours.Ui.Initialize();
        EventController.Instance.Enter();
        LateUpdateEventController.Instance.Enter();
        Neighbours.Scenes.EnterIdle();
        Neighbours.Ui.InitExtension();
        Set.InitAppSetting();
        if (hasContent) LoadContent();
        // A frame later, for the start ends with closing all panels.
        else ViewerContext.Current.World.MainThread.Post(AskForRoom);
    }

    /// <summary>The folder may be a link, perhaps made by whoever handed on the data, to one that holds other files too.</summary>
    private static bool IsDownload(string path) => Guid.TryParseExact(Path.GetFileName(path).Split('.')[0], "N", out _);

    private static bool InstallContent()
    {
        var context = ViewerContext.Current;
        (var ready, context.ReadyDatabase) = (context.ReadyDatabase, null);
        return ready == Api.DbPath || ContentDatabases.BringUpToDate(context.Files, Api.DbPath);
    }

    /// <summary>Without content the viewer is not ready, and doesn't say so to the host.</summary>
    private static void AskForRoom() => Neighbours.Ui.AskToRetry(MultiLanguageSystem.Instance.GetTxtContent(NoRoomText), () =>
    {
        if (InstallContent()) LoadContent();
        else AskForRoom();
    });

    private static void LoadContent()
    {
        if (CopyAssets.Instance is not { } assets) return;
        osmer_log.osmer_write_log("System is fisrt runing33333333333 ");
        if (assets.check_is_first_runing())
        {
            assets.presAsset();
            return;
        }

        osmer_log.osmer_write_log("System   loadBlueform ");
        assets.StartLoadData();
    }
}
