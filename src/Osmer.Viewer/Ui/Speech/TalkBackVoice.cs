/*
 * Turns the viewer's messages into phrases and sends them to the host through VexaMessageManager.
 * SetVoiceState registers NoteTouch, which sets ClickButton; OnVoiceSendHandle lets a message pass
 * on that flag and then clears it, so that one touch is normally answered by one phrase at most.
 * Two more flags remember which screens were opened, so that the message for going back can name
 * the one that closes.
 */
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Osmer.Viewer.Ui;

/// <summary>Gives the host's screen reader a short phrase for what a touched button did.</summary>
public sealed class TalkBackVoice : Component, ISpokenFeedback
{
    private const string TouchHandler = "CheckUITouchButtonDown";
    private const int SearchClosedText = 1822;
    private const int LibraryClosedText = 1823;
    private const int AcupointText = 1824;

    /// <summary>The number of the phrase for each message that always has the same.</summary>
    private static readonly Dictionary<string, int> Phrases = new()
    {
        ["enterQZD"] = 1810,
        ["enterGXJG"] = 1811,
        ["ALL_BONE_SIGN"] = 1812,
        ["OpenTools"] = 1813,
        ["CloseTools"] = 1814,
        ["clickHome"] = 1815,
        ["openSearch"] = 1816,
        ["SearchModel"] = 1817,
        ["openBrush"] = 1818,
        ["closeBrush"] = 1819,
        ["hideUI"] = 1820,
        ["showUI"] = 1821,
    };

    private bool isSearchOpen;
    private bool isShituOpen;

    /// <summary>The interface was touched since the last message.</summary>
    private bool ClickButton = true;

    public static TalkBackVoice? Instance => ViewerContext.Current.SceneSingleton<TalkBackVoice>();

    public bool IsVoice { get; private set; }

    public void SetVoiceState(bool isVoice)
    {
        IsVoice = isVoice;
        Entity.SetActive(isVoice);
        // NoteTouch is registered only while the voice is on; after it is switched off, touches no
        // longer set ClickButton.
        var touches = EventController.Instance.UIClickDownEventQueue;
        if (isVoice) touches.addController(TouchHandler, NoteTouch, WINDOWS_MODE.IN_MODEL_WIN);
        else touches.removeController(TouchHandler, (Action<Vector3>)NoteTouch);
    }

    /// <summary>
    /// A message gets through after a touch or with ignoreClickButton, and one that has no phrase
    /// still uses up the touch. The name talkBackVoice is refused first, because SendVoiceInfo
    /// sends under it and a phrase must not be answered by another.
    /// </summary>
    public void OnVoiceSendHandle(string message, JObject? data, string extra, bool ignoreClickButton)
    {
        if (message == nameof(ReactMessage.SceneInnerMessage.talkBackVoice) || !(ignoreClickButton || ClickButton)) return;
        isSearchOpen |= message == "openSearch";
        isShituOpen |= message == "SearchModel";
        if (FindPhrase(message, extra) is { Length: > 0 } phrase)
        {
            osmer_log.osmer_write_log($"send {message}：{phrase} -{Json.Write(data ?? [])} to react");
            SendVoiceInfo(phrase);
        }

        ClickButton = false;
    }

    public static void SendVoiceInfo(string phrase) =>
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.talkBackVoice, Osmer_DirFiles.ToSixteen(phrase));

    protected override void OnCreated() => ViewerContext.Current.Neighbours.SpokenFeedback = this;

    private static string Text(int number) => MultiLanguageSystem.Instance.GetTxtContent(number);

    private void NoteTouch(Vector3 position) => ClickButton = true;

    private string FindPhrase(string message, string extra) => message switch
    {
        "ClickModelLibBack" => CloseScreens(),
        "acuPoint" => $"{Text(AcupointText)} {extra}",
        "acuText" => extra.Replace("【", "").Replace("】", ""),
        _ => Phrases.TryGetValue(message, out var number) ? Text(number) : "",
    };

    /// <summary>
    /// isShituOpen goes before isSearchOpen: after "openSearch" and "SearchModel" the first call
    /// gives text 1823 and clears both flags, and the next gives an empty phrase, which is not
    /// sent.
    /// </summary>
    private string CloseScreens()
    {
        var phrase = isShituOpen ? Text(LibraryClosedText) : isSearchOpen ? Text(SearchClosedText) : "";
        isSearchOpen = isShituOpen = false;
        return phrase;
    }
}
