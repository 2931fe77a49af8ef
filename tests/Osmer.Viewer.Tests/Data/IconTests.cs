using Osmer.Ui;
using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Tests.Data;

public sealed class IconTests : IAsyncLifetime
{
    private readonly ServerContent server = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Fact]
    public void Icons_are_shared_and_the_idle_ones_go_when_there_are_many()
    {
        for (var i = 0; i < 12; i++) server.Put($"{i}.png", new Picture(1, 1).ToPng());
        var icons = Enumerable.Range(0, 12).Select(Load).ToList();
        Assert.Same(icons[0], Load(0));
        Assert.Null(Load(99));

        // The first is shown twice, so one loader that lets go of it doesn't free it.
        foreach (var i in new[] { 0, 1, 2, 3, 4, 5 }) IconManager.inst.Free(Url(i), icons[i]!);
        server.Viewer.Frames(40 * 3, 0.3);
        // Those that went are asked last: they are fetched again, and while that takes long the next idle one may go.
        var kept = Enumerable.Range(0, 12).OrderBy(i => i is > 0 and < 5).Where(i => Load(i) == icons[i]);
        Assert.Equal([0, 5, 6, 7, 8, 9, 10, 11], kept);
        Assert.Equal(13, server.Asked.Count(asked => asked.EndsWith(".png")));
    }

    private string Url(int number) => $"{server.Server.Address}/{number}.png";

    private UiPicture? Load(int number)
    {
        UiPicture? result = null;
        var done = false;
        IconManager.inst.Load(Url(number), picture => (result, done) = (picture, true));
        server.Run(Wait());
        return result;

        IEnumerator<Step?> Wait()
        {
            if (!done) yield return Step.Until(() => done);
        }
    }
}
