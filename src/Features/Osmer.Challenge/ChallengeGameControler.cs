using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Osmer.Challenge;

namespace Osmer.Module;

/// <summary>Opens the games that the host sends, holds the data of the running one, and speaks to the host for it.</summary>
public sealed class ChallengeGameControler
{
    public static ChallengeGameControler Instance => ViewerContext.Current.Shared<ChallengeGameControler>();

    public event Action? OnRefreshUI;

    /// <summary>The panel on the screen answers it as it does its back button.</summary>
    public event Action? ExitGameAction;

    /// <summary>The running game; none between games.</summary>
    public GameDataJson? info { get; set; }

    public bool IsChallengeGameMode => info is not null;

    public static void ReturnGameParamMsgToRN(string name, JObject? data_obj) => VexaMessageManager.Instance?.SendMessageToRN(name, data_obj, name);

    public static void ReturnGameMsgToRN(string name) => ReturnGameParamMsgToRN(name, null);

    /// <summary>Opens a game in place of the present view, or tells the user why it can't be played.</summary>
    public static void OpenChallengeGame(string gameData)
    {
        osmer_log.osmer_write_log("===OpenChallengeGame===" + gameData);
        var game = Read(gameData);
        if (game?.challengeTollgate is not { } level || !ChallengeGameScene.Knows(level.modelType) || SceneManagement.instance.GetNounDBData(level.viewNo) is not { } view)
            Refuse(ChallengeText.UnknownLevel, game?.challengeTollgate?.viewNo);
        else if (game.questions.Count == 0 || game.questions.Exists(asked => asked is null))
            Refuse(ChallengeText.NoQuestions, level.viewNo);
        else if (!CanBePlayed(game, view))
            Refuse(ChallengeText.UnknownLevel, level.viewNo);
        else
            Begin(level.viewNo, game, view.sceneType);
    }

    /// <summary>The start that only the anatomy product has, held upright.</summary>
    [Offered]
    public static void GetGameData(string gameData)
    {
        if (InitConfigHandler.currApp != business.anatomy || ViewerContext.Current.Neighbours.Ui.IsHorizontal)
            osmer_log.osmer_write_log("解剖大挑战仅支持欧斯默3D解剖的竖屏");
        else if (Read(gameData)?.challengeTollgate is { } level && (level.modelType.Length == 0 || level.viewNo.Length == 0 || level.tollgateSortType.Length == 0))
            osmer_log.osmer_write_log($"关卡类型或视图编号或关卡类型为空==Type=={level.modelType}==No=={level.viewNo}==tollgateType=={level.tollgateSortType}");
        else
            OpenChallengeGame(gameData);
    }

    public void ChallengeExitGame() => ExitGameAction?.Invoke();

    [Offered]
    public void RefreshUI() => OnRefreshUI?.Invoke();

    private static GameDataJson? Read(string gameData)
    {
        try
        {
            return Json.Read<GameDataJson>(gameData);
        }
        catch (JsonException error)
        {
            EngineLog.Write("The data of a game can't be read: " + error.Message);
            return null;
        }
    }

    private static void Begin(string viewNo, GameDataJson game, string sceneType)
    {
        // A lesson has no steps for a game, and its buttons would lie over the questions.
        ViewerContext.Current.Neighbours.Recorder.Close();
        ViewSwitch.Current.Present(sceneType, () => new ChallengeGameScene(viewNo, game));
    }

    /// <summary>Nobody can pick what the view doesn't show. In a training he may go on to the next question, but a stage would be lost.</summary>
    private static bool CanBePlayed(GameDataJson game, veva_noun view)
    {
        var parts = Json.ParseObject(view.submodelList);
        return game.challengeTollgate!.tollgateSortType == challengeTollgate.StageMode ? game.questions.TrueForAll(CanBePicked) : game.questions.Exists(CanBePicked);

        bool CanBePicked(question asked) =>
            parts?[asked.modelNo ?? ""] is { Type: JTokenType.Integer } state
            && (ModelOperatorValue)(int)state is not (ModelOperatorValue.Hide or ModelOperatorValue.CannotClickHide or ModelOperatorValue.CannotClickDisplay or ModelOperatorValue.CannotClickTransparent);
    }

    private static void Refuse(ChallengeText why, string? viewNo)
    {
        ViewSwitch.TellNoSuchView(viewNo);
        ViewerContext.Current.Neighbours.Ui.ShowAlert(why.With());
    }
}
