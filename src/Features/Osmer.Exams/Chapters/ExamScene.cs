namespace Osmer.Exams;

/// <summary>A scene of the exercises. They work on one pair of books, which the list of chapters loads and lets go.</summary>
internal sealed class ExamScene : ViewScene
{
    private const string Chapters = "Exam", QuestionsType = "2DExam";

    private readonly Func<ExamScene> makeAgain;

    private ExamScene(string recipe, string noun, string sceneType) : base(SceneFeatures.Current.RecipeOf(recipe), noun, sceneType)
    {
        makeAgain = () => new ExamScene(recipe, noun, sceneType) { Request = Request };
        OpenAgain = GiveWay;
    }

    private ExamScene(string recipe, string noun) : base(SceneFeatures.Current.RecipeOf(recipe), noun, PPTRkeyMode.None)
    {
        makeAgain = () => new ExamScene(recipe, noun) { Request = Request };
        OpenAgain = GiveWay;
    }

    /// <summary>While a paper is on its way to this page, no other page can take its place.</summary>
    public bool AwaitsPaper { set => OpenAgain = value ? null : GiveWay; }

    /// <summary>The same page has taken its place in another layout, and the books stay open for it.</summary>
    public bool IsReplaced { get; private set; }

    /// <summary>Ends the exercises that are still open, the uppermost first, so that their answers are saved before the books are read again.</summary>
    public static BaseOsmerScene ForChapters(ExerciseList list)
    {
        var scenes = SceneManagement.instance;
        foreach (var open in scenes.SystemSceneQueue.OfType<ExamScene>().Reverse().ToList()) scenes.RemoveSceneInBackGround(open);
        return new ExamScene("ExamScene", Chapters, SceneTYPE.exam2d) { Request = list };
    }

    public static void OpenMistakes(ExerciseList list) => new ExamScene("ErrorChapterScene", "ErrorOptionLib", SceneTYPE.exam2d) { Request = list }.Present();

    /// <summary>The first question decides which page a paper gets.</summary>
    public static void OpenQuestions(PaperList paper, ExamOptionMode mode)
    {
        var first = paper.Questions[0];
        var noun = first.app_id ?? paper.questionsInfos?.app_id ?? "";
        var scene = first.questionType == QuestionType.ACU
            ? new ExamScene("AcuExamScene", noun) { Request = mode }
            : new ExamScene(mode == ExamOptionMode.Error ? "ErrorExamOptionScene" : "ExamOptionScene", noun, QuestionsType);
        scene.Present();
    }

    public override void Exit()
    {
        var wasOpen = State != OsmerSceneState.Exit;
        base.Exit();
        if (wasOpen && SceneNoun == Chapters && !IsReplaced) ExamDefined.GetInstance().Exit();
    }

    private void GiveWay()
    {
        IsReplaced = true;
        makeAgain().Present();
        SceneManagement.instance.RemoveSceneInBackGround(this);
    }

    private void Present()
    {
        OwesTitle = true;
        SceneBuild();
        SceneManagement.instance.AddScene(this, AddScentType.Overlay);
    }
}
