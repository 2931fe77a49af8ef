using System.Globalization;
using Newtonsoft.Json;
using SkiaSharp;

namespace Osmer.Viewer.Models;

/// <summary>Writes the pieces into an archive and sends it to the server, for a mark that keeps its cuts.</summary>
public sealed class CutExport(List<CutModel> saveCutList)
{
    private const int FailedText = 2501;
    private const int JpegQuality = 90;
    private const float ToastSeconds = 3;

    /// <summary>Hears 0 when an upload begins and 1 when it has ended, well or not.</summary>
    public Action<float>? Progress { get; set; }

    public MarkerCutEntity cutEntityList { get; private set; } = new();

    /// <summary>What is left of each cut part. All of them each time, also hidden ones, which may be shown again: a mark that is saved again has only its newest archive.</summary>
    public List<CutModel> Pieces => [.. saveCutList.GroupBy(piece => piece.ModelName).Select(history => history.Last()).Where(piece => piece.Shape.Solid is not null)];

    private string Archive => PublicData.instance!.cutMeshPath + cutEntityList.timeStamp + ".zip";

    /// <summary>Calls back only when the archive is on the server; a failure is told to the user.</summary>
    public void UploadModel(Action? callback) => Tick.StartTasklingInvoke(UploadFbxs(callback));

    /// <summary>Ends when the archive is complete, and tells whether it is.</summary>
    public IEnumerator<Step?> SaveModelPool(Action<bool> done)
    {
        var time = new DateTimeOffset(ViewerContext.Current.World.Clock.Now).ToUnixTimeSeconds();
        // Another window may save in the same second, or have unpacked the cuts of somebody who did.
        while (Directory.Exists(FolderOf(time)) || !SafeFile.Reserve(FolderOf(time) + ".zip")) time++;
        var folder = FolderOf(time);
        cutEntityList = new MarkerCutEntity { timeStamp = Path.GetFileName(folder) };
        var pieces = Pieces;
        cutEntityList.cutList = string.Concat(pieces.Select(piece => $"{piece.father.Name},{piece.cutfaceList.Count},"));
        var files = pieces.ConvertAll(piece => (piece.father.Name, Parts: PartsOf(piece), piece.Shape.Material?.Picture));
        var writing = Task.Run(() =>
        {
            Directory.CreateDirectory(folder);
            foreach (var (name, parts, picture) in files) Save(folder, name, parts, picture);
        });
        yield return Step.Of(writing);
        if (writing.Exception?.InnerException is { } error) EngineLog.Error(error, $"Writing the cut pieces into {folder}");

        var isPacked = false;
        if (writing.IsCompletedSuccessfully) yield return Tick.StartTasklingInvoke(Osmer_DirFiles.ZipFileAsync(folder, folder + ".zip", worked => isPacked = worked));
        if (isPacked) EngineLog.Write("压缩完成");
        if (Directory.Exists(folder)) Osmer_DirFiles.DeleteFolder(folder);
        done(isPacked);
    }

    private static string FolderOf(long time) => PublicData.instance!.cutMeshPath + time.ToString(CultureInfo.InvariantCulture);

    /// <summary>The closings lie unseen behind the faces; with them the piece can be cut again.</summary>
    private static List<FbxWriter.Part> PartsOf(CutModel piece)
    {
        var place = piece.target.Transform.LocalPosition;
        return
        [
            .. piece.cutfaceList.Prepend(piece.target).Select(entity => new FbxWriter.Part(entity.Name, entity.Get<MeshDrawing>()!.Mesh!, place)),
            .. piece.cutfaceList.Zip(piece.Shape.Solid!.Faces, (entity, face) => face.Closing is { } closing ? new FbxWriter.Part(CutModel.ClosingPrefix + entity.Name, closing, place) : null).OfType<FbxWriter.Part>(),
        ];
    }

    private static void Save(string folder, string name, List<FbxWriter.Part> parts, Picture? picture)
    {
        FbxWriter.Write(Path.Combine(folder, name + ".fbx"), parts);
        if (picture is null) return;
        using var bitmap = SKBitmap.Decode(picture.ToPng());
        using var jpeg = bitmap.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        // Readers of marks expect this ending, and go by the content.
        foreach (var face in parts.Where(part => part.Name.StartsWith(CutModel.FacePrefix, StringComparison.Ordinal)))
            File.WriteAllBytes(Path.Combine(folder, face.Name + ".png"), jpeg.ToArray());
    }

    internal IEnumerator<Step?> UploadFbxs(Action? callback)
    {
        Progress?.Invoke(0);
        var isPacked = false;
        yield return Tick.StartTasklingInvoke(SaveModelPool(worked => isPacked = worked));
        var cuts = cutEntityList;
        if (isPacked) yield return Tick.StartTasklingInvoke(HttpHelper.UploadFile(Archive, cuts.timeStamp + ".zip", url => cuts.zipUrl = url, size => cuts.zipSize = size));
        Osmer_DirFiles.DelFile(Archive);
        if (cuts.zipSize.Length > 0)
        {
            EngineLog.Write("===========param==========:" + JsonConvert.SerializeObject(cuts));
            callback?.Invoke();
        }
        else
        {
            ViewerContext.Current.Neighbours.Ui.CreatToast(MultiLanguageSystem.Instance.GetTxtContent(FailedText), ToastSeconds, ToastKind.Trouble);
        }

        Progress?.Invoke(1);
    }
}
