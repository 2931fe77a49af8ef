namespace Osmer.Exams;

/// <summary>A set of questions, with the user's progress.</summary>
public sealed class PaperList
{
    public int parent_id;
    public int type_id;
    public string? is_charge;
    public string? name;
    public int time;
    public int chapter_id;
    public int paper_id;
    public string? add_time;

    /// <summary>Parted by commas.</summary>
    public string? question_ids;

    public int major_id;

    /// <summary>In the chapter page's own record: the number of its bank.</summary>
    public string? MedicalType;

    /// <summary>In the chapter page's own record: the chosen major.</summary>
    public int Currentmajor_id;

    /// <summary>None until it is first opened.</summary>
    public QuestionsInfo? questionsInfos;

    public List<QuestionUserList>? questionLists;

    internal IReadOnlyList<QuestionUserList> Questions => questionLists ?? [];

    internal bool HasAnswers => Questions.Any(question => question.userSelectInfo is not null);

    internal int Length => question_ids?.Split(',').Length ?? Questions.Count;

    /// <summary>Takes over what describes the paper that the question is from, and holds the question once, without an answer.</summary>
    public void AddError(PaperList paper, QuestionUserList question)
    {
        (type_id, is_charge, name, time, chapter_id, paper_id) = (paper.type_id, paper.is_charge, paper.name, paper.time, paper.chapter_id, paper.paper_id);
        (add_time, question_ids, major_id, MedicalType, Currentmajor_id) = (paper.add_time, paper.question_ids, paper.major_id, paper.MedicalType, paper.Currentmajor_id);
        questionsInfos = paper.questionsInfos;
        questionsInfos?.page = 0;
        questionLists ??= [];
        if (questionLists.Find(held => held.id == question.id) is { } known) known.userSelectInfo = null;
        else questionLists.Add(question.Unanswered());
    }

    public void DeleteError(QuestionUserList question) => questionLists?.RemoveAll(held => held.id == question.id);

    internal void CountAnswers() => questionsInfos?.surplusProgress = Questions.Count(question => question.userSelectInfo is not null);
}
