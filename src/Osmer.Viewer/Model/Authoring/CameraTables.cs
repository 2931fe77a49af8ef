using Osmer.Viewer.Requests;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>The landmarks and views through which an author steps, and the cameras that are written back into their rows.</summary>
public sealed class CameraTables
{
    /// <summary>The view from which the check of the cameras counts.</summary>
    public const int startCheckShiTuId = 511;

    /// <summary>The rows up to this one are older than their cameras.</summary>
    private const int LastLandmarkWithoutCamera = 107;

    /// <summary>An author wants to see the landmark of this id.</summary>
    public event Action<int>? LandmarkAsked;

    public List<veva_bzjg> bzjgList { get; } = [];

    public List<veva_noun> shituList { get; } = [];

    public List<veva_bzjg> curBzjgList { get; private set; } = [];

    /// <summary>What the author works on: "bzjg" for landmarks, "shitu" for views.</summary>
    public string type { get; private set; } = "bzjg";

    /// <summary>The landmark whose camera is being recorded.</summary>
    public int bzjgId { get; set; }

    /// <summary>The view whose camera is being recorded, by id and by number.</summary>
    public int shituId { get; set; }

    public string shituNO { get; set; } = "";

    /// <summary>The place of that view in the check of the cameras.</summary>
    public int stIndex { get; set; }

    /// <summary>The view that was written last.</summary>
    public veva_noun? st_db { get; private set; }

    private static string Content => PublicData.instance!.dbPath;

    private static string Authoring => AuthorsFile("db/osmeri-veva.db");

    private static string SecondAuthoring => AuthorsFile("db/osmeri.db");

    [Offered]
    public void TestGXJGBZ()
    {
        if (bzjgList.Count > 0) return;
        type = "bzjg";
        bzjgList.AddRange(Open<veva_bzjg>(Authoring).Select(row => row.id > LastLandmarkWithoutCamera));
        osmer_log.error_log($"骨性结构和标志数据初始化完毕，数量为=={bzjgList.Count}");
    }

    [Offered]
    public void TestShiTu()
    {
        if (shituList.Count > 0) return;
        type = "shitu";
        shituList.AddRange(Open<veva_noun>(Authoring).Select(row => row.id >= 0));
        osmer_log.error_log($"视图数据初始化完毕，数量为=={shituList.Count}");
    }

    [Offered]
    public void LoadShiTuTable()
    {
        type = "shitu";
        shituList.AddRange(Open<veva_noun>(Content).getTableQuerry());
        osmer_log.error_log($"视图表数据初始化完毕，数量为=={shituList.Count}");
    }

    public List<veva_bzjg> InitBzjgxtData() => [.. Open<veva_bzjg>(Content).Select(row => row.id is 3354 or 3355)];

    [Offered]
    public void ChangeBzjgScene(veva_bzjg row)
    {
        curBzjgList = InitBzjgxtData();
        var sceneType = row.type switch { "BZ" => SceneTYPE.BONE_SIGN, "JG" => SceneTYPE.BONE_STRUCTRURE, "XT" => SceneTYPE.BONE_Form, _ => "" };
        SceneFeatures.Current.Open(new LandmarkCameraRequest($"{row.sm_name}{row.id}", sceneType, row), AddScentType.ReplaceCurrent);
    }

    [Offered]
    public void SelectbzjgByIdfromJG()
    {
        if (Open<veva_bzjg>(Content).SelectOne(row => row.id == bzjgId) is { } found) Loadjg(found);
    }

    public void Loadjg(veva_bzjg row)
    {
        osmer_log.osmer_write_log($"当前所看的标志结构ID是====={row.id}");
        bzjgId = row.id;
        LandmarkAsked?.Invoke(row.id);
    }

    public void LoadShiTu(veva_noun row)
    {
        osmer_log.osmer_write_log($"当前所看的视图ID是====={row.nounNo}==={row.nounName}");
        (shituNO, shituId) = (row.nounNo, row.id);
        ViewSwitch.Current.changeSubmodel(row.nounNo);
    }

    /// <summary>Writes the present camera into this landmark of the authoring database.</summary>
    [Offered]
    public void UpdateJGBZcameraParams(veva_bzjg landmark) => WriteLandmark(Authoring, landmark.id);

    /// <summary>Writes it into the current landmark of the second one.</summary>
    [Offered]
    public void UpdateJGBZcameraParams() => WriteLandmark(SecondAuthoring, bzjgId);

    /// <summary>Writes it into the current view of the content.</summary>
    [Offered]
    public void UpdateShiTucameraParams()
    {
        var views = Open<veva_noun>(Content);
        if (views.SelectOne(row => row.nounNo == shituNO) is not { } view) return;
        osmer_log.osmer_write_log("当前标志id==" + view.nounNo);
        views.Update(st_db = view with { camera_params = TouchController.instance.WritePose() });
    }

    /// <summary>An author without a database of their own works on the content itself.</summary>
    private static string AuthorsFile(string name) => PublicData.instance!.filePath + name is var path && File.Exists(path) ? path : Content;

    private static void WriteLandmark(string path, int id)
    {
        var landmarks = Open<veva_bzjg>(path);
        if (landmarks.SelectOne(row => row.id == id) is not { } landmark) return;
        osmer_log.osmer_write_log($"当前标志id===={id}====类型===={landmark.type}=====名称======{landmark.sm_ch_name}");
        landmarks.Update(landmark with { camera_params = TouchController.instance.WritePose() });
    }

    private static DbRepository<T> Open<T>(string path) where T : class, new()
    {
        var repository = new DbRepository<T>();
        repository.CreateDb(path);
        return repository;
    }
}
