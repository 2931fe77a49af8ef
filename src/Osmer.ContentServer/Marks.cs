using System.Globalization;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Keeps the users' marks in "marks.json", and numbers them with their views and labels.</summary>
internal sealed class Marks(RecordFolder folder)
{
    /// <summary>The state of a mark that nobody has been asked to review; 0, 1 and 2 are under review, published and refused.</summary>
    public const string Private = "3";

    private const string Base = "/somatrix/app/marker/";
    private const string SaveKey = "saveKey";

    private static readonly string[] BodyParts = ["全身结构", "腹部", "脊柱", "下肢", "肌肉", "胸部", "盆部", "上肢", "骨骼"];

    public UserRecords Records { get; } = new(folder, "marks.json", "mkNo", "mbId");

    public IEnumerable<IService> Services =>
    [
        Service.Post(Base + "new/save", Save),
        Service.Post(Base + "new/update", Update),
        Service.Get(Base + "partTreeList", _ => Reply.Success(new JObject { ["result"] = new JArray(BodyParts.Select(part => new JObject { ["label"] = part })) })),

        // For the host's own list.
        Service.Get(Base + "mine", request => Reply.Success(new JObject { ["result"] = new JArray(Records.Of(request)) })),
    ];

#pragma warning disable RS0030 // A server has no frames.
    public static string Now => DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
#pragma warning restore RS0030

    /// <summary>Whatever a user sends or changes is private, until it has been reviewed.</summary>
    public static JObject Complete(JObject mark, string number, string? createTime)
    {
        (mark["createTime"], mark["updateTime"], mark["pubState"]) = (createTime, Now, Private);
        mark.Remove("source");
        foreach (var view in Items(mark["markerViews"]))
        {
            // They repeat the members whose names begin small.
            foreach (var twin in view.Properties().Where(member => member.Name is [>= 'A' and <= 'Z', ..]).ToList()) twin.Remove();
            (view["mkNo"], view["mvNo"]) = (number, NumberOf(view["mvNo"]));
            foreach (var label in Items(view["markerViewLabelList"])) (label["mvNo"], label["mvlId"]) = (view["mvNo"], NumberOf(label["mvlId"]));
        }
        return mark;
    }

    private static string NumberOf(JToken? known) => known?.ToString() is { Length: > 0 } number ? number : UserRecords.NewNumber();

    private static IEnumerable<JObject> Items(JToken? list) => (list as JArray ?? []).OfType<JObject>();

    private IResult Save(HttpRequest request, JObject mark)
    {
        // Whoever got no answer sends his mark again.
        var saveKey = (string?)request.Query[SaveKey];
        if (saveKey is not null) mark[SaveKey] = saveKey;
        var number = Records.AddOnce(request, stored => saveKey is not null && RecordList.TextOf(stored[SaveKey]) == saveKey,
            (number, stored) => Complete(mark, number, RecordList.TextOf(stored?["createTime"]) ?? Now));
        return Reply.Success(new JObject { ["mkNo"] = number });
    }

    private IResult Update(HttpRequest request, JObject mark)
    {
        var number = mark["mkNo"]?.ToString() ?? "";
        return Records.Change(request, number, stored => Complete(mark, number, RecordList.TextOf(stored["createTime"]))) ? Reply.Success([]) : Reply.Failure(1, "没有这个标记");
    }
}
