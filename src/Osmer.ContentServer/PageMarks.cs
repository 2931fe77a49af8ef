/*
 * Stores a slide's view under the number that the caller sends, and gives it to whoever asks with
 * that number. Save and Find both put the number in lower case, so "AB1" and "ab1" are one mark.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Keeps the views that were copied into slides in "page-marks.json". Whoever has a deck may read its marks; only their maker changes them.</summary>
internal sealed class PageMarks(RecordFolder folder)
{
    private const string Base = "/zorbel/app/bookmark/";

    private readonly UserRecords records = new(folder, "page-marks.json", "markId", "mbId");

    public IEnumerable<IService> Services => [Service.Post(Base + "savePPTMark", Save), Service.Get(Base + "getPPTMark", Find)];

    private IResult Save(HttpRequest request, JObject sent)
    {
        if (sent["mark_no"]?.ToString().ToLowerInvariant() is not { Length: > 0 } number) return Reply.Failure(1, "缺少编号");
        // Only these members are kept from what was sent.
        var mark = new JObject { ["markId"] = number, ["mark_type"] = sent["mark_type"], ["mark_data"] = sent["mark_data"], ["content"] = sent["content"] };
        // The search covers all users' records, so a number that somebody else holds ends in the
        // refusal below.
        if (records.Find(number) is null) records.Add(request, mark, number);
        else if (!records.Change(request, number, _ => mark)) return Reply.Failure(1, "编号已被使用");
        return Reply.Success([]);
    }

    private IResult Find(HttpRequest request)
    {
        // The value is looked up whole, as one number; a missing one becomes empty, which Save
        // never stores.
        if (records.Find(request.Query["markNos"].ToString().ToLowerInvariant()) is not { } mark) return Reply.Failure(1, "没有这个标记");
        mark.Remove("mbId");
        return Reply.Success(new JObject { ["list"] = new JArray(mark) });
    }
}
