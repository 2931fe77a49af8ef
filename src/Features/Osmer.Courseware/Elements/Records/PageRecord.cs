using System.Globalization;
using System.Numerics;

namespace Osmer.Courseware.PPTPlayer;

/// <summary>Records the operations on the model of one page into its file, and walks them again by the page's time.</summary>
public sealed class PageRecord(string path)
{
    private const float UsualFieldOfView = 10;

    private readonly List<RecordItem> tempRecordQueue = [];
    private RecordDoc? rd;
    private float slideTime;
    private List<RecordItem> tempRis = [];
    private int recordUpdate;

    public bool isPageRecording { get; private set; }

    public bool isNoRecord { get; private set; }

    public bool recordPlay => tmpElement is not null;

    /// <summary>The first operation that isn't due yet.</summary>
    public RecordItem? tmpElement => tempRis.ElementAtOrDefault(recordUpdate);

    private static Camera? MainCamera => Camera.Main(ViewerContext.Current.World);

    [Offered]
    public void ToggleCurrentPageRecord() => isPageRecording = !isPageRecording;

    /// <summary>A tick of the page's clock; the first one of a recording notes the camera.</summary>
    public void Do(float time)
    {
        if (isPageRecording) rd ??= createRecordDoc();
        slideTime = time;
    }

    [Offered]
    public void addAction(RecordAction ra, string? raParams)
    {
        if (isPageRecording) tempRecordQueue.Add(new RecordItem { slideTime = slideTime, ra = ra, raParams = raParams });
    }

    public void ForgetActions() => tempRecordQueue.Clear();

    /// <summary>An earlier file stays beside the new one, with the time before its name.</summary>
    public void writeRecordDoc()
    {
        if (rd is null) return;
        rd.ris.Clear();
        rd.ris.AddRange(tempRecordQueue);
        var stamp = ViewerContext.Current.World.Clock.Now.ToString("yyyy_MM_dd_HH_mm_ss", CultureInfo.InvariantCulture);
        if (File.Exists(path)) File.Copy(path, Path.Combine(Path.GetDirectoryName(path)!, stamp + Path.GetFileName(path)));
        SafeFile.Write(path, XmlHelper.SerializerXmlElement(rd, showDeclaration: true, removeDefaultNameSpace: true));
        rd = null;
    }

    /// <summary>Reads the file, and puts the camera where it says.</summary>
    public void RecordStart()
    {
        (tempRis, recordUpdate, isNoRecord) = ([], 0, !File.Exists(path));
        if (isNoRecord) return;
        var doc = XmlHelper.DeserializeXmlElement<RecordDoc>(OrdinaryFile.ReadAllText(path)) ?? throw new InvalidDataException($"'{path}' holds no record of a model.");
        tempRis = doc.ris;
        if (MainCamera is not { } camera) return;
        (camera.Transform.Position, camera.Transform.Euler) = (PublicTools.Str2Vector3(doc.initCamPos), PublicTools.Str2Vector3(doc.initCamRot));
        camera.FieldOfView = doc.fieldOfView == 0 ? UsualFieldOfView : doc.fieldOfView;
    }

    [Offered]
    public void RecordPlaying(float currentTime)
    {
        while (currentTime > tmpElement?.slideTime) recordUpdate++;
    }

    private static RecordDoc createRecordDoc()
    {
        var (eye, parent) = (MainCamera?.Transform, MainCamera?.Entity.Parent?.Transform);
        return new RecordDoc
        {
            initCamPos = Text(eye?.Position),
            initCamRot = Text(eye?.Euler),
            initCamParentPos = Text(parent?.Position),
            initCamParentRot = Text(parent?.Euler),
            fieldOfView = MainCamera?.FieldOfView ?? 0,
        };
    }

    private static string Text(Vector3? vector) => PublicTools.Vector32Str(vector?.X ?? 0, vector?.Y ?? 0, vector?.Z ?? 0, "F6");
}
