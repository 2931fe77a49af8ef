namespace Osmer.Challenge;

/// <summary>The game's texts, by their numbers in the language table.</summary>
internal enum ChallengeText
{
    TrainingHeading = 5300,
    StageHeading,
    Counter,
    TotalTime,
    Next,
    FinishTraining,
    Submit,
    FinishStage,
    LeaveTraining,
    LeaveStage,
    TimeIsUp,
    Right,
    Wrong,
    WrongPick,
    OnTheLeft,
    OnTheRight,
    NoQuestions,
    UnknownLevel,
}
