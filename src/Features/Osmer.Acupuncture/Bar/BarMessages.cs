/*
 * Translates each message by its name into one call on the bar. Messages about a picked thing
 * carry their values in the data, often as a nested JSON row; the others are bare commands and go
 * through Obey. A name that neither knows changes nothing.
 */
using Newtonsoft.Json.Linq;

namespace Osmer.Acupuncture;

/// <summary>Fills the bar from the messages in which the viewer tells the host what was picked.</summary>
public static class BarMessages
{
    extension(KWTMBottomBar bar)
    {
        public void getVexaMsg(VexaMessage message)
        {
            var data = message.data;
            switch (message.name)
            {
                // Without a readable row the guard fails and the message falls to Obey, which has
                // no step for this name, so the bar keeps what it shows. The same holds for nerve
                // and kaya.
                case "acu" when Row(data, "AcuMessage") is { } point:
                    bar.handleAcu(Text(point, "name"), Text(point, "code"), Text(point, "zhen"));
                    break;
                case "selectLineName":
                    bar.selectLineName(Name(data, "AcuMessage"));
                    break;
                case "consoleSelectLineName":
                    bar.handleCancelSelectLine();
                    break;
                case "boneSize" or "jiegou":
                    // The key equals the message name for boneSize only; jiegou keeps its text
                    // under another key.
                    bar.handleBoneSize(Name(data, message.name == "jiegou" ? "jiegoubiaozhi" : "boneSize"));
                    break;
                case "nerve" when Row(data, "nerve") is { } nerve:
                    bar.handleNerve(Text(nerve, "nevel_no"), Text(nerve, "ch_name"));
                    break;
                case "kaya" when Row(data, "kaya") is { } place:
                    bar.handleSingleKaYaDian(Text(place, "kaya_no"), Text(place, "kay_ch_name"));
                    break;
                case "model":
                    // A model has its values directly in the data, not in a nested row.
                    bar.handleModelMsg(Text(data, "ModelName"), Decoded(data, "Chinese"), Text(data, "English"), Decoded(data, "Note"));
                    break;
                default:
                    Obey(bar, message.name);
                    break;
            }
        }
    }

    private static void Obey(KWTMBottomBar bar, string name)
    {
        // Only blank is reported to the host; reset clears the bar in the same way but sends
        // nothing back.
        if (name == "blank") BarHost.Send("reset");
        Action? step = name switch
        {
            "blank" or "reset" or "EmptyJM" => bar.clearAllData,
            "ClickBlank" => () => bar.handleClickBlank(),
            "backSJ" => () => bar.handleBackSJ(),
            "backKY" => () => bar.handleBackKy(),
            "backKWTM" => () => bar.clickBack(),
            "cancleNeiBu" => () => bar.initMenu(bar.menuList),
            _ => null,
        };
        step?.Invoke();
    }

    /// <summary>
    /// Missing data or a missing key gives an empty text, so the handlers never get null from here.
    /// </summary>
    private static string Text(JObject? data, string key) => data?[key]?.ToString() ?? "";

    /// <summary>Senders give a value hex-coded or plain; no name or row looks like a coded text.</summary>
    private static string Decoded(JObject? data, string key)
    {
        var text = Text(data, key);
        // Each unit between underscores must have one to four hex digits: 4E2D_6587 is decoded,
        // while a JSON row stays as it is because of its braces.
        return text.Length > 0 && text.Split('_').All(unit => unit.Length is > 0 and <= 4 && unit.All(char.IsAsciiHexDigit)) ? HexText.Decode(text) : text;
    }

    private static string Name(JObject? data, string key) => StringUtils.ToStr(Decoded(data, key));

    /// <summary>
    /// Decoding comes before parsing, so a row may arrive coded or plain.
    /// </summary>
    private static JObject? Row(JObject? data, string key) => Json.ParseObject(Decoded(data, key));
}
