/*
 * Starts the viewer with and without a server and checks when it reports that it is ready. Rows,
 * changes and server addresses are set up before SceneFixture is made, because the start already
 * reads them. The fixture then runs until the first scene has its view and its sets are loaded.
 */
using Newtonsoft.Json.Linq;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Scene;

public sealed class BaseSceneTests : IAsyncLifetime
{
    private readonly ServerContent server = new();

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DisposeAsync() => server.DisposeAsync().AsTask();

    [Theory]
    [InlineData(true, "")]
    [InlineData(true, "GG")]
    [InlineData(false, "")]
    public void The_viewer_is_ready_once_the_content_is_up_to_date_and_the_first_sets_are_there(bool hasServer, string sets)
    {
        SampleContent.Run(server.Content.ChinesePath, $"insert into veva_noun (id, nounNo, secondLoad, is_delete) values (99, 'AAAAAA', '{sets}', 'n')");
        server.Change(new JObject
        {
            ["type"] = "update",
            ["table"] = "veva_submodel",
            ["updateTime"] = "T1",
            ["data"] = new JObject { ["sm_name"] = "GuGu_L", ["sm_ch_name"] = "new name" },
        });
        if (!hasServer) server.Viewer.Context.Servers = ServerAddresses.None;
        Api.Init();
        var fixture = new SceneFixture(viewer: server.Viewer);
        var scene = fixture.Scenes.getCurrentScene()!;

        fixture.WaitFor(() => scene.modelViewList.Count > 0);
        if (sets.Length > 0)
        {
            // With a set still to come the viewer must not report itself ready; Finish lets the
            // loading end.
            Assert.Equal(0, fixture.Loader.ReadyCount);
            fixture.Loader.Finish();
        }

        fixture.Settle();
        Assert.Equal(1, fixture.Loader.ReadyCount);
        // Without a server the name from the local database stays.
        Assert.Equal(hasServer ? "new name" : "股骨", SubmodelDefined.GetInstance().GetDefByName("GuGu_L")!.sm_ch_name);
    }
}
