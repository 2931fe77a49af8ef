/*
 * Answers the requests about marks that are already stored, from two lists: the marks themselves,
 * and a record for each user and mark collected. Handlers that show or copy a mark go through
 * Readable, while deleting and publishing leave it to UserRecords to refuse marks of others. How
 * many users collected a mark is stored nowhere, but counted from the collected records. Lists are
 * filtered, reversed and cut into pages here, and their marks are shortened by AsEntry.
 */
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>
/// Lists, copies, deletes, publishes and collects marks. A user sees his own and those that are published; the review is made
/// by hand in "marks.json", where "source" also tells the marks of the system ("sys") and of the maker ("zelvo").
/// </summary>
internal sealed class MarkLibrary(RecordFolder folder, UserRecords marks)
{
    private const string Base = "/somatrix/app/marker/";
    private const string Collecting = "/somatrix/app/markercollect/";
    private const string Bookmark = "书签";
    private const string Labels = "标记";
    private const string WholeBody = "全身结构";
    /// <summary>
    /// Publish sets only this state; nothing here sets the published one, which is left to the
    /// review.
    /// </summary>
    private const string UnderReview = "0";
    private const string Published = "1";
    private const int UsualPage = 100;

    /// <summary>
    /// Numbered by the mark's own mkNo, so two users who collect one mark leave two records with
    /// the same number.
    /// </summary>
    private readonly UserRecords collected = new(folder, "collected.json", "mkNo", "mbId");

    public IEnumerable<IService> Services =>
    [
        Service.Get(Base + "allPageList", List),
        Service.Get(Base + "new/info/", request => Readable(request, Service.EndOf(request)) is { } mark ? Reply.Success(new JObject { ["marker"] = mark }) : NoSuchMark),
        Service.Get(Base + "delete", request => Delete(request, [$"{request.Query["mkNo"]}"])),
        Service.Post(Base + "batchDelete", (request, form) => Delete(request, $"{form["mkNos"]}".Split(','))),
        Service.Bodiless("POST", Base + "copy/", Copy),
        Service.Bodiless("POST", Base + "upLoadStatus/", Publish),
        Service.Post(Collecting + "add", Collect),
        Service.Bodiless("PUT", Collecting + "cancel/", Uncollect),
    ];

    private static IResult NoSuchMark => Reply.Failure(1, "没有这个标记");

    private static string NumberOf(JObject mark) => $"{mark["mkNo"]}";

    private static bool IsPublished(JObject mark) => $"{mark["pubState"]}" == Published;

    /// <summary>Drawings are listed with the bookmarks, as the save dialog tells the user.</summary>
    private static bool IsBookmark(JObject mark) => !$"{mark["btnType"]}".Contains(Labels);

    /// <summary>A mark without the things that only its opening needs.</summary>
    private static JObject AsEntry(JObject mark, int collectors)
    {
        // Being values only, the entry loses lists such as markerViews. It is a new object, so the
        // defaults below don't reach the mark.
        var entry = new JObject(mark.Properties().Where(member => member.Value is JValue && member.Name != "markData")) { ["collectCount"] = collectors };
        entry["pubState"] ??= Marks.Private;
        // Only a missing member is filled in, so the "0" that Collected gives to a mark that is
        // gone stays.
        entry["deleteState"] ??= "1";
        return entry;
    }

    /// <summary>
    /// A missing mark and one that the user may not see both give null, and so the same answer.
    /// </summary>
    private JObject? Readable(HttpRequest request, string number) => marks.Find(number) is { } mark && MayRead(request, mark) ? mark : null;

    private bool MayRead(HttpRequest request, JObject mark) => IsPublished(mark) || marks.IsOwn(request, mark);

    private IResult List(HttpRequest request)
    {
        var parts = $"{request.Query["label"]}".Split(',', StringSplitOptions.RemoveEmptyEntries);
        // A btnType other than the bookmark one, even a missing one, selects the marks that aren't
        // bookmarks. One shared body part is enough: "腹部,脊柱" finds a mark labelled "脊柱,下肢". No
        // label, or the whole body among them, lets all parts through.
        var found = OfKind(request)
            .Where(mark => IsBookmark(mark) == (request.Query["btnType"] == Bookmark))
            .Where(mark => parts.Length == 0 || parts.Contains(WholeBody) || parts.Intersect($"{mark["labels"]}".Split(',')).Any())
            .Reverse().ToList();
        var size = int.TryParse(request.Query["limit"], out var limit) && limit > 0 ? limit : UsualPage;
        var page = int.TryParse(request.Query["page"], out var asked) && asked > 0 ? asked : 1;
        // 250 marks at 100 a page make 3 pages, the last with 50; page 4 gives an empty list, but
        // the same totals.
        var pages = found.Chunk(size).ToList();
        // Grouped once for the whole page, rather than read again for each entry; a number that
        // nobody collected gives 0.
        var collectors = collected.All().ToLookup(NumberOf);
        return Reply.Success(new JObject
        {
            ["mbId"] = UserRecords.UserOf(request),
            ["collectMkNosStr"] = string.Join(',', collected.Of(request).Select(NumberOf)),
            ["page"] = new JObject
            {
                ["totalCount"] = found.Count,
                ["pageSize"] = size,
                ["totalPage"] = pages.Count,
                ["currPage"] = page,
                ["list"] = new JArray((pages.ElementAtOrDefault(page - 1) ?? []).Select(mark => AsEntry(mark, collectors[NumberOf(mark)].Count()))),
            },
        });
    }

    /// <summary>
    /// "my" shows the user's marks in any state, and "sys" and "zelvo" only published ones. A
    /// missing or unknown type falls to the last case, everything that he may read.
    /// </summary>
    private IEnumerable<JObject> OfKind(HttpRequest request) => $"{request.Query["searchType"]}" switch
    {
        "my" => marks.Of(request),
        "collect" => Collected(request),
        ("sys" or "zelvo") and var source => marks.All().Where(mark => IsPublished(mark) && $"{mark["source"]}" == source),
        _ => marks.All().Where(mark => MayRead(request, mark)),
    };

    private IEnumerable<JObject> Collected(HttpRequest request)
    {
        // Read once for all of them: a thousand views take most of a second.
        var readable = marks.All().Where(mark => MayRead(request, mark)).ToLookup(NumberOf);
        // Also covers a mark that still exists but is no longer readable, as when its maker
        // changed it and it became private. The kept members include btnType and labels, so the
        // filters of List work on it too.
        return collected.Of(request).Select(kept => readable[NumberOf(kept)].FirstOrDefault() ?? new JObject(kept) { ["deleteState"] = "0" });
    }

    /// <summary>All of them, or none.</summary>
    private IResult Delete(HttpRequest request, string[] numbers) =>
        marks.Remove(request, numbers) ? Reply.Success([]) : Reply.Failure(1, "只能删除自己的标记");

    private IResult Copy(HttpRequest request)
    {
        if (Readable(request, Service.EndOf(request)) is not { } mark) return NoSuchMark;
        var number = UserRecords.NewNumber();
        (mark["isCopy"], mark["fromMbld"]) = ("1", mark["mbId"]);
        // Complete makes the copy private, dates it now, removes its source and writes the new
        // number into its views.
        marks.Add(request, Marks.Complete(mark, number, Marks.Now), number);
        // Nobody can have collected a number made just now, so 0 needs no counting.
        return Reply.Success(new JObject { ["marker"] = AsEntry(mark, 0) });
    }

    private IResult Publish(HttpRequest request)
    {
        var number = Service.EndOf(request);
        // A published mark sent again also goes back to review, and until then only its owner can
        // read it.
        return marks.Change(request, number, mark => new JObject(mark) { ["pubState"] = UnderReview }) && marks.Find(number) is { } changed
            ? Reply.Success(new JObject { ["result"] = AsEntry(changed, CollectorsOf(number)) })
            : Reply.Failure(1, "只能公开自己的标记");
    }

    /// <summary>What a list shows is kept with it, for the day when the mark is gone.</summary>
    private IResult Collect(HttpRequest request, JObject form)
    {
        var number = NumberOf(form);
        if (Readable(request, number) is not { } mark) return NoSuchMark;
        var kept = new JObject(mark.Properties().Where(member => member.Name is "title" or "iconUrl" or "labels" or "btnType" or "createTime"));
        // Changing the record into itself only asks whether this user has it already, so
        // collecting twice counts once and keeps the first snapshot.
        if (!collected.Change(request, number, known => known)) collected.Add(request, kept, number);
        return CountOf(number);
    }

    private IResult Uncollect(HttpRequest request)
    {
        // The result is ignored: for a mark that wasn't collected the answer is still a success,
        // with the present count.
        collected.Change(request, Service.EndOf(request), _ => null);
        return CountOf(Service.EndOf(request));
    }

    private int CollectorsOf(string number) => collected.All().Count(kept => NumberOf(kept) == number);

    private IResult CountOf(string number) => Reply.Success(new JObject { ["collectNum"] = CollectorsOf(number) });
}
