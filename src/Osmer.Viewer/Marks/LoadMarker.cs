using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>Opens a saved mark in place of the present scene, and makes the records in which recordings keep a view.</summary>
public sealed class LoadMarker
{
    private const int UnreadableText = 3611;
    private const int NoViewText = 3612;
    private const float SettleSeconds = 0.1f;

    private readonly LabelDaoImpl labelDao = new();
    private int openings;

    public static LoadMarker Instance => ViewerContext.Current.Shared<LoadMarker>();

    /// <summary>Makes the scene of a mark with labels, to edit them (true) or to show them; without it such a mark opens as any other.</summary>
    public Func<MarkerEntity, bool, BaseOsmerScene>? MakeLabelScene { get; set; }

    /// <summary>By the type of a scene: what a record of it must know beyond the snapshot. The feature of that type puts it here.</summary>
    public Dictionary<string, Func<string>> SceneParams { get; } = [];

    /// <summary>What features show beside the parts of a view. Each puts its own here, in its entry.</summary>
    public List<ILessonProp> Props { get; } = [new SceneInLesson(), new ChoicesInLesson()];

    /// <summary>The mark that the view in front was opened from.</summary>
    public MarkerEntity? currentShowMarker => FrontView.Current?.Anatomy?.currentShowMarker;

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    public IEnumerator<Step?> ShowNewMarker(string getData) => Open(getData, isEditing: false);

    public IEnumerator<Step?> MarkerEditMode(string getData) => Open(getData, isEditing: true);

    /// <summary>Opens the packaged mark, for whoever works on marks.</summary>
    [Offered]
    public void NewframeworkTestShowMarker() => Tick.StartTasklingInvoke(ShowNewMarker(Osmer_DirFiles.GetJsonForStreamingAssets(MarkSamples.ReaderFile) ?? ""));

    /// <summary>Only the scene of the body takes a mark's state; other views open as they always do, and get only its boards.</summary>
    public void IntoMarkerNotLabelModeScene(MarkerEntity markerEntity)
    {
        if (SceneManagement.instance.GetNounDBData(markerEntity.nounNo ?? "") is not { } row) return;
        if (TakesState(row))
            ViewSwitch.Current.Present(row.sceneType, () => new ViewScene(SceneTable.Find(row.sceneType)!, markerEntity, PPTRkeyMode.CopyPTT));
        else
            OpenWithBoards(row.nounNo, markerEntity);
    }

    /// <param name="filePath">Where a picture of the body goes; empty for none.</param>
    /// <param name="callback">Gets the record of the view in front.</param>
    [Offered]
    public IEnumerator<Step?> ReturnShotItem(string filePath, Action<ShotItem>? callback)
    {
        yield return filePath.Length == 0 ? Step.Seconds(SettleSeconds) : Step.Of(BodyPicture.Save(BodyPicture.Take(), filePath));
        var (scenes, row) = (SceneManagement.instance, FrontView.Current?.Row);
        var sceneType = FrontView.OwnScene is null ? (scenes.CurrentSubScene ?? scenes.CurrentMainScene)?.SceneType : row?.sceneType;
        if (sceneType is null) osmer_log.osmer_write_log("SceneManagement CurrentMainScene error! ");
        callback?.Invoke(new ShotItem
        {
            ShotCutPath = filePath,
            mkdata = Json.Write(ShotManager.instance.SavePPTShot()),
            nounNo = row?.nounNo,
            content = handleSceneParam(sceneType),
            sceneType = sceneType,
        });
    }

    public string handleSceneParam(string? sceneType) => SceneParams.GetValueOrDefault(sceneType ?? "")?.Invoke() ?? "";

    /// <summary>Puts each cut copy in the place of the part that it was cut from.</summary>
    [Offered]
    public void ReplaceRightMenuCtrlModel() => ModelControll.instance?.initCutModelData();

    private static bool TakesState(veva_noun row) => row.sceneType is SceneTYPE.MODELS or SceneTYPE.DetailSystem;

    private static bool IsReadable(MarkerEntity mark, veva_noun row) =>
        (mark.markerViews.Count == 0 && !TakesState(row)) || mark.markData is not { Length: > 0 } || allMarkCompress.Parse(mark.markData) is not null;

    private static void OpenWithBoards(string nounNo, MarkerEntity mark)
    {
        ViewSwitch.Current.OpenAnew(nounNo);
        if (mark.markerDraws.Count > 0) VexaMessageManager.Instance?.titleCallback += () => Neighbours.PaintBoards.ShowBoardsOf(mark);
    }

    private static void ShowCover(bool isShown) =>
        Neighbours.LoadingCover.SetProgressPanelState(UIManager.IsHorizontal, isShown, isShown ? 0 : 1, isShown ? LOAD_STATE.WAIT : LOAD_STATE.NULL, isShown);

    private static void Refuse(int text, string? nounNo)
    {
        ShowCover(false);
        ViewSwitch.TellNoSuchView(nounNo);
        Neighbours.Ui.ShowAlert(Tell.Text(text));
    }

    private IEnumerator<Step?> Open(string text, bool isEditing)
    {
        var own = ++openings;
        ShowCover(true);
        yield return Step.Until(() => !Neighbours.Loader.IsNeedWaitToloadAPP());

        // It tells of thousands of parts: to read it takes as long as a frame may, and so does making its scene.
        yield return null;
        var mark = labelDao.getMarkerEntity(text);
        var row = SceneManagement.instance.GetNounDBData(mark?.nounNo ?? "");
        var isReadable = mark is not null && (row is null || IsReadable(mark, row));
        yield return null;

        // A later one would replace it as soon as it stood.
        if (own != openings) yield break;
        if (!isReadable) Refuse(UnreadableText, mark?.nounNo);
        else if (row is null) Refuse(NoViewText, mark!.nounNo);
        else if (mark!.markerViews.Count > 0 && MakeLabelScene is { } make) ViewSwitch.Current.Present(row.sceneType, () => make(mark, isEditing));
        else IntoMarkerNotLabelModeScene(mark);
    }
}
