using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>What stands in the world before any body does: the main camera, the light, the background, and the body's place in front of them.</summary>
public static class BodyStage
{
    /// <summary>Layers that have cameras of their own.</summary>
    private const int OtherCameras = (1 << LayerId.ModelViewOne) | (1 << LayerId.ModelViewTwo) | (1 << LayerId.ModelViewThree) | (1 << LayerId.LittleMap);

    public static void Build(World world)
    {
        var eye = new Entity(world, "Main Camera") { Tag = Camera.MainTag };
        // The camera sees along its own z axis; turned round, the body's left hand is on the right of the screen.
        eye.Transform.Euler = new Vector3(0, 180, 0);
        eye.AddComponent<Camera>().LayerMask = ~OtherCameras;
        new Entity(world, "Directional Light").AddComponent<DirectionalLight>();
        Background.Ensure(world);
        var body = new Entity(world, "New Entita");
        body.Transform.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        _ = new Entity(world, "ModelParent", body);
    }
}
