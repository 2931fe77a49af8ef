/*
 * Queues pictures from the host or from local paths and puts them into free slots. Both ways end
 * in Read, which starts a routine unless one is running; the routine makes the slots on first use
 * and then handles the queue one picture at a time, so that they appear in the order of their
 * arrival. UiInstance must have run before, for it makes the layer that the slots are drawn in.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>Lays up to five pictures, which the user picks in the host, over the view.</summary>
public sealed class ImportImageFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    public const int maxCount = 5;

    /// <summary>Below all else on the scene's page.</summary>
    private const int Order = -1;

    private const int UnreadableText = 5501;
    private const int FullText = 5502;

    private readonly List<ImageItem> slots = [];
    private readonly Queue<ImageInfo> waiting = [];
    private UiComponent layer = null!;
    private Entity? panel;
    private Routine? loading;

    /// <summary>None until the first picture has come.</summary>
    public IReadOnlyList<ImageItem> listImages => slots;

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal) => layer = PageLayer.Add(this, Order);

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        if (cmd == SceneMessageCMD.ImportImage) ImportImage();
        else if (cmd == SceneMessageCMD.OpenImages && para is string text) OnOpenImages(text);
    }

    /// <summary>Asks the host for pictures, and tells it how many there are already.</summary>
    public void ImportImage() =>
        VexaMessageManager.Instance?.SendMessageToRN("OpenImages", new JObject { ["CurrImgLen"] = $"{slots.Count(slot => slot.IsTaken)}" }, "OpenImages");

    public void OnOpenImages(string vs)
    {
        // Entries of the list that are no objects are passed over; a text without the list is only
        // logged.
        if (Json.ParseObject(vs)?["Infos"] is not JArray infos) EngineLog.Error("OpenImages has no list 'Infos'.");
        else Read(infos.OfType<JObject>().Select(info => new ImageInfo(Json.TextOf(info["url"]), Json.TextOf(info["width"]), Json.TextOf(info["height"]))));
    }

    /// <summary>Shows files in their own shapes, up to the first empty path.</summary>
    [Offered]
    public void ReadImagesLocaly(IEnumerable<string> strs) => Read(strs.TakeWhile(path => !string.IsNullOrEmpty(path)).Select(path => new ImageInfo(path, "", "")));

    /// <summary>
    /// Every slot is told, so that choosing one takes the handles from the others.
    /// </summary>
    public void OnImageSeleced(ImageItem imageItem) => slots.ForEach(slot => slot.Select(slot == imageItem));

    public override void Reset()
    {
        // The routine is stopped first, or a picture still being read could appear in a slot that
        // was just emptied.
        loading?.Stop();
        waiting.Clear();
        slots.ForEach(slot => slot.OnDelete());
    }

    public override void UiDispose()
    {
        Reset();
        panel?.DestroyNow();
    }

    private void Read(IEnumerable<ImageInfo> pictures)
    {
        foreach (var info in pictures) waiting.Enqueue(info);
        // Holds when there is no routine yet or the last one is done. A running one finds the new
        // entries in the queue by itself.
        if (loading is not { IsDone: false }) loading = Tick.StartTasklingInvoke(ReadWaiting());
    }

    private IEnumerator<Step?> ReadWaiting()
    {
        if (panel is null) MakeSlots();
        while (waiting.TryDequeue(out var info))
        {
            // The check comes before the reading, so a picture without a slot costs no load. The
            // loop goes on, and each further one is reported too.
            if (slots.TrueForAll(slot => slot.IsTaken))
            {
                EngineLog.Error("image'num is out of limit" + maxCount);
                Tell.Trouble(FullText);
                continue;
            }

            var reading = info.Read();
            // Frames go on while the file or the download is read.
            yield return Step.Of(reading);
            if (reading.IsCompletedSuccessfully)
            {
                // The check above found a free slot, and this loop fills one at a time, so there
                // is still one after the wait.
                slots.Find(slot => !slot.IsTaken)!.Show(info, reading.Result);
                continue;
            }

            // A cancelled task has no exception, and then the log gives no reason.
            EngineLog.Error($"Image{reading.Exception?.GetBaseException().Message}");
            Tell.Trouble(string.Format(Tell.Text(UnreadableText), info.FileName));
        }
    }

    private void MakeSlots()
    {
        // Keeps the new parent entity and not the panel's root, so that UiDispose destroys both.
        panel = PageLayer.Show("ImportImagePanel", new Entity(ViewerContext.Current.World, "ImportImage"), layer).Parent!;
        slots.AddRange(panel.FindDeep("ImagesPosion")!.Children.Select((slot, index) => slot.AddComponent(new ImageItem(this, index))));
        // Hides the slots until Show fills them.
        slots.ForEach(slot => slot.OnDelete());
    }
}
