using Osmer.Module;

namespace Osmer.Orientation;

/// <summary>The small figure that tells which side of the body one sees, and where the selection lies.</summary>
public static class OrientationEntry
{
    public static void PlugIn(Wiring wiring)
    {
        wiring.Neighbours.LittleMap = new Entity(ViewerContext.Current.World, nameof(CameraSynchronization)).AddComponent<CameraSynchronization>();
        wiring.Scenes.AddView((scene, line) => new XiaoRenModelView(scene, line.Noun ?? Figure.Name, line.Id, line.Position, 0, 0, 0, 0));
        wiring.Scenes.AddFunction((view, line) => new XiaoRenFunction(view, line.Id, line.IsOn));
        wiring.Panels.Add<XiaoRenPanel>();
    }
}
