/*
 * Checks that a click on home calls the given action and sends BackHome to the host at once, while
 * the body is still shown. The body goes later, unless another view was opened in between, which
 * then stays.
 */
using Osmer.Special;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Scene;

namespace Osmer.Viewer.Tests.Special;

public sealed class WayHomeTests : IDisposable
{
    private readonly OlderViewBench bench = new();

    public void Dispose() => bench.Dispose();

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "Nerve")]
    public void The_body_goes_a_moment_after_the_host_was_told_unless_another_view_was_asked_for(bool opensAnother, string shown)
    {
        bench.Open("TRAP");
        var hasLeft = false;
        bench.Host.Messages.Clear();
        CommonLeftControler.Instance.OnHomeClicked(() => hasLeft = true, isShowTip: false);
        Assert.Equal((true, "BackHome", "Arm Nerve"), (hasLeft, string.Join(' ', bench.Host.Names), bench.Shown));

        if (opensAnother) ViewSwitch.Current.changeSubmodel("NERVE");
        bench.WaitFor(() => !ViewSwitch.Current.IsOpening);
        // One second of RealTime gives a late removal its chance to hit the newly opened view too.
        var until = ViewerContext.Current.World.Clock.RealTime + 1;
        bench.WaitFor(() => ViewerContext.Current.World.Clock.RealTime > until);
        bench.Settle();
        Assert.Equal(shown, bench.Shown);
    }
}
