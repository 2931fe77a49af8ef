using Osmer.Module;
using static Osmer.Viewer.Scene.CommonLines;

namespace Osmer.Challenge;

/// <summary>The view of a level with nothing but hands, taps and the game: no panel that could tell a name.</summary>
public sealed class ChallengeGameScene(string noun, GameDataJson info) : ViewScene(RecipeFor(info), noun, PPTRkeyMode.CopyPTT)
{
    private static readonly Dictionary<string, string> ViewsByModelType = new()
    {
        [challengeTollgate.Models] = nameof(ChallengeGameModelView),
        ["BZ"] = "BzjgXtModelView",
        ["JG"] = "BzjgXtModelView",
    };

    public GameDataJson info { get; } = info;

    /// <summary>Until the game has begun, the question is the usual one.</summary>
    public override bool AskToLeave(Action agreed) => FunctionsOfViews<ChallengeGameFunction>().Any(game => game.AskToLeave(agreed));

    public static bool Knows(string modelType) => ViewsByModelType.ContainsKey(modelType);

    private static SceneRecipe RecipeFor(GameDataJson game) => new(nameof(ChallengeGameScene),
    [
        new(ViewsByModelType[game.challengeTollgate!.modelType], FunctionID.ModelView_Anatomy,
            [Click, .. Hand, new(nameof(ChallengeGameFunction), FunctionID.ChallengeGame)]),
    ]);
}
