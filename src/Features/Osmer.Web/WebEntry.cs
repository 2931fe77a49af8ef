namespace Osmer.Web;

/// <summary>Opens the link to a web page on this machine, if the viewer was started for one.</summary>
public static class WebEntry
{
    public static void PlugIn(Wiring wiring)
    {
        if (ViewerContext.Current.WebPort is not { } port) return;
        var root = new Entity(ViewerContext.Current.World, "WebInterface");
        var link = root.AddComponent(new SocketTest { port = port });
        link.StartRoutine(StartWhenReady(link, wiring.Neighbours));
    }

    private static IEnumerator<Step?> StartWhenReady(SocketTest link, Neighbours neighbours)
    {
        yield return Step.Until(() => neighbours.Loader.getLoadReady());
        link.Entity.AddComponent<MessageToWebInterface>();
        yield return link.StartRoutine(link.AutoSimulationStart(null));
    }
}
