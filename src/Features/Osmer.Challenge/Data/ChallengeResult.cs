/*
 * Pairs the name of each ending with the data sent along: counts for training, the time for a win,
 * the questions for a loss, nothing when the student leaves. `ChallengeRound` builds one and hands
 * it out through `Ended`.
 */
using Newtonsoft.Json.Linq;
using Osmer.Module;

namespace Osmer.Challenge;

/// <summary>The message with which a game ends.</summary>
public sealed record ChallengeResult(string Name, JObject? Data = null)
{
    public const string Trained = "TrainingModeSussess", Won = "StageModeSussess", Lost = "StageModeLose";
    public const string LeftTraining = "TrainingModeUserReturn", LeftStage = "StageModeUserReturn";

    /// <summary>
    /// A new answer in training overwrites `questionState`, so only the last one given to a
    /// question is counted.
    /// </summary>
    internal static ChallengeResult OfTraining(List<question> questions) => new(Trained, new()
    {
        ["nullNum"] = questions.Count(asked => asked.questionState == question.Unanswered),
        ["trueNum"] = questions.Count(asked => asked.questionState == question.Right),
        ["falseNum"] = questions.Count(asked => asked.questionState == question.Wrong),
    });

    /// <summary>
    /// The seconds go out as text, 75 as "75", unlike the training counts, which are numbers.
    /// </summary>
    internal static ChallengeResult OfWin(int seconds) => new(Won, new() { ["TotalTime"] = $"{seconds}" });

    internal static ChallengeResult OfLoss(List<question> questions) => new(Lost, new() { ["questions"] = Osmer_DirFiles.ToSixteen(Json.Write(questions)) });
}
