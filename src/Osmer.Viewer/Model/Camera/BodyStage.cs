using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>What stands in the world before any body does: the main camera, the light, the background, and the body's place in front of them.</summary>
public static class BodyStage
{
    public const string BodyName = "New Entita";
    private const string ModelsName = "ModelParent";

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
        EnsureModelParent(world);
    }

    /// <summary>What holds the models that belong to no view. The object above it is the one that hands move.</summary>
    public static Entity EnsureModelParent(World world)
    {
        if (world.Find($"{BodyName}/{ModelsName}") is { } known) return known;
        var body = new Entity(world, BodyName);
        body.Transform.Position = new Vector3(0, 0, BodyMotion.StandardDepth);
        return new Entity(world, ModelsName, body);
    }
}
