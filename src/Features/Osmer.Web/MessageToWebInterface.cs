/*
 * Keeps the groups of parts that the page has named, and tells the page where their labels lie on
 * the screen. OnReceive turns commands into changes of that list, Mark then finds the parts again
 * and passes them on to be red, and TellPlaces sends the positions. OnLateUpdate compares each
 * frame with the last seen state, hides the labels when something moves and sends them anew at
 * rest; the offered start and end events do the same for gestures.
 */
using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Web;

/// <summary>Does what the web page asks, and keeps it told where on the screen its labels belong.</summary>
public sealed class MessageToWebInterface : Component
{
    /// <summary>After so many seconds without a movement the picture rests.</summary>
    private const double RestSeconds = 0.15;

    /// <summary>
    /// A group enters only if it had parts at that moment. The first one also serves Look as its
    /// measuring point.
    /// </summary>
    private readonly List<MarkedGroup> currentCenter = [];
    private readonly RedParts red = new();
    private (Matrix4x4 Pose, Vector2 Place, int Width, int Height) seen;
    /// <summary>
    /// Null while the places last told still hold; otherwise the time of the latest movement.
    /// TellPlaces sets it back.
    /// </summary>
    private double? movedAt;
    private bool IsStart, IsMove, isScrollStart;

    public static MessageToWebInterface? Instance => SocketTest.instance?.Entity.Get<MessageToWebInterface>();

    public void OnReceive(string text)
    {
        osmer_log.error_log("receive msg :" + text);
        if (Json.ParseObject(text) is not { } message) return;
        var level = Text(message, "photoShow");
        switch (Text(message, "command"))
        {
            case WebCommand.SHOW_PART when message["partList"] is JArray groups:
                Show(groups.OfType<JObject>());
                break;
            case WebCommand.R_SIMPLE_INFO:
                Remove(Text(message, "partName"));
                break;
            case WebCommand.R_ALL_INFO:
                currentCenter.Clear();
                Mark();
                break;
            // NumberStyles.None takes digits only, so an empty text, a sign or a space makes the
            // command do nothing.
            case WebCommand.SET_SYSTEM_LAYER when int.TryParse(level, NumberStyles.None, CultureInfo.InvariantCulture, out var layer):
                SystemLayers.Set(Text(message, "photoname"), layer);
                break;
            case WebCommand.SET_SYSTEM_LAYERS:
                // The position in the text picks the system, counted from 1, and the digit its
                // layer: "1-2" sets system 1 to layer 1 and system 3 to layer 2, and leaves system
                // 2 alone.
                foreach (var (place, digit) in level.Index())
                    if (char.IsAsciiDigit(digit)) SystemLayers.Set(place + 1, digit - '0');
                break;
        }
    }

    public void SendMessageToWeb(JObject message) => SendMessageToWeb(message.ToString(Formatting.Indented));

    public void SendMessageToWeb(string text) => Entity.Get<SocketTest>()!.Send(text);

    public void HideInfo()
    {
        if (currentCenter.Count > 0) Tell("", new JObject { ["command"] = WebCommand.HIDE_INFOS, ["note"] = nameof(WebCommand.HIDE_INFOS) });
    }

    public void RefrashInfos()
    {
        // Mark comes first because another view needs its parts and anchors found anew before
        // places can be worked out.
        if (currentCenter.Count == 0) return;
        Mark();
        TellPlaces("models position :", currentCenter);
    }

    [Offered]
    public void SetEnabel(bool isOn) => Enabled = isOn;

    [Offered]
    public void MouseDragStartEvent() => Begin(ref IsStart);

    [Offered]
    public void MouseMoveStartEvent() => Begin(ref IsMove);

    [Offered]
    public void MouseRollWheelStartEvent() => Begin(ref isScrollStart);

    [Offered]
    public void MouseDragEndEvent() => End(out IsStart);

    [Offered]
    public void MouseMoveEndEvent() => End(out IsMove);

    [Offered]
    public void MouseRollWheelEndEvent() => End(out isScrollStart);

    protected override void OnFirstFrame()
    {
        if (ModelControll.instance is { } registry) registry.is_multi_Mode = true;
    }

    /// <summary>The labels follow the picture, whatever moved it: a hand, a flight, a reset, another view or window.</summary>
    protected override void OnLateUpdate()
    {
        if (currentCenter.Count == 0) return;
        var (before, now) = (seen, World.Clock.RealTime);
        // Only the first changed frame hides the labels; later ones just push movedAt on. After a
        // last change at 10.00 the places go out from 10.15 on, once input and loading are done.
        // With movedAt null the comparison below is false, so a resting picture sends nothing.
        if ((seen = Look()) != before)
        {
            if (movedAt is null) HideInfo();
            movedAt = now;
        }
        else if (now - movedAt >= RestSeconds && !World.Input.IsBusy && !World.IsLoading)
        {
            RefrashInfos();
        }
    }

    private static string Text(JObject message, string key) => message[key] is JValue value ? Json.TextOf(value) : "";

    private (Matrix4x4, Vector2, int, int) Look()
    {
        // The pose shows a turned body, the first group's place a moved camera, and the sizes a
        // changed window.
        var view = FrontView.Current;
        return (view?.Models.LocalToWorld ?? default, currentCenter.FirstOrDefault()?.PlaceIn(view, Camera.Main(World)) ?? default, World.Screen.Width, World.Screen.Height);
    }

    private void Show(IEnumerable<JObject> entries)
    {
        List<MarkedGroup> asked = [.. entries.Select(Take)];
        Mark();
        // Groups that were there before have moved with the body.
        var others = Look().Item1 == seen.Pose ? [] : currentCenter.Except(asked);
        // TellPlaces overwrites seen, so the pose has to be compared before this call. A group
        // without parts is told too, at (0.0, 0.0).
        TellPlaces("center position", [.. asked, .. others]);
    }

    private MarkedGroup Take(JObject entry)
    {
        osmer_log.osmer_write_log($"partlist index:{entry}");
        var name = Text(entry, "partName");
        // A known name keeps its first parts, whatever modelName says now; the page must remove
        // the group before it can name others.
        if (currentCenter.Find(group => group.Name == name) is { } known)
        {
            osmer_log.osmer_write_log($"already have same info {name} in center array ");
            return known;
        }

        var group = new MarkedGroup(name, [.. (entry["modelName"] as JArray ?? []).OfType<JValue>().Select(Json.TextOf)]);
        if (FrontView.Current is not { } view) return group;
        // The parts must be found first: BringIntoSight counts them, and HasParts decides whether
        // the group is kept.
        group.FindIn(view);
        group.BringIntoSight(view);
        if (group.HasParts) currentCenter.Add(group);
        return group;
    }

    private void Remove(string name)
    {
        if (currentCenter.RemoveAll(group => group.Name == name) == 0) osmer_log.error_log("remove simple info error: not found remove modelName:" + name);
        Mark();
        // Another group may be first now. Without this new look its different place would pass for
        // a movement and hide the remaining labels.
        seen = Look();
    }

    private void Mark()
    {
        if (FrontView.Current is { } view) currentCenter.ForEach(group => group.FindIn(view));
        red.Set(currentCenter.SelectMany(group => group.Parts));
    }

    private void TellPlaces(string log, List<MarkedGroup> groups)
    {
        (seen, movedAt) = (Look(), null);
        var (view, camera) = (FrontView.Current, Camera.Main(World));
        var places = groups.Select(group => new JObject { [group.Name] = Written(group.PlaceIn(view, camera)) });
        Tell(log, new JObject { ["command"] = WebCommand.SHOW_INFOS, ["note"] = nameof(WebCommand.SHOW_INFOS), ["Positions"] = new JArray(places) });

        // The invariant culture keeps the decimal point, as a comma already parts the two numbers:
        // 12.34 and 5 become "(12.3, 5.0)".
        static string Written(Vector2 place) => string.Create(CultureInfo.InvariantCulture, $"({place.X:F1}, {place.Y:F1})");
    }

    private void Tell(string log, JObject message)
    {
        osmer_log.osmer_write_log($"{log}{message}");
        SendMessageToWeb(message);
    }

    private void Begin(ref bool isUnderWay)
    {
        // A repeated start of the same gesture doesn't hide the labels again until its end has
        // cleared the flag.
        if (!isUnderWay) HideInfo();
        isUnderWay = true;
    }

    private void End(out bool isUnderWay)
    {
        isUnderWay = false;
        RefrashInfos();
    }
}
