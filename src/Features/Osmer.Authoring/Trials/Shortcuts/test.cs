namespace Osmer.Authoring;

/// <summary>Short ways into panels, and a picture of the screen to share.</summary>
#pragma warning disable CS8981 // Whoever tries it out adds it by this name.
public sealed class test : Component
#pragma warning restore CS8981
{
    private const int Attempts = 4, PanelData = 3;
    private const float RetrySeconds = 1;

    /// <summary>Waits for the picture of a code, then takes the screen without the objects.</summary>
    [Offered]
    public IEnumerator<Step?> LoadQRcodeAndDisplay(string url, IReadOnlyList<Entity> objects)
    {
        Texture? code = null;
        for (var attempt = 0; attempt < Attempts && code is null; attempt++)
        {
            if (attempt > 0) yield return Step.Seconds(RetrySeconds);
            yield return StartRoutine(HttpHelper.IELoadTextureByHttp(url, loaded => code = loaded));
            osmer_log.osmer_write_log("复制图片");
        }

        foreach (var hidden in objects) hidden.SetActive(false);
        yield return StartRoutine(GenerateShareImage(objects));
    }

    /// <summary>The file holds a PNG, whatever its name says.</summary>
    public IEnumerator<Step?> GenerateShareImage(IReadOnlyList<Entity> objects)
    {
        yield return Step.EndOfFrame;
        var picture = World.Screen.Read(withOverlays: true);
        foreach (var hidden in objects) hidden.SetActive(true);
        var file = Path.Combine(ViewerContext.Current.Files.Data, "NewScreenshot.jpg");
        var writing = Task.Run(() => SafeFile.Write(file, picture.ToPng()));
        yield return Step.Of(writing);
        if (writing.IsFaulted) osmer_log.error_log("截屏出错！");
    }

    [Offered]
    public void OpenPanel(string name) => UIManager.ShowModule(name);

    [Offered]
    public void OpenMainPanel() => AuthoringEntry.Rooms.LoadModelLibrary(OnDataLoadComplete);

    /// <summary>The token is the stored one already; without a testers' account the member stays too.</summary>
    public void OnDataLoadComplete()
    {
        UIManager.ShowModule(UIModuleName.RightMainPanelH, PanelData);
        if (KeyCodeTestOpera.TestMember is { Length: > 0 } member) ViewerContext.Current.Settings.SetString("mbId", member);
    }

    [Offered]
    public void Dispose(string name) => UIManager.GetModule(name)?.Dispose();

    [Offered]
    public void TestCut()
    {
        // The panel is no module, but belongs to a function of a scene's view.
        if (FrontView.Current?.Anatomy is { } view) view.SendMessageInModelView(view.Id, FunctionID.All, SceneMessageCMD.OpenCut);
        else UIFunction.instance?.OpenCutting();
        EventCenter.Broadcast(EventType.CutType, 1);
    }

    [Offered]
    public void TestInit() => EventCenter.Broadcast(EventType.InitModel);
}
