/*
 * Plays a web page that talks to the viewer over a TCP socket. The constructor starts the link in
 * the viewer and connects the page to it; a test then writes JSON commands with Send and picks the
 * answers out of the stream with Next. What the viewer shows is read from its parts by Red, and
 * the places it reports are compared with those that Middle works out from the body and the
 * camera.
 */
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;
using Osmer.Web;

namespace Osmer.Viewer.Tests.Web;

public sealed class WebPageTests : IDisposable
{
    /// <summary>
    /// The first group's name holds a letter outside ASCII, a brace and an escaped quote, so
    /// commands can't be told apart by counting braces alone. "Tail" is no part of the body. The
    /// command is a number here and a text in RemoveAll; both must be understood.
    /// </summary>
    private const string ShowTwo = """{"command":20004,"partList":[{"partName":"臂 {\"1","modelName":["Arm"]},{"partName":"muscle","modelName":["Biceps"]},{"partName":"none","modelName":["Tail"]}]}""";
    private const string RemoveAll = """{"command":"20003"}""";

    private readonly PartsFixture body = new();
    private readonly SocketTest link;
    private readonly TcpClient page;
    private readonly JsonTextReader heard;

    public WebPageTests()
    {
        // Port 0 lets the system pick a free one, so link.port is of use only once the link
        // listens. This is why the wait for IsConnected comes before the page connects.
        link = new Entity(body.World).AddComponent(new SocketTest { port = 0 });
        link.Entity.AddComponent<MessageToWebInterface>();
        link.StartRoutine(link.AutoSimulationStart(null));
        // It listens for as long as it lives.
        body.Scenes.Viewer.WaitsForAnswers = false;
        body.Scenes.Viewer.Frames(3, 1);
        body.Scenes.WaitFor(() => link.IsConnected);
        // Without NoDelay small writes could be gathered into one packet, and the test that cuts
        // commands into pieces would lose its point.
        page = new TcpClient(SocketTest.ip, link.port) { NoDelay = true };
        heard = new JsonTextReader(new StreamReader(page.GetStream())) { SupportMultipleContent = true };
    }

    /// <summary>
    /// The names are sorted, so the text doesn't depend on the order of the dictionary; it is empty
    /// when nothing is marked.
    /// </summary>
    private string Red => string.Join(' ', body.View.CurrentModelData.Where(part => part.Value.Entity.Get<MeshDrawing>()!.Look.Colour == Osmer.Viewer.Models.Model.Marked).Select(part => part.Key).Order());

    public void Dispose()
    {
        page.Dispose();
        // The link's entity lives in the body's world and so has to go before the body.
        link.Entity.DestroyNow();
        body.Dispose();
    }

    [Fact]
    public void Groups_turn_red_and_their_places_follow_the_body()
    {
        Send(ShowTwo);
        AssertPlaces(Next("10001"), "none");
        Assert.Equal("Arm Head_1 Head_2", Red);

        FrontView.Current!.Body.LocalEuler = new Vector3(20, 70, 0);
        Next("10002");
        // The unknown group is reported once, at (0.0, 0.0), in the first answer; after the turn
        // just the two known groups are expected.
        AssertPlaces(Next("10001"));

        // Clicks mustn't disturb the red of the groups while they stand, yet the click on Leg has
        // to show once they are removed.
        body.View.SendMessageInModelView(FunctionID.ModelClick, body.View.Id, SceneMessageCMD.ModelClick, "Arm");
        body.View.SendMessageInModelView(FunctionID.ModelClick, body.View.Id, SceneMessageCMD.ModelClick, "Leg");
        Assert.Equal("Arm Head_1 Head_2", Red);
        Send(RemoveAll);
        body.Scenes.WaitFor(() => Red == "");
        Assert.Contains("Leg*", body.Looks);
    }

    [Fact]
    public void Commands_work_in_their_order_however_they_are_cut_into_packets()
    {
        var bytes = Encoding.UTF8.GetBytes(ShowTwo + """ {"command":"20002","partName":"muscle"}""");
        // Before this letter there are 42 ASCII characters, so its index counts bytes too. The
        // letter takes three bytes in UTF-8, and the cut at 43 falls after the first of them.
        var inLetter = ShowTwo.IndexOf('臂') + 1;
        foreach (var piece in (Range[])[0..inLetter, inLetter..(inLetter + 20), (inLetter + 20)..])
        {
            page.GetStream().Write(bytes.AsSpan(piece));
            body.Scenes.Viewer.Frames(20);
        }

        Assert.NotNull(Next("10001")["Positions"]![0]!["臂 {\"1"]);
        // Arm alone stays red only if the second command, which shares the last piece with the end
        // of the first, is carried out after it.
        body.Scenes.WaitFor(() => Red == "Arm");
    }

    /// <summary>
    /// One stranger hides a valid command behind an HTTP header, the other opens a text and sends
    /// 1,048,576 letters without closing it.
    /// </summary>
    [Theory]
    [InlineData("POST / HTTP/1.1\r\nHost: here\r\n\r\n" + RemoveAll, 0)]
    [InlineData("{\"command\":\"", 1 << 20)]
    public void A_stranger_is_sent_away_and_changes_nothing(string text, int padding)
    {
        Send(ShowTwo);
        Next("10001");
        using var stranger = new TcpClient(SocketTest.ip, link.port);
        stranger.GetStream().Write(Encoding.UTF8.GetBytes(text + new string('x', padding)));
        // A socket that is ready to read but has nothing available has been closed by the other
        // side.
        body.Scenes.WaitFor(() => stranger.Client.Poll(0, SelectMode.SelectRead) && stranger.Available == 0);

        link.Send();
        body.Scenes.WaitFor(() => link.recvStr.Contains("hello"));
        Assert.Equal("Arm Head_1 Head_2", Red);
    }

    [Fact]
    public void The_viewer_connects_again_when_its_link_breaks()
    {
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        // Connetion is called once, so the second connection that arrives can only be the link's
        // own new attempt after the first was dropped.
        link.Connetion(SocketTest.ip, ((IPEndPoint)other.LocalEndpoint).Port);
        for (var connections = 0; connections < 2; connections++)
        {
            body.Scenes.WaitFor(other.Pending);
            other.AcceptTcpClient().Dispose();
        }
    }

    private void Send(string text) => page.GetStream().Write(Encoding.UTF8.GetBytes(text));

    private JObject Next(string command)
    {
        // Reading blocks, so it is done on another thread while this one waits with WaitFor.
        // Messages with other commands are dropped on the way, so answers must be asked for in the
        // order in which they come. A closed stream ends in an exception, not in an endless wait.
        var next = Task.Run(() =>
        {
            while (heard.Read())
                if (JObject.Load(heard) is var message && (string?)message["command"] == command) return message;
            throw new EndOfStreamException();
        });
        body.Scenes.WaitFor(() => next.IsCompleted);
#pragma warning disable RS0030 // It has come.
        return next.GetAwaiter().GetResult();
#pragma warning restore RS0030
    }

    /// <summary>
    /// The order of the groups in ShowTwo is expected. The unknown names are merely counted, as the
    /// name in the message isn't compared.
    /// </summary>
    private void AssertPlaces(JObject message, params string[] unknown)
    {
        var places = message["Positions"]!.Select(entry => (string)((JProperty)entry.First!).Value!);
        Assert.Equal([Middle("Arm"), Middle("Head_1", "Head_2"), .. unknown.Select(_ => "(0.0, 0.0)")], places);
    }

    private string Middle(params string[] parts)
    {
        // The mean is taken in space and then projected; the mean of projected points could differ
        // in perspective. It uses the pose of this moment, so the body mustn't have moved since
        // the message was sent.
        var middle = parts.Aggregate(Vector3.Zero, (sum, name) => sum + body.View.CurrentModelData[name].Transform.Position) / parts.Length;
        var place = Camera.Main(body.World)!.WorldToScreen(middle);
        return $"({place.X:F1}, {place.Y:F1})";
    }
}
