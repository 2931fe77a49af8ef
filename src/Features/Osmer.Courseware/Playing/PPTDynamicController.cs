namespace Osmer.Courseware;

/// <summary>Builds the present page and its neighbours, and fetches their missing files ahead. Each turn lets at most one other page go.</summary>
public sealed class PPTDynamicController(PPTResourcePool pool)
{
    /// <summary>Pages kept on each side.</summary>
    private const int DynamicRange = 2;

    private readonly List<int> loadedList = [];

    /// <summary>The built pages, in the order in which they were built.</summary>
    public IReadOnlyList<int> LoadedList => loadedList;

    public int CurrentIndex { get; private set; }

    public int allCount => pool.slideDoc?.slides.Count ?? 0;

    public bool IsFirst() => CurrentIndex == 1;

    public bool IsLast() => CurrentIndex == allCount;

    /// <summary>Builds the pages around one, and lets one go that lies farther away.</summary>
    public void DynamicLoadSlider(int currentIndex)
    {
        var pages = CanculateDynamicLoadRange(currentIndex, DynamicRange);
        if (loadedList.FindLastIndex(page => !pages.Contains(page)) is >= 0 and var far) CloseSlider(loadedList[far]);
        foreach (var page in pages.Except(loadedList).ToList()) LoadSlider(page);
        ModelDisplayWindow.DisableTouchEvent();
    }

    /// <summary>The page and its neighbours, the nearest first.</summary>
    public List<int> CanculateDynamicLoadRange(int currentIndex, int _DynamicRange)
    {
        CurrentIndex = currentIndex;
        if (!Exists(currentIndex)) return [];
        return [currentIndex, .. Enumerable.Range(1, _DynamicRange).SelectMany(way => new[] { currentIndex - way, currentIndex + way }).Where(Exists)];
    }

    public bool Exists(int page) => page >= 1 && page <= allCount;

    /// <summary>The sound of that file, when a built page has fetched it. It is for tools that play a deck's sounds without its pages.</summary>
    [Offered]
    public SoundClip? GetAudio(string fileName) =>
        pool.slideObjs.Values.SelectMany(page => page.Elements).OfType<AudioController>().FirstOrDefault(sound => sound.FileName == fileName)?.tmpClip;

    public void Clear() => loadedList.Clear();

    /// <summary>The place in the deck counts, so that a wrong number in the control file loses no page.</summary>
    private void LoadSlider(int page)
    {
        var slide = pool.slideDoc!.slides[page - 1];
        var slideObj = pool.slideObjs[page] = new SlideObject(new PageFiles(PPTGlobal.PPTPath, PPTGlobal.RemotePPTPath, page));
        loadedList.Add(page);
        PreDownLoadSlide(slide, slideObj.Files);
        pool.initSlide(slideObj, slide);
        slideObj.Broadcast(element => element.InitCompent(page));
    }

    private void CloseSlider(int page)
    {
        loadedList.Remove(page);
        if (pool.slideObjs.Remove(page, out var slideObj)) slideObj.Dispose();
    }

    /// <summary>Sounds fetch themselves, as soon as their page is built.</summary>
    private static void PreDownLoadSlide(Slide slide, PageFiles files)
    {
        foreach (var picture in slide.bgs.Concat<ElementBaseClass>(slide.ies.Where(image => !image.isModelImg))) files.FetchPicture(picture.fileName);
    }
}
