using Newtonsoft.Json.Linq;
using Osmer.Viewer.Relations;

namespace Osmer.Authoring;

/// <summary>The parts of one body system that a checker goes through, and the reports about them.</summary>
public sealed class ModelChecklist
{
    private const string Route = "/v1/app/xml/insertCheckError";

    private readonly ResRelationDao RelationDao = new ResRelationDaoImpl();

    /// <summary>The body systems, by their names in the tables.</summary>
    public static IReadOnlyList<string> arr { get; } = ["骨骼", "骨连结", "肌肉", "动脉", "静脉", "神经", "呼吸", "消化", "淋巴", "泌尿", "内分泌", "皮肤"];

    public List<RowMap> currList { get; private set; } = [];

    public int indexRight { get; private set; }

    public int currIndexModel { get; private set; }

    public int maxIndexModel => currList.Count;

    /// <summary>Empty while the system has no parts.</summary>
    public string Name => currList.ElementAtOrDefault(currIndexModel)?.Text("sm_name") ?? "";

    public string ChineseName => currList.ElementAtOrDefault(currIndexModel)?.Text("sm_ch_name") ?? "";

    public static bool IsRemark(string? text) => text?.Trim() is not (null or "" or "null");

    public void Choose(int system) => (indexRight, currIndexModel, currList) = (system, 0, RelationDao.getSubmodelList(arr[system]));

    /// <summary>False at either end.</summary>
    public bool Move(int steps)
    {
        if (currIndexModel + steps < 0 || currIndexModel + steps >= maxIndexModel) return false;
        currIndexModel += steps;
        return true;
    }

    /// <summary>Keeps the remark on this machine whatever the server does, and gives the server's answer.</summary>
    public Task<string> Report(string remark)
    {
        RelationDao.saveErrData(Name, remark);
        return HttpHelper.HTTPJsonPost(Api.BaseUrlJiePou + Route, Json.Write(new JObject { ["sm_name"] = $"{Name}#{ChineseName}", ["remark"] = remark }));
    }
}
