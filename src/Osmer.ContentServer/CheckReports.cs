/*
 * Takes a report about a part by POST, checks that it names the part and says something, and
 * stores it under a new number.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Keeps the faults that checkers report about parts, in "check-errors.json".</summary>
internal sealed class CheckReports(RecordFolder folder)
{
    private readonly UserRecords reports = new(folder, "check-errors.json", "id", "checker");

    /// <summary>
    /// The namespace is needed, as this property hides the class of the same name.
    /// </summary>
    public IService Service => ContentServer.Service.Post("/v1/app/xml/insertCheckError", Add);

    private IResult Add(HttpRequest request, JObject body)
    {
        // A missing field becomes an empty text and is refused below like a blank one.
        string part = body["sm_name"]?.ToString() ?? "", remark = body["remark"]?.ToString() ?? "";
        if (string.IsNullOrWhiteSpace(part) || string.IsNullOrWhiteSpace(remark)) return Reply.Failure(1, "A report needs sm_name and remark.");
        // Builds a new object, so that other fields of the request are not stored.
        reports.Add(request, new JObject { ["sm_name"] = part, ["remark"] = remark }, UserRecords.NewNumber());
        return Reply.Success([]);
    }
}
