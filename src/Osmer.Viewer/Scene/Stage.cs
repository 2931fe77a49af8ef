using System.Numerics;

namespace Osmer.Viewer.Scene;

/// <summary>What stands around every view: the main camera, which never moves, and the light over the viewer's shoulder.</summary>
public static class Stage
{
    /// <summary>Layers that have cameras of their own.</summary>
    private const int OtherCameras = 1 << LayerId.ModelViewOne | 1 << LayerId.ModelViewTwo | 1 << LayerId.ModelViewThree | 1 << LayerId.LittleMap;

    public static void SetUp(World world)
    {
        var camera = new Entity(world, "Main Camera") { Tag = Camera.MainTag }.AddComponent<Camera>();
        camera.Transform.Euler = new Vector3(0, 180, 0);
        camera.LayerMask = ~OtherCameras;
        var light = new Entity(world, "Directional Light").AddComponent<DirectionalLight>();
        light.Transform.Euler = new Vector3(35, 155, 0);
        new Entity(world, nameof(SceneEvenrimentSetting)).AddComponent<SceneEvenrimentSetting>();
    }
}
