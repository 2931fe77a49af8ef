using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;
using Osmer.Engine;

namespace Osmer.ContentServer;

/// <summary>Serves the chapters and questions of the exercises from the banks in "Exam" of the server's folder, or else of the shipped one.</summary>
internal sealed class QuestionBanks(string folder, string? shipped)
{
    private const string Questions = "questionLists";

    /// <summary>A request doesn't tell its language, so the papers of each have numbers of their own.</summary>
    private static readonly string[] Files = ["Exam/Exam_ch/ExamAcuData_ch.json", "Exam/Exam_en/ExamAcuData_en.json"];

    public IService[] Services => [Service.Get("/v2/app/exam/getChapterMajorList", _ => Chapters()), Service.Get("/v2/app/exam/getQuestionList", QuestionsOf)];

    private static IEnumerable<JToken> PapersIn(JObject book) => book.SelectTokens("bigList[*].chapterList[*].paperList[*]");

    private IResult Chapters()
    {
        var book = Read(Files[0]);
        foreach (var paper in PapersIn(book).ToList()) paper[Questions] = null;
        return Reply.Success(new JObject { ["bigList"] = book["bigList"] ?? new JArray(), ["majorList"] = book["majorList"], ["maxVersion"] = "1" });
    }

    private IResult QuestionsOf(HttpRequest request)
    {
        var paper = Files.Select(Read).SelectMany(PapersIn).FirstOrDefault(paper => $"{paper["paper_id"]}" == request.Query["paperId"]);
        return Reply.Success(new JObject { ["maxVersion"] = "1", ["questionList"] = paper?[Questions] });
    }

    private JObject Read(string file) =>
        new[] { folder, shipped }.OfType<string>().Select(place => Path.Combine(place, file)).FirstOrDefault(File.Exists) is { } path ? JObject.Parse(OrdinaryFile.ReadAllText(path)) : [];
}
