/*
 * Checks how a turn of the body becomes a gif: how settings give pictures and angles, how the
 * pictures are written, and how a recording starts, ends and reports. Recordings start in two
 * ways, by a message to the scene's function or through the shared controller that serves views
 * without a scene. Both go on while frames run, so a test starts one and then waits for isGif to
 * fall. The outcome is read from the messages to the host, the files in the public folder and the
 * attitude of the body.
 */
using System.Numerics;
using Osmer.Teaching;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Info;
using SkiaSharp;

namespace Osmer.Viewer.Tests.Teaching;

public sealed class SharingTests : IDisposable
{
    private const string QuickTurn = """{"quality":"midQ","speed":"quickS","loopType":"loop","direction":"rotateX"}""";

    private readonly InformationBench bench = new();

    /// <summary>
    /// File names are joined straight onto this path, so it has to end in a separator.
    /// </summary>
    private static string Folder => PublicData.instance!.filePath;

    /// <summary>
    /// Searches the view that is current at each read; a test that leaves the view keeps the result
    /// in a local first.
    /// </summary>
    private GIFShareFunction Function => bench.Body.View.Functions.OfType<GIFShareFunction>().Single();

    private Transform Body => bench.Body.View.ModelOperatorHandle!.newEntita.Transform;

    /// <summary>
    /// The second star also catches names that go on after ".gif". Directories are not listed, even
    /// when their names match.
    /// </summary>
    private static string[] Files => Directory.GetFiles(Folder, "*.gif*");

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// A loop of 30 pictures turns 360 / 30 = 12 degrees a step, so picture 29 stands at 348 and
    /// the repeat at 360 shows no picture twice. Back and forth, picture 29 is still 24 degrees
    /// away from the start. A speed that is no text still gives 30 pictures, and without a
    /// direction the last angle is zero.
    /// </summary>
    [Theory]
    [InlineData("""{"speed":"midS","loopType":"loop","direction":"rotateX"}""", 30, 0, 348)]
    [InlineData("""{"speed":"quickS","loopType":"pingpong","direction":"rotateY"}""", 30, 24, 0)]
    [InlineData("""{"speed":7,"loopType":"loop"}""", 30, 0, 0)]
    public void The_last_picture_stops_one_step_short_of_the_first(string settings, int count, float x, float y)
    {
        var config = GIFConfig.Read(settings)!.Value;
        Assert.Equal((count, Vector3.Zero), (config.PictureCount, config.AnglesAt(0)));
        Assert.True(Vector3.Distance(new Vector3(x, y, 0), config.AnglesAt(count - 1)) < 0.01f);
    }

    [Fact]
    public void Another_reader_finds_in_a_gif_the_pictures_that_went_in()
    {
        // Noise fills the table of codes several times.
        var random = new Random(1);
        Picture[] pictures = [Noise(), Noise(), Noise()];
        using var stream = new MemoryStream();
        // A gif counts delays in hundredths of a second and the codec reports milliseconds, so 10
        // comes back as 100.
        GifWriter.Write(new BinaryWriter(stream), pictures[..1], pictures, 64, 10);

        using var codec = SKCodec.Create(SKData.CreateCopy(stream.ToArray()));
        Assert.Equal([100, 100, 100], codec.FrameInfo.Select(frame => frame.Duration));
        // Rgba8888 gives the bytes in the order of Picture.Pixels, so the arrays can be compared
        // directly.
        using var read = new SKBitmap(new SKImageInfo(200, 150, SKColorType.Rgba8888));
        for (var i = 0; i < pictures.Length; i++)
        {
            Assert.Equal(SKCodecResult.Success, codec.GetPixels(read.Info, read.GetPixels(), new SKCodecOptions(i)));
            Assert.Equal(pictures[i].Pixels, read.Bytes);
        }

        // Each colour channel takes 4, 124 or 244, which makes at most 27 colours. They fit a
        // gif's table of 256, so nothing needs rounding. Alpha is 255 throughout, since a gif has
        // no half transparent pixels.
        Picture Noise() => new(200, 150, [.. Enumerable.Range(0, 200 * 150 * 4).Select(i => (byte)(i % 4 == 3 ? 255 : random.Next(3) * 120 + 4))]);
    }

    [Fact]
    public void One_recording_runs_at_a_time_replaces_the_last_and_leaves_the_body_as_it_stood()
    {
        File.WriteAllText(Folder + "old.gif", "");
        Body.Euler = new Vector3(10, 40, 0);
        var before = Body.LocalToWorld;
        // A tap takes several frames, and the first recording may be over by then.
        Record(QuickTurn);
        Record(QuickTurn);
        // This tap falls into the recording and must select nothing; the same tap after the end
        // selects the leg.
        bench.Tap("Leg");
        WaitUntil(() => !Function.isGif);

        var told = Assert.Single(bench.Body.Host.Messages, message => (string?)message["name"] == "gifOk");
        // The address travels as hex text of a quoted path, and the one file left is the new one,
        // so old.gif has gone.
        Assert.Equal($"\"{Assert.Single(Files)}\"", HexText.Decode((string)told["data"]!["saveUrl"]!));
        // Comparing a transformed point avoids comparing angles, as different Euler angles can
        // describe one attitude.
        Assert.True(Vector3.Distance(Vector3.Transform(Vector3.One, before), Body.ToWorld(Vector3.One)) < 0.001f);
        Assert.Equal("", bench.Body.Selected);
        bench.Tap("Leg");
        Assert.Equal("Leg", bench.Body.Selected);
    }

    [Theory]
    [InlineData("no json")]
    [InlineData("""{"loopType":"once"}""")]
    public void Unusable_settings_change_nothing(string settings)
    {
        File.WriteAllText(Folder + "old.gif", "");
        Record(settings);
        bench.Tap("Leg");
        // The old file stays and the tap selects at once, so refused settings neither clear the
        // folder nor block input.
        Assert.Equal((false, "Leg", 1), (Function.isGif, bench.Body.Selected, Files.Length));
        Assert.Contains("gifFailed", bench.Body.Host.Names);
    }

    [Fact]
    public void A_step_back_asks_before_a_recording_ends_and_the_way_home_leaves_no_file()
    {
        // Held here because the way home may change the view that the property searches.
        var function = Function;
        Record(QuickTurn.Replace("quickS", "slowS"));
        // The file exists while the recording still runs, so ending early has something to remove.
        WaitUntil(() => Files.Length > 0);
        Assert.Equal("", bench.Body.Scenes.Command("back"));
        Assert.True(UnsavedWork.Current.IsAsking && function.isGif);
        bench.Body.Scenes.Command("HomeBack");
        WaitUntil(() => !function.isGif && Files.Length == 0);
        Assert.Equal("gifFailed", Assert.Single(bench.Body.Host.Names, name => name.StartsWith("gif", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_file_that_cannot_be_written_ends_the_recording()
    {
        // A directory takes the very name the recording will choose from the world's clock, so the
        // file cannot be created. No frame may move the clock in between.
        Directory.CreateDirectory($"{Folder}ShareGif{bench.Body.World.Clock.Now.ToFileTimeUtc()}.gif");
        Record(QuickTurn);
        WaitUntil(() => !Function.isGif);
        Assert.Empty(Files);
        Assert.Equal("gifFailed", Assert.Single(bench.Body.Host.Names, name => name.StartsWith("gif", StringComparison.Ordinal)));
        Assert.Equal(Quaternion.Identity, Body.Rotation);
    }

    [Fact]
    public void A_caller_can_choose_name_size_and_length_of_a_recording()
    {
        GIFControllerSetting.instance.GenGif(QuickTurn);
        GIFControllerSetting.instance.initRecord!.SetGifFileName("Turn");
        // The recorder exists once GenGif has returned, and its settings are changed before any
        // frame is awaited. Two seconds at 5 pictures a second make the 10 frames expected below.
        GIFControllerSetting.instance.initRecord.SetRecordSettings(false, 80, 60, duration: 2, fps: 5, loop: 3, quality: 100);
        WaitUntil(() => !GIFControllerSetting.instance.isGif);
        using var codec = SKCodec.Create(Assert.Single(Files));
        Assert.StartsWith("Turn", Path.GetFileName(Files[0]));
        Assert.Equal((80, 60, 10, 3), (codec.Info.Width, codec.Info.Height, codec.FrameCount, codec.RepetitionCount));
    }

    [Fact]
    public void The_recorder_of_views_without_a_scene_makes_a_file_and_puts_the_body_back()
    {
        Body.Euler = new Vector3(0, 40, 0);
        GIFControllerSetting.instance.GenGif(QuickTurn);
        WaitUntil(() => !GIFControllerSetting.instance.isGif);
        Assert.Single(Files);
        Assert.Contains("gifOk", bench.Body.Host.Names);
        Assert.Equal(40, Body.Euler.Y, 0.01);
    }

    [Fact]
    public void Going_back_in_a_view_without_a_scene_ends_its_recording()
    {
        GIFControllerSetting.instance.GenGif(QuickTurn);
        // Waits until the body has really turned, so that going back interrupts a recording under
        // way. The checks after it run no further frame.
        WaitUntil(() => Body.Rotation != Quaternion.Identity);
        SystemManager.DispatchGameBack();
        Assert.False(GIFControllerSetting.instance.isGif);
        Assert.Equal(0, Body.Euler.Y, 0.01);
    }

    private void Record(string settings) => bench.Send(FunctionID.GIFShareFunction, SceneMessageCMD.genGif, settings);

    private void WaitUntil(Func<bool> condition) => bench.Body.Scenes.WaitFor(condition);
}
