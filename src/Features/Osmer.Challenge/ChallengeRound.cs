using Osmer.Module;

namespace Osmer.Challenge;

/// <summary>The rules of one game: which question is asked, what is right, how long there is, and how it ends. It knows neither panel nor body.</summary>
public sealed class ChallengeRound(challengeTollgate level, List<question> questions)
{
    public const int AnswerCountTotalTime = 60;

    /// <summary>The digit with which the count before a stage begins.</summary>
    private const int FirstDigit = 3;

    /// <summary>In seconds: a digit and "right" are taken in at a glance; what was wrong, and what a hint shows, has to be read and found on the body.</summary>
    private const double Glance = 1, Reading = 3;

    /// <summary>How long the present digit, verdict or hint has stood.</summary>
    private double passed;

    /// <summary>The same on the clock; it is kept from question to question, or quick answers would take no time at all.</summary>
    private double onClock;

    private ChallengeResult? outcome;
    private Action? agreed;

    /// <summary>Another question is asked.</summary>
    public event Action? Moved;

    public event Action? HintEnded;

    /// <summary>Raised once.</summary>
    public event Action<ChallengeResult>? Ended;

    public challengeTollgate Level => level;

    public bool IsStage => level.tollgateSortType == challengeTollgate.StageMode;

    public bool IsTraining => level.tollgateSortType == challengeTollgate.TrainingMode;

    public int Count => questions.Count;

    public int questionIndex { get; private set; }

    public question Question => questions[questionIndex];

    public bool IsLast => questionIndex == Count - 1;

    /// <summary>3, 2 or 1 before a stage begins, else 0.</summary>
    public int Digit { get; private set; } = level.tollgateSortType == challengeTollgate.StageMode ? FirstDigit : 0;

    /// <summary>The seconds left for this question.</summary>
    public int timeNum { get; private set; } = AnswerCountTotalTime;

    /// <summary>The seconds that the clock has counted in the whole level.</summary>
    public int TotalTime { get; private set; }

    /// <summary>The state that a question was given, for as long as the student needs to take it in.</summary>
    public int? Verdict { get; private set; }

    public bool IsHinting { get; private set; }

    /// <summary>The student is asked whether to leave; the clock stands meanwhile.</summary>
    public bool IsAskingToLeave { get; private set; }

    /// <summary>The same question, asked by a way that leads elsewhere.</summary>
    public bool IsHeld { get; set; }

    public bool IsOver { get; private set; }

    public bool TakesAnswer => (IsStage || IsTraining) && Digit == 0 && (IsTraining || Verdict is null) && !IsHinting && !IsAskingToLeave && !IsOver;

    /// <summary>Lets time pass; true when that has changed something.</summary>
    /// <param name="pick">The part that is lit, which the question keeps when its time runs out.</param>
    public bool Advance(double seconds, string pick = "")
    {
        if (IsOver) return false;
        if (Digit == 0 && Verdict is null && !IsHinting)
        {
            if (!IsStage || IsAskingToLeave || IsHeld || !Fills(Glance, ref onClock, seconds)) return false;
            CountDown(pick);
            return true;
        }

        if (!Fills(Digit > 0 || Verdict == question.Right ? Glance : Reading, ref passed, seconds)) return false;
        if (Digit > 0) Digit--;
        else if (Verdict is not null) EndVerdict();
        else EndHint();
        return true;
    }

    public void Submit(string part)
    {
        if (!TakesAnswer || part.Length == 0) return;
        Judge(IsRight(part) ? question.Right : question.Wrong, part);
    }

    /// <summary>Goes on in training, whatever was answered; after the last question that ends it.</summary>
    public void Next()
    {
        if (!IsTraining || IsHinting || IsOver) return;
        if (IsLast) End(ChallengeResult.OfTraining(questions));
        else Turn(1);
    }

    public void Back()
    {
        if (IsTraining && questionIndex > 0 && !IsOver) Turn(-1);
    }

    public void Hint()
    {
        if (IsTraining) (IsHinting, Verdict, passed) = (true, null, 0);
    }

    /// <summary>The student has picked a part before the hint was over, and keeps it.</summary>
    public void CutHint() => IsHinting = false;

    /// <summary>Asks the student, but a stage that is decided ends as it was decided.</summary>
    /// <param name="agreed">Is called after a yes, before the game ends.</param>
    public void AskToLeave(Action? agreed = null) => (IsAskingToLeave, this.agreed) = (outcome is null && !IsOver, agreed ?? this.agreed);

    public void Stay() => (IsAskingToLeave, agreed) = (false, null);

    public void Leave()
    {
        if (!IsOver) agreed?.Invoke();
        End(new(IsStage ? ChallengeResult.LeftStage : ChallengeResult.LeftTraining));
    }

    /// <summary>A frame that hung costs the student one second at most.</summary>
    private static bool Fills(double time, ref double part, double seconds)
    {
        part += seconds;
        var isFull = part >= time;
        part %= time;
        return isFull;
    }

    /// <summary>A landmark is the same on either side; a part is not.</summary>
    private bool IsRight(string part) =>
        part == Question.modelNo || (level.modelType != challengeTollgate.Models && WithoutSide(part) == WithoutSide(Question.modelNo ?? ""));

    private static string WithoutSide(string name) => name.Replace("_L", "").Replace("_R", "");

    private void Judge(int state, string part)
    {
        (Question.questionState, Question.clickModeName, Verdict, passed) = (state, part, state, 0);
        if (!IsStage) return;
        if (state != question.Right) outcome = ChallengeResult.OfLoss(questions);
        else if (IsLast) outcome = ChallengeResult.OfWin(TotalTime);
        else Move(1);
    }

    private void Turn(int by)
    {
        (Verdict, IsHinting) = (null, false);
        Move(by);
    }

    private void Move(int by)
    {
        questionIndex += by;
        Moved?.Invoke();
    }

    private void CountDown(string pick)
    {
        if (timeNum > 0) (timeNum, TotalTime) = (timeNum - 1, TotalTime + 1);
        else Judge(question.Unanswered, pick);
    }

    private void EndVerdict()
    {
        Verdict = null;
        if (outcome is not null) End(outcome);
        else timeNum = AnswerCountTotalTime;
    }

    private void EndHint()
    {
        IsHinting = false;
        HintEnded?.Invoke();
    }

    private void End(ChallengeResult result)
    {
        if (IsOver) return;
        (IsOver, IsAskingToLeave) = (true, false);
        Ended?.Invoke(result);
    }
}
