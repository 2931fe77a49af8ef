/*
 * Tests the messages that pass between the viewer and its host. Text from the host enters through
 * onRNMessage and reaches the handlers in HostCommands.Current, while whatever the viewer sends
 * ends up in the test host's Messages and Names. The constructor builds the viewer on that host
 * first and then adds the message manager to its root. Tests that need bookmarks or a meridian bar
 * put a recording fake into the viewer's Neighbours before they send anything, and then compare
 * the order of calls.
 */
using Newtonsoft.Json.Linq;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Tests.Core;

public sealed class HostBridgeTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly TestViewer viewer;
    private readonly VexaMessageManager bridge;

    public HostBridgeTests()
    {
        viewer = new TestViewer(host);
        bridge = viewer.Root.AddComponent<VexaMessageManager>();
    }

    public void Dispose() => viewer.Dispose();

    /// <summary>
    /// Numbers count up from 1, and seq is start only if a callback waits for a reply. The callback
    /// first gets the message's own number, here 2, during the sending.
    /// </summary>
    [Fact]
    public void Every_message_takes_a_number_and_its_callback_runs_at_once_and_with_the_reply()
    {
        var heard = new List<string?>();
        bridge.SendMessageToRN(new VexaMessage("first"));
        bridge.SendMessageToRN(new VexaMessage("second", new JObject { ["a"] = 1 }, value => heard.Add(value?.ToString())));
        Assert.Equal("""{"id":1,"seq":"","name":"first","data":null}""", host.Messages[0].ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal("""{"id":2,"seq":"start","name":"second","data":{"a":1}}""", host.Messages[1].ToString(Newtonsoft.Json.Formatting.None));

        // The reply is matched by number and by the exact text end. It also uses up the callback,
        // so the same reply again is not heard.
        bridge.onRNMessage(TestHost.Frame("second", "END is no reply", "END", 2));
        bridge.onRNMessage(TestHost.Frame("second", "yes", "end", 2));
        bridge.onRNMessage(TestHost.Frame("second", "again", "end", 2));
        Assert.Equal(["2", "yes"], heard);
    }

    [Fact]
    public void A_later_handler_counts_also_against_the_core()
    {
        var heard = new List<string>();
        // The handler is registered after one manager exists and before another is added; neither
        // may keep the command from it.
        HostCommands.Current.Register(SceneReactMessage.iso, heard.Add);
        viewer.Root.AddComponent<VexaMessageManager>();
        bridge.onRNMessage(TestHost.Frame("iso", "part"));
        Assert.Equal(["part"], heard);
    }

    [Fact]
    public void Commands_run_at_once_and_broken_ones_change_nothing()
    {
        var names = new List<string>();
        HostCommands.Current.Register(SceneReactMessage.changeSubmodel, names.Add);
        HostCommands.Current.Register(SceneReactMessage.hideSel, _ => throw new InvalidOperationException("broken"));
        // Each text fails for its own reason: no prefix, cut or wrong JSON, missing data, data
        // that is an object, or an id that is no number. Names are compared with their case, and
        // the number 6 is not taken for a command. A handler that throws must not let its
        // exception out of onRNMessage.
        string[] bad =
        [
            "changeSubmodel", Envelope.Prefix, Envelope.Prefix + "{\"id\":1,", Envelope.Prefix + "[]",
            Envelope.Prefix + "{\"id\":1,\"seq\":\"\",\"name\":\"changeSubmodel\"}",
            Envelope.Prefix + "{\"id\":1,\"seq\":\"\",\"name\":\"changeSubmodel\",\"data\":{}}",
            Envelope.Prefix + "{\"id\":\"x\",\"seq\":\"\",\"name\":\"changeSubmodel\",\"data\":\"\"}",
            TestHost.Frame("changesubmodel", "a"), TestHost.Frame("6", "a"), TestHost.Frame("unknown", "a"),
            TestHost.Frame("hideSel", ""), TestHost.Frame("iso", ""),
        ];
        foreach (var text in bad) bridge.onRNMessage(text);
        Assert.Empty(names);
        Assert.Empty(host.Messages);

        // Data must arrive uncut even with this marker inside.
        bridge.onRNMessage(TestHost.Frame("changeSubmodel", "a @VexaMessage@ b"));
        // A number written as text, a null seq and plain data that isn't text are all accepted; 5
        // arrives as "5".
        bridge.onRNMessage(Envelope.Prefix + "{\"id\":\"1\",\"seq\":null,\"name\":\"changeSubmodel\",\"data\":5}");
        // The callback runs after the handler, so done comes last.
        bridge.ReactToPcMessage(SceneReactMessage.changeSubmodel, "from inside", () => names.Add("done"));
        Assert.Equal(["a @VexaMessage@ b", "5", "from inside", "done"], names);
    }

    [Fact]
    public void The_host_learns_whether_the_viewer_is_ready()
    {
        bridge.onRNMessage(TestHost.Frame("IsLoadReady", ""));
        bridge.onRNMessage(TestHost.Frame("IsSearch", ""));
        Assert.Equal(["loadReadyFlag", "IsSearch"], host.Names);
        // The value travels as the text false, not as a JSON boolean.
        Assert.All(host.Messages, message => Assert.Equal("false", (string?)message["data"]!["value"]));
    }

    [Fact]
    public void A_users_token_is_stored_but_stands_in_no_log_line()
    {
        const string token = "5ecre7";
        // Logging has to be on, or the search for the token below would pass on an empty log.
        viewer.Settings.SetString("PrintLog", "true");
        bridge.onRNMessage(TestHost.Frame("GetToken", token));
        bridge.onRNMessage(TestHost.Frame("SendUserData", $"{{\"token\":\"{token}\"}}"));
        bridge.onRNMessage(Envelope.Prefix + $"{{\"id\":1,\"name\":\"GetToken\",\"data\":\"{token}\"}}");
        // Broken and misspelt messages are the likeliest to be logged whole, so the token is put
        // into each of them.
        foreach (var broken in new[] { token, Envelope.Prefix + $"{{\"data\":{token}", Envelope.Prefix + $"{{\"{token}\":", TestHost.Frame("getToken", token) })
            bridge.onRNMessage(broken);
        Assert.Equal(token, viewer.Settings.GetString("token"));
        Assert.NotEmpty(viewer.Log);
        Assert.DoesNotContain(viewer.Log, line => line.Contains(token));
    }

    [Fact]
    public void A_new_user_is_remembered_and_gets_the_bookmarks_of_the_server_a_known_one_those_of_the_device()
    {
        var bookmarks = new Bookmarks();
        viewer.Context.Neighbours.Bookmarks = bookmarks;
        // The first a asks the server, the second the device, and {} forgets the bookmarks. The
        // last two texts are unusable and must leave user b as he is, so six messages make only
        // four calls.
        foreach (var data in (string[])["{\"token\":\"a\"}", "{\"token\":\"a\"}", "{}", "{\"token\":\"b\"}", "{\"token\":{}}", "{\"token"])
            bridge.onRNMessage(TestHost.Frame("SendUserData", data));
        Assert.Equal(["server a", "device", "none", "server b"], bookmarks.Asked);
        Assert.Equal(("b", "b"), (PublicData.instance!.UserToken, viewer.Settings.GetString("token")));

        // Whoever isn't logged in has bookmarks too.
        viewer.Context.Servers = ServerAddresses.None with { DefaultUserToken = "all" };
        bridge.onRNMessage(TestHost.Frame("SendUserData", "{\"token\":null}"));
        bridge.onRNMessage(TestHost.Frame("SendUserData", "{\"token\":\"\"}"));
        // The default token is used for requests but not stored, so the setting stays empty.
        Assert.Equal(("all", ""), (PublicData.instance.UserToken, viewer.Settings.GetString("token")));
        // The null token replaces b by all, which forgets and then asks the server. The empty one
        // leads to the same user again, so the device is enough.
        Assert.Equal(["none", "server all", "device"], bookmarks.Asked[^3..]);

        // Some hosts name the next user twice, first for the requests.
        bridge.onRNMessage(TestHost.Frame("SendUserData", "{\"token\":\"a\"}"));
        // GetToken already changes the user and forgets the bookmarks, but doesn't fetch any. The
        // following SendUserData must therefore still ask the server, although the token is no
        // longer new.
        bridge.onRNMessage(TestHost.Frame("GetToken", "b"));
        bridge.onRNMessage(TestHost.Frame("SendUserData", "{\"token\":\"b\"}"));
        Assert.Equal(["server a", "none", "server b"], bookmarks.Asked[^3..]);
    }

    [Fact]
    public void A_command_from_another_thread_runs_with_the_next_frame()
    {
        var other = new Thread(() =>
        {
            // A null from the host must neither throw on this thread, which would end the test
            // process, nor hold up the next message.
            bridge.onRNMessage(null);
            bridge.onRNMessage(TestHost.Frame("IsSearch", ""));
        });
        other.Start();
        // After the join the message has surely been handed over, so an empty list proves that it
        // waits for the frame.
        other.Join();
        Assert.Empty(host.Names);
        viewer.Frames();
        Assert.Equal(["IsSearch"], host.Names);
    }

    [Fact]
    public void Title_hooks_run_once_in_order_and_one_that_throws_stops_no_other()
    {
        var hooks = new List<object?>();
        bridge.titleCallback = () =>
        {
            // Records that the flag is already set when the hook runs.
            hooks.Add(CopyAssets.IsLoadModelDone);
            throw new InvalidOperationException("broken");
        };
        bridge.bookConvertTitleCallBack = hooks.Add;
        bridge.convert3dMark = "mark";
        bridge.ColseLoadingByRN();
        // The second call must find no hook left to run.
        bridge.ColseLoadingByRN();
        Assert.Equal([true, "mark"], hooks);
    }

    [Fact]
    public void Only_a_listening_meridian_bar_hears_what_the_host_is_told()
    {
        var bar = new Bar();
        viewer.Context.Neighbours.MeridianBar = bar;
        bridge.OnLoadAllComplete = () => bar.Heard.Add("all");
        // Just one of the two spellings counts as listening, since the expected list holds each
        // entry once for two rounds.
        foreach (var state in (string[])["True", "true"])
        {
            bar.KWTMKAYABottomState = state;
            // The names take different ways: openSearch goes to the picker, hideUI and showUI
            // become a bool, LoadAllComplete runs the callback, and other doesn't reach the bar at
            // all.
            foreach (var name in (string[])["model", "openSearch", "hideUI", "showUI", "LoadAllComplete", "other"])
                bridge.SendMessageToRn(name);
        }
        Assert.Equal(["model", "picker openSearch", "False", "True", "all"], bar.Heard);
    }

    /// <summary>
    /// Writes down which source was asked, in order, so that tests can compare whole sequences.
    /// </summary>
    private sealed class Bookmarks : IBookmarks
    {
        public List<string> Asked { get; } = [];

        public void Forget() => Asked.Add("none");

        public void InitBookmarks() => Asked.Add("device");

        public void GetBookmarkFromWeb(string token) => Asked.Add("server " + token);
    }

    private sealed class Bar : IMeridianBar
    {
        public List<string> Heard { get; } = [];

        public string KWTMKAYABottomState { get; set; } = "";

        public void getVexaMsg(VexaMessage message) => Heard.Add(message.name);

        public void GetPickerMsg(VexaMessage message) => Heard.Add("picker " + message.name);

        public void hideShowUI(bool active) => Heard.Add(active.ToString());
    }
}
