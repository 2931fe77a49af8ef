namespace Osmer.Exams;

/// <summary>One bank of questions, known by the number with which the host opens it.</summary>
public sealed class BigList
{
    public List<ChapterList>? chapterList;
    public string? name;
    public string? app_id;

    /// <summary>The banks of acupoints have none.</summary>
    public List<MajorList>? majorList;

    internal bool IsAboutAcupoints => app_id is SceneTYPE.JMDW001 or SceneTYPE.JMDW002 or SceneTYPE.JMDW003;

    public void AddError(List<MajorList>? majors, PaperList paper, QuestionUserList question)
    {
        var origin = paper.questionsInfos!;
        (app_id, name) = (origin.app_id, origin.bigListName);
        if (majors is not null && !IsAboutAcupoints) majorList = majors;
        var chapter = FindChapter(origin.chapter_name);
        if (chapter is null) (chapterList ??= []).Add(chapter = new ChapterList { chapter_name = origin.chapter_name });
        chapter.chapter_id = origin.paper_id;
        chapter.AddError(paper, question);
    }

    public void DeleteError(List<MajorList>? majors, PaperList paper, QuestionUserList question)
    {
        var origin = paper.questionsInfos!;
        majorList = majors ?? majorList;
        if (FindChapter(origin.chapter_name) is not { } chapter) return;
        chapter.chapter_id = origin.paper_id;
        chapter.DeleteError(paper, question);
        if (chapter.paperList is null or []) chapterList!.Remove(chapter);
    }

    /// <summary>Each comes behind the one that it follows there. One that has another name by now keeps that under which its answers lie.</summary>
    internal void AddNewChapters(List<ChapterList> written)
    {
        var place = 0;
        foreach (var chapter in written)
        {
            var known = (chapterList ??= []).FindIndex(held => held.chapter_name == chapter.chapter_name || held.chapter_id == chapter.chapter_id);
            if (known < 0) chapterList.Insert(known = place, chapter);
            place = known + 1;
        }
    }

    internal ChapterList? FindChapter(string? chapterName) => chapterList?.Find(chapter => chapter.chapter_name == chapterName);
}
