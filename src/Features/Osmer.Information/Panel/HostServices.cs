/*
 * Turns requests of the panel into messages for the host, sent through
 * VexaMessageManager.Instance. Speech and videos go as a VexaMessage with a JSON body, and the
 * reply is only logged; the other requests go through Tell as an enum value with an empty string.
 * Without a manager instance a request is dropped silently.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Information;

/// <summary>What the panel leaves to the host: speech, videos, help, settings and comments.</summary>
public static class HostServices
{
    private const string Speech = "fayin";

    public static bool CanReadAloud => ViewerContext.Current.HostAnswers(Speech);

    /// <summary>Has the host read out the names and the text.</summary>
    public static void PlayAudio(string chinese, string english, string text)
    {
        // The order is fixed and an empty part keeps its separators: "a", "" and "b" give "a##b".
        var content = $"{chinese}#{english}#{text}";
        EngineLog.Write("发音---" + content);
        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(
            Speech,
            new JObject { ["content"] = Osmer_DirFiles.ToSixteen(content) },
            reply => EngineLog.Write($"message : {reply}")));
    }

    public static void PlayVideo(string title, string video_url) => VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(
        nameof(ReactMessage.SceneReactMessage.videoUrl),
        new JObject { ["videoUrl"] = video_url, ["title"] = title },
        reply => osmer_log.osmer_write_log($"message : {reply}")));

    public static void ShowHelp() => Tell(ReactMessage.SceneInnerMessage.showHelp);

    public static void ShowSetting() => Tell(ReactMessage.SceneInnerMessage.Setting);

    [Offered]
    public static void ShowComment() => Tell(ReactMessage.SceneInnerMessage.ShowComment);

    /// <summary>Lets a panel's microphone button start and end the search by voice.</summary>
    [Offered]
    public static void AudioSearch(UiComponent ui) =>
        ui.GetChild<UiComponent>("AudioSearch")?.GetChild<UiButton>("AudioSearch")?.GetController("button")?.OnChanged.Add(change =>
        {
            // Page 1 starts the search and page 0 ends it; other pages of the button send nothing.
            var page = ((UiController)change.Data!).SelectedIndex;
            if (page == 1) Tell(ReactMessage.SceneInnerMessage.StartAudioSearch);
            else if (page == 0) Tell(ReactMessage.SceneInnerMessage.EndAudioSearch);
        });

    private static void Tell(ReactMessage.SceneInnerMessage message) => VexaMessageManager.Instance?.SendMessageToRn(message, "");
}
