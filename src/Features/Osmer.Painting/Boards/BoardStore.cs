using System.Globalization;
using System.Numerics;
using Osmer.Viewer.Loader;

namespace Osmer.Painting;

/// <summary>The boards of one view, and their way into a mark and out of it.</summary>
/// <param name="models">What holds the view's parts.</param>
/// <param name="eye">The camera that sees them.</param>
public sealed class BoardStore(Entity models, Camera eye)
{
    public const int maplimit = 10;

    private const string Folder = "PaintMap";
    private const int UnreadableText = 5504;

    private readonly List<PaintBoard> boards = [];

    /// <summary>Drawings of the shown mark that have no board, not yet or not at all. They go back into it as they came.</summary>
    private readonly List<MarkerDrawEntity> unread = [];

    public IReadOnlyList<PaintBoard> listPaintable => boards;

    public MarkerEntity? currentShowMarker { get; set; }

    /// <summary>How the body has changed since the boards were made that come next.</summary>
    public BodyChange Change { get; set; } = BodyChange.Since(null);

    /// <summary>What was seen of the body when the shown mark was saved; older ones don't tell it.</summary>
    public SeenRoom? Seen { get; private set; }

    public bool HasDrawings => boards.Count + unread.Count > 0;

    /// <summary>Some board shows what no mark holds.</summary>
    public bool HasUnsaved => boards.Exists(board => !board.IsClear && board.Edition != board.SavedEdition);

    public bool IsFull => boards.Count + unread.Count >= maplimit;

    public void NoteSaved() => boards.ForEach(board => board.SavedEdition = board.Edition);

    /// <summary>Makes a board that fills the view, under the smallest number that is free.</summary>
    public PaintBoard Create(BoardPose pose, string? nounNo)
    {
        var taken = boards.Select(board => board.Record).Concat(unread).Select(record => record.drawSort);
        var record = new MarkerDrawEntity
        {
            drawId = "",
            drawNo = "",
            drawDepth = "",
            loacalImgUrl = "",
            drawName = models.World.Clock.Now.ToFileTimeUtc().ToString(CultureInfo.InvariantCulture),
            drawSort = Enumerable.Range(0, int.MaxValue).Select(number => $"{number}").Except(taken).First(),
            drawPostion = pose.PMSave(),
            mkNo = nounNo,
        };
        boards.Add(new PaintBoard(record, pose, models.World.Screen.Size, models, eye));
        return boards[^1];
    }

    /// <summary>The shown mark forgets it too, or saving without any board would bring it back.</summary>
    public void Delete(PaintBoard board)
    {
        currentShowMarker?.markerDraws = currentShowMarker.markerDraws.FindAll(stored => stored.drawName != board.Record.drawName);
        TakeDown(board);
    }

    /// <summary>Deletes those that the shown mark doesn't have.</summary>
    public void DeleteUnstored() =>
        boards.FindAll(board => currentShowMarker?.markerDraws.Exists(stored => stored.drawName == board.Record.drawName) != true).ForEach(Delete);

    /// <summary>Puts a board up that a lesson has kept.</summary>
    public void Hang(MarkerDrawEntity record, string file)
    {
        if (BoardPose.PMRead(record.drawPostion) is not { } pose) return;
        var picture = Picture.Decode(OrdinaryFile.ReadAllBytes(file));
        var board = new PaintBoard(record, pose, new Vector2(picture.Width, picture.Height), models, eye) { Thumbnail = Small(picture) };
        board.Fill(picture);
        var name = Path.GetFileName(file);
        board.Kept = (file[..^name.Length], name, board.Edition, record.drawPostion);
        board.Follow(Change);
        boards.Add(board);
    }

    /// <summary>Takes a board down; the shown mark keeps it.</summary>
    public void TakeDown(PaintBoard board)
    {
        boards.Remove(board);
        board.Dispose();
    }

    public void Clear()
    {
        boards.ForEach(board => board.Dispose());
        boards.Clear();
        unread.Clear();
    }

    /// <summary>Fetches the boards of the shown mark, one after the other.</summary>
    public IEnumerator<Step?> Load()
    {
        Clear();
        var shot = allMarkCompress.Parse(currentShowMarker?.markData);
        (Change, Seen) = (BodyChange.Since(shot), shot?.Seen);
        unread.AddRange(Sorted(currentShowMarker?.markerDraws ?? []));
        foreach (var record in unread.ToList())
        {
            if (BoardPose.PMRead(record.drawPostion) is not { } pose) EngineLog.Error("MarkerDrawEntity drawPostion lenthWorrn");
            else if (boards.Count < maplimit) yield return Tick.StartTasklingInvoke(Load(record, pose));
        }

        if (unread.Count > 0) Tell.Trouble(UnreadableText);
    }

    /// <summary>Sends all pictures to the server, and only when all have arrived writes the drawings into the mark.</summary>
    public IEnumerator<Step?> handleImgUpload(Action<bool> callBack, MarkerEntity markerEntity)
    {
        var records = unread.ConvertAll(record => record.Copy());
        foreach (var (record, picture, thumbnail) in boards.ConvertAll(board => (board.Record.Copy(), board.Plate.Read(), board.Thumbnail)))
        {
            // A stored name comes from the server, and must not choose the folder.
            var file = string.Concat((record.drawName ?? "").Where(char.IsAsciiLetterOrDigit)) + ".png";
            // Those of an earlier saving must not pass for pictures that have arrived.
            (record.iconUrl, record.generateImgUrl) = ("", "");
            yield return Tick.StartTasklingInvoke(Upload(thumbnail ?? Small(picture), "small_" + file, url => record.iconUrl = url));
            if (record.iconUrl is not "") yield return Tick.StartTasklingInvoke(Upload(picture, file, url => record.generateImgUrl = url));
            if (record.iconUrl is "" || record.generateImgUrl is "")
            {
                callBack(false);
                yield break;
            }

            records.Add(record);
        }

        markerEntity.markerDraws = Sorted(records);
        callBack(true);
    }

    private static List<MarkerDrawEntity> Sorted(List<MarkerDrawEntity> records) => [.. records.OrderBy(record => record.drawSort, StringComparer.Ordinal)];

    private static Picture Small(Picture picture) => picture.CutTo(PaintBoard.ThumbnailWidth, PaintBoard.ThumbnailHeight);

    private static IEnumerator<Step?> Upload(Picture picture, string file, Action<string> arrived)
    {
        var path = Path.Combine(PublicTools.GetRootPath(), Folder, file);
        var written = BodyPicture.Save(picture, path);
        yield return Step.Of(written);
        if (!written.Result)
        {
            arrived("");
            yield break;
        }

        yield return Tick.StartTasklingInvoke(HttpHelper.UploadImg(path, url => arrived(url.Trim())));
        Guard.Run(() => File.Delete(path), $"deleting '{path}'");
    }

    private IEnumerator<Step?> Load(MarkerDrawEntity record, BoardPose pose)
    {
        if (record.generateImgUrl is not { Length: > 0 } url) yield break;
        Picture? picture = null, thumbnail = null;
        yield return Tick.StartTasklingInvoke(HttpHelper.IELoadTextureByHttp(url, texture => picture = texture?.Picture));
        if (picture is null)
        {
            EngineLog.Error("read localimg fail url: " + HttpHelper.HideToken(url));
            yield return Tick.StartTasklingInvoke(DownLoad.DownloadImage(url, texture => picture = texture.Picture, isUseHash: false));
        }

        // A single pixel is what the downloader gives when it has nothing.
        if (picture is null or { Width: 1, Height: 1 }) yield break;
        if (record.iconUrl is { Length: > 0 } icon) yield return Tick.StartTasklingInvoke(HttpHelper.IELoadTextureByHttp(icon, texture => thumbnail = texture?.Picture));
        // The view may have gone meanwhile.
        if (!unread.Remove(record)) yield break;
        // The mark may be opened again, and keeps its own places.
        var board = new PaintBoard(Change.IsNone ? record : record.Copy(), pose, new Vector2(picture.Width, picture.Height), models, eye) { Thumbnail = thumbnail ?? Small(picture) };
        board.Fill(picture);
        board.Follow(Change);
        boards.Add(board);
    }
}
