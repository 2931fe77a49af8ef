namespace Osmer.Courseware;

/// <summary>Opens a deck's folder, and keeps the pages that are built with their elements.</summary>
public sealed class PPTResourcePool(ModelFrame frame, PageStage stage, PPTUIActionController effects)
{
    /// <summary>None while no deck is open.</summary>
    public SlideDoc? slideDoc { get; private set; }

    public Dictionary<int, SlideObject> slideObjs { get; } = [];

    /// <summary>The deck's data file lies in <see cref="PPTGlobal.Osmer_Data_Path"/>, not in its own folder.</summary>
    public bool isLocalPlayer { get; set; }

    /// <summary>Films that were written for the open deck alone, and go with it. Nothing in this program adds one; it is for decks that bring films in another form.</summary>
    public List<string> loadMp4s { get; } = [];

    /// <summary>Makes the folder that a file is to lie in. It is for tools that write decks.</summary>
    [Offered]
    public static void mkdir(string filePath)
    {
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    /// <summary>Reads a record from an XML file; what is wrong with it is the caller's to handle.</summary>
    [Offered]
    public static T Deserialize<T>(string xmlPath) where T : class => PublicTools.Deserialize<T>(xmlPath);

    [Offered]
    public string getDataUrl() => (isLocalPlayer ? PPTGlobal.Osmer_Data_Path : PPTGlobal.PPTPath + "data/") + "osmer.dat";

    /// <summary>Reads the control file beside the frame; <see cref="slideDoc"/> stays empty when that fails.</summary>
    public IEnumerator<Step?> loadResource(Deck deck, PPTDynamicController window)
    {
        (PPTGlobal.PPTPath, PPTGlobal.RemotePPTPath) = (deck.Folder, deck.RemoteFolder);
        PPTGlobal.PPTDataPath = CopyBookMark.Instance.ShotDataPath;
        PPTGlobal.pptStatus = PPTGlobal.PPTStatus.loading;
        var reading = Task.Run(() => SlideDoc.Read(deck.Folder));
        yield return Step.Of(reading);
        if ((slideDoc = reading.Result) is null)
        {
            osmer_log.osmer_write_log($"获取文件失败：{PPTGlobal.PPTPath}{SlideDoc.FileName}");
            yield break;
        }

        PPTGlobal.InitHW(slideDoc);
        if (slideDoc.slides.Count == 0) yield break;
        DirectRevertShot.Instance.GetEveryPageDataOfPPt(deck.Folder);
        window.DynamicLoadSlider(1);
        yield return Step.Until(() => slideObjs[1].IsReady);
    }

    /// <summary>Gives a page its elements.</summary>
    public void initSlide(SlideObject slideObj, Slide slide)
    {
        foreach (var ground in slide.bgs.DefaultIfEmpty(new BackGroundElement())) slideObj.Elements.Add(new BgController(ground, slideObj));
        // There is one frame, and whoever comes last would have it.
        var living = slide.me is null ? slide.ies.FindLast(image => image.isModelImg) : null;
        foreach (var image in slide.ies)
            slideObj.Elements.Add(new ImageController(image, slideObj, frame, effects) { IsLiving = image == living, IsThereFromStart = !slide.HasStepFor(image) });
        foreach (var video in slide.videos) slideObj.Elements.Add(new VideoController(video, slide, slideObj, stage));
        foreach (var audio in slide.audios) slideObj.Elements.Add(new AudioController(audio, slide, slideObj, stage));
        foreach (var question in slide.vqas.Where(question => question.style == "default")) slideObj.Elements.Add(new VqaController(question, slide, slideObj, stage));
        foreach (var pen in slide.ppes) slideObj.Elements.Add(new PaintPenController(pen));
        if (slide.me is { } model) slideObj.Elements.Add(new PPTPlayer.ModelController(model, slideObj, frame));
    }

    public void PPTEnd()
    {
        PPTGlobal.pptStatus = PPTGlobal.PPTStatus.unziping;
        foreach (var slideObj in slideObjs.Values) slideObj.Dispose();
        slideObjs.Clear();
        loadMp4s.ForEach(Osmer_DirFiles.DelFile);
        loadMp4s.Clear();
        slideDoc = null;
    }
}
