using Osmer.Authoring;

namespace Osmer;

/// <summary>
/// Tries the services of the meridians, and guide animations below its own entity: one from the server when it is made, others from files.
/// Nothing in this program carries it; scenes and panels that authors make can.
/// </summary>
public sealed class TestMsg : Component
{
    private const string Bundle = "cutmode.osmergif";

    public static string adPath => Path.Combine(ViewerContext.Current.Files.Packaged, Bundle);

    public static string testAdPath => Path.ChangeExtension(adPath, null);

    /// <summary>The packaged animation has been shown.</summary>
    public bool isload { get; private set; }

    /// <summary>The root of the meridians' services, while they run.</summary>
    public BaseService? acuModule { get; private set; }

    /// <summary>Services that run already go first: nobody could remove their listeners later.</summary>
    [Offered]
    public void OpenKWTM()
    {
        CloseKWTM();
        acuModule = AuthoringEntry.Rooms.NewAcuService();
    }

    public void CloseKWTM()
    {
        acuModule?.ServiceRemove();
        acuModule = null;
    }

    public IEnumerator<Step?> loadAssetBundle(string name, string file)
    {
        yield return null;
        yield return StartRoutine(HttpHelper.LoadAssetBundle(name, Show, file));
        if (isload) yield break;
        isload = true;
        yield return StartRoutine(loadAssetBundle("CutMode_V", adPath));
    }

    protected override void OnCreated() => OsmerGifTool.Instance.DownLoadOsmerGif($"{ViewerContext.Current.Servers.Resources}/{Bundle}", isLandscape: false, Show);

    private void Show(PartNode? template)
    {
        if (template is not null && !IsDestroyed) PartSet.Instantiate(template, Entity);
    }
}
