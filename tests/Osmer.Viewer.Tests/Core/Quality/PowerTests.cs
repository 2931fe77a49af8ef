/*
 * Checks how QualityManager saves power and memory: it leaves out frames when idle, has the loader
 * unload when memory is short, and picks the frame rate. The constructor sets up a device with
 * plenty of memory, a fake loader and a counter on the Draw event, and turns every saving mode off
 * last. Tests then let time pass with bench.Play and read the counter, the log or the loader.
 */
namespace Osmer.Viewer.Tests.Core;

public sealed class PowerTests : IDisposable
{
    private readonly GestureBench bench = new();
    private readonly Loader loader = new();
    private int drawn;

    public PowerTests()
    {
        bench.Viewer.Settings.SetString("PrintLog", "true");
        bench.Viewer.Context.Neighbours.Loader = loader;
        Device.Current.SystemMemorySize = 8192;
        bench.Viewer.World.Draw += () => drawn++;
        QualityManager.SetAppQuality(false, false, false);
    }

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// Of 30 frames 30 are drawn before the pause, 10 after it, and 30 again once a finger is down.
    /// </summary>
    [Fact]
    public void After_ten_idle_seconds_one_frame_of_three_is_drawn_until_somebody_touches()
    {
        Assert.Equal(60, bench.Viewer.World.FrameRate);
        Assert.Equal(30, DrawnOf(30));
        bench.Play("10s");
        Assert.Contains(bench.Viewer.Log, line => line.EndsWith("open power saving!"));
        Assert.Equal(10, DrawnOf(30));
        bench.Play("a10,10");
        Assert.Contains(bench.Viewer.Log, line => line.EndsWith("close power saving!"));
        Assert.Equal(30, DrawnOf(30));
    }

    /// <summary>
    /// A busy loader and IsKeepBusy each prevent idling by themselves, so they are tried one after
    /// the other. Only the last ten seconds pass with neither.
    /// </summary>
    [Fact]
    public void Nothing_idles_while_something_is_going_on()
    {
        loader.IsBusy = true;
        bench.Play("11s");
        Assert.False(QualityManager.IsAppIdel());
        loader.IsBusy = false;
        QualityManager.IsKeepBusy = true;
        bench.Play("10s");
        Assert.False(QualityManager.IsAppIdel());
        QualityManager.IsKeepBusy = false;
        bench.Play("10s");
        Assert.True(QualityManager.IsAppIdel());
    }

    [Theory]
    [InlineData(8192, false, 0)]
    [InlineData(8192, true, 2)]
    [InlineData(1024, false, 2)]
    public void Little_memory_is_freed_every_ten_seconds(int megabytes, bool isAsked, int unloads)
    {
        Device.Current.SystemMemorySize = megabytes;
        QualityManager.SetAppQuality(isAsked, false, false);
        // The repeated call must not start a second round of unloading. In 21 seconds there are
        // two, after 10 and 20; a doubled timer would make more.
        QualityManager.SetAppQuality(isAsked, false, false);
        bench.Play("21s");
        Assert.Equal(unloads, loader.Unloads);
    }

    /// <summary>
    /// Protection takes 30 frames off either state: 90 becomes 60, and 60 becomes 30.
    /// </summary>
    [Theory]
    [InlineData(false, PowerRunState.Performace, 90)]
    [InlineData(false, PowerRunState.Normal, 60)]
    [InlineData(true, PowerRunState.Performace, 60)]
    [InlineData(true, PowerRunState.Normal, 30)]
    public void The_frame_rate_follows_protection_and_work(bool isProtected, PowerRunState state, int expected)
    {
        QualityManager.SetAppQuality(false, isProtected, false);
        QualityManager.EnterRunState(state);
        Assert.Equal(expected, bench.Viewer.World.FrameRate);
    }

    /// <summary>How many of so many frames are drawn while something changes in each of them.</summary>
    private int DrawnOf(int frames)
    {
        // Frames that ran during earlier scripts have been counted too, so the count starts over.
        drawn = 0;
        for (var i = 0; i < frames; i++)
        {
            // Set again for each frame, so that a frame left out is due to power saving and not to
            // an unchanged picture.
            bench.Viewer.World.PictureChanged = true;
            bench.Viewer.Frames();
        }
        return drawn;
    }

    private sealed class Loader : IModelLoader
    {
        public bool IsBusy { get; set; }

        public int Unloads { get; private set; }

        public bool isBusy() => IsBusy;

        public void checkLoadedBlueformandUnload() => Unloads++;
    }
}
