/*
 * Lists the levels read from a packaged file in the user's language, and starts one by sending its
 * game data to the viewer as a command. When a message of the viewer has opened the page, Fill
 * finds the last such command in the host's log to learn which level was played. ShowResult then
 * fills the part of the page that belongs to the outcome.
 */
using System.Globalization;
using Osmer.Challenge;
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>Offers the levels of the challenge, for training or against the clock, and shows what the last game has told.</summary>
internal static class ChallengePage
{
    private const string Command = "OpenChallengeGame";
    private const int SecondsInMinute = 60;

    /// <summary>The page of a row for the questions after the one that lost the level.</summary>
    private const int Unasked = 3;

    /// <summary>
    /// The order counts: ShowResult takes the place in this array plus one as the page of the
    /// Result controller. The same names open this page through HostPages.
    /// </summary>
    public static string[] Results { get; } =
        [ChallengeResult.Trained, ChallengeResult.Won, ChallengeResult.Lost, ChallengeResult.LeftTraining, ChallengeResult.LeftStage];

    public static void Fill(UiComponent page, HostScreens screens)
    {
        var file = Path.Combine(ViewerContext.Current.Files.Packaged, "challenge", ViewerContext.Current.Detail, screens.Preferences.IsEnglish ? "en.json" : "zh.json");
        var levels = Json.Read<List<Level>>(OrdinaryFile.ReadAllText(file)) ?? [];
        foreach (var level in levels) AddLevel(page, screens, level);
        // The result doesn't name its level here, so the level is taken from the newest command
        // that the host itself sent. Without a request or such a command only the list of levels
        // is shown.
        if (screens.Request is not { } result || screens.Host.Log.Since(0).LastOrDefault(message => message is { FromViewer: false, Name: Command }) is not { } sent) return;
        if (Json.ParseObject(sent.Data)?["challengeTollgate"]?.ToObject<challengeTollgate>() is not { } played) return;
        page.Require<UiText>("played").Text = levels.Find(level => level.game.challengeTollgate!.tollgateSort == played.tollgateSort)?.title ?? "";
        // Sends the same data once more, so the level is repeated in the mode it was played in.
        page.Require<UiButton>("again").OnClick.Add(() => Begin(screens, sent.Data));
        ShowResult(page, result, played);
    }

    private static void AddLevel(UiComponent page, HostScreens screens, Level level)
    {
        var (row, tollgate) = (page.Ui!.Packages.Create("host", "ChallengeLevel"), level.game.challengeTollgate!);
        row.Name = $"level{tollgate.tollgateSort}";
        row.Require<UiText>("number").Text = $"{tollgate.tollgateSort}";
        row.Require<UiText>("title").Text = level.title;
        foreach (var mode in new[] { challengeTollgate.TrainingMode, challengeTollgate.StageMode })
        {
            row.Require<UiButton>(mode).OnClick.Add(() =>
            {
                // The tollgate belongs to level.game, so the mode must be set before the game is
                // written. Both buttons share this object, and each sets its own mode at the
                // click.
                tollgate.tollgateSortType = mode;
                Begin(screens, Json.Write(level.game));
            });
        }

        page.Require<UiComponent>("levels").AddChild(row);
    }

    private static void Begin(HostScreens screens, string game) => screens.EndRecording(() => screens.Leave(Command, game));

    private static void ShowResult(UiComponent page, HostMessage result, challengeTollgate played)
    {
        if (Json.ParseObject(result.Data) is not { } data) return;
        switch (result.Name)
        {
            case ChallengeResult.Trained:
                Complete(page, "counts", data["trueNum"], data["falseNum"], data["nullNum"]);
                break;
            case ChallengeResult.Won:
                // 125 seconds fill the gaps with 2 and 5.
                var seconds = (int)data["TotalTime"]!;
                Complete(page, "time", seconds / SecondsInMinute, seconds % SecondsInMinute);
                break;
            case ChallengeResult.Lost:
                ListAnswers(page, Json.Read<List<question>>(HexText.Decode((string)data["questions"]!))!, played.modelType);
                break;
            default:
                // Leaving a game early ends here, so the Result controller isn't moved and only
                // the title and the button for another try are filled.
                return;
        }

        page.RequireController("Result").SelectedIndex = Array.IndexOf(Results, result.Name) + 1;
    }

    private static void ListAnswers(UiComponent page, List<question> questions, string modelType)
    {
        // The first answer that isn't right lost the level. With right, right, wrong and one more
        // question, lostAt is 2: places 0 to 2 show their own state, and place 3 shows Unasked.
        var lostAt = questions.FindIndex(asked => asked.questionState != question.Right);
        foreach (var (place, asked) in questions.Index())
        {
            var row = page.Ui!.Packages.Create("host", "ChallengeAnswer");
            row.RequireController("State").SelectedIndex = place > lostAt ? Unasked : asked.questionState;
            row.Require<UiText>("question").Text = asked.content ?? "";
            if (asked is { questionState: question.Wrong, clickModeName: { } pick }) Complete(row, "pick", ChallengeWords.NameOf(pick, modelType));
            page.Require<UiComponent>("answers").AddChild(row);
        }
    }

    /// <summary>Puts values into the gaps of a text that the file has.</summary>
    private static void Complete(UiComponent holder, string name, params object?[] values)
    {
        // The text is its own pattern and is overwritten, so the gaps are gone after one call for
        // each text.
        var text = holder.Require<UiText>(name);
        text.Text = string.Format(CultureInfo.InvariantCulture, text.Text, values);
    }

    private sealed record Level(string title, GameDataJson game);
}
