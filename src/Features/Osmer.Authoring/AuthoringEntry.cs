namespace Osmer.Authoring;

/// <summary>Registers the tools of those who make the content. Only the desktop host's page "Authors" leads to them.</summary>
public sealed class AuthoringEntry
{
    private ITriedRooms? rooms;

    internal static ITriedRooms Rooms => Shared.rooms ?? throw new InvalidOperationException("The authors' tools aren't plugged in.");

    private static AuthoringEntry Shared => ViewerContext.Current.Shared<AuthoringEntry>();

    public static void PlugIn(Wiring wiring, ITriedRooms rooms)
    {
        Shared.rooms = rooms;
        wiring.Scenes.AddFunction((view, line) => new FBXToolTest(view, line.Id, line.IsOn));
    }
}
