/*
 * Tests the host's side of the messages without a window: scripts that send and expect, the log,
 * the stored preferences and coded texts. The constructor builds the surroundings in order: the
 * host, the context that gets it, and the manager that the test's own handler sends its answers
 * through. The world's time is moved by hand, so waiting in a script takes no real time.
 */
using Osmer.Core;
using Osmer.Core.Util;
using Osmer.Desktop.Host;
using Osmer.Desktop.Scripts;
using Osmer.Engine;

namespace Osmer.Desktop.Tests;

[Collection("In this process")]
public sealed class HostScriptTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("osmer-test-").FullName;
    private readonly World world = new();
    private readonly HostApp host;

    public HostScriptTests()
    {
        host = new HostApp(isPad: true, world);
        _ = new ViewerContext(world, new EngineFiles(folder, folder), new MemorySettingsStore(), host);
        new Entity(world).AddComponent<VexaMessageManager>();
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The second value is the part of the failure that names the script's line; without one the
    /// script has to pass. 80A1_20_9AA8 is "股 骨" in hexadecimal, so an expected text may be written
    /// either way.
    /// </summary>
    [Theory]
    [InlineData("send IsLoadReady\nexpect loadReadyFlag")]
    [InlineData("send IsLoadReady\nexpect loadReadyFlag 2 \"value\":\"false\"")]
    [InlineData("send changeSubmodel 股 骨\nexpect fayin 5 股 骨\nexpect fayin 80A1_20_9AA8")]
    [InlineData("send IsLoadReady\nexpect loadReadyFlag true", ":2:")]
    [InlineData("send IsLoadReady\nsend IsSearch\nexpect loadReadyFlag 1", ":3:")]
    [InlineData("send IsLoadReady\nexpect loadReadyFlag\nexpect loadReadyFlag 1", ":3:")]
    [InlineData("send changeSubmodel\nexpect fayin 1 z", ":2:")]
    public void A_script_fails_with_its_line_when_a_message_does_not_come(string lines, string? failure = null)
    {
        // Answers only after half a second, so that the runner has to wait over several frames.
        HostCommands.Current.Register(ReactMessage.SceneReactMessage.changeSubmodel, text => Tick.AddTimeoutInvoke(
            () => VexaMessageManager.Instance!.SendMessageToRn(ReactMessage.SceneInnerMessage.fayin, Osmer_DirFiles.ToSixteen(text)), 0.5f));
        Tick.Initialize(new Entity(world));
        var file = Path.Combine(folder, "script.txt");
        File.WriteAllText(file, lines);
        var runner = new ScriptRunner(world);
        new MessageCommands(world, host).AddTo(runner);

        runner.Read(file);
        runner.Play();
        // 1500 frames of 1/60 second are 25 seconds of the world's time; the bound ends the test
        // when a script never does.
        for (var frame = 0; frame < 1500 && runner.IsRunning; frame++)
        {
            world.Clock.Advance(1.0 / 60);
            world.Frame();
        }

        Assert.False(runner.IsRunning);
        if (failure is null) Assert.Null(runner.Failure);
        else Assert.Contains(failure, runner.Failure);
    }

    [Fact]
    public void The_message_log_shows_what_passed_but_no_token()
    {
        host.Greet();
        host.Command("GetToken", "5ecre7");
        Assert.Equal(["-> IsLandSpace {\"value\":\"true\"}", "-> StatusBarHeight 0", "-> GetToken (secret)"],
            host.Log.Since(0).Select(message => message.ToString()));
    }

    [Theory]
    [InlineData("zh_TW", "", "cn", "SetBgBlack")]
    [InlineData("de_DE", "", "en", "SetBgBlack")]
    [InlineData("en_GB", "SetLanguage cn", "cn", "SetBgBlack")]
    [InlineData("en_GB", "SetBgWhite ", "en", "SetBgWhite")]
    public void A_start_has_the_systems_language_until_one_is_chosen_and_the_last_background(string locale, string chosen, string language, string background)
    {
        var file = Path.Combine(folder, "host.json");
        // This start has a language that nobody chose. As the next one with de_DE tells en, only a
        // chosen language may be kept.
        var before = new HostPreferences(new FileSettingsStore(file), "zh");
        before.Follow(host);
        before.Tell(host);
        // "SetBgWhite " needs its space at the end, which gives the two parts that this pattern
        // asks for.
        if (chosen.Split(' ') is [var name, var data]) host.Command(name, data);

        var next = new HostApp(isPad: true, world);
        new HostPreferences(new FileSettingsStore(file), locale).Tell(next);
        Assert.Equal([$"-> SetLanguage {language}", $"-> {background} "], next.Log.Since(0).Select(message => message.ToString()));
    }

    /// <summary>
    /// 2026 and FACE consist of four hexadecimal digits, as 4E2D does, and still have to stay as
    /// they are.
    /// </summary>
    [Theory]
    [InlineData("4E2D", "中")]
    [InlineData("41_20_42", "A B")]
    [InlineData("2026", "2026")]
    [InlineData("DEAD BEEF", "DEAD BEEF")]
    [InlineData("model_1", "model_1")]
    [InlineData("FACE", "FACE")]
    public void Coded_texts_are_told_from_plain_ones(string text, string shown) =>
        Assert.Equal(shown, (string?)CodedTexts.Decode(text));
}
