using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>The scene objects of one model view: what turns and scales, and below it what holds the parts.</summary>
public sealed class ModelOperatorHandle
{
    public ModelOperatorHandle(BaseOsmerScene scene, Vector3 ScrrenLocation)
    {
        var world = scene.SceneRoot.World;
        newEntita = new Entity(world, scene.SceneNoun, scene.SceneRoot);
        newEntita.Transform.LocalPosition = ScrrenLocation;
        MarkLineManager = new Entity(world, nameof(MarkLineManager), scene.SceneRoot);
        modelParent = new Entity(world, "ModelParent", newEntita);
        MarkPointManager = new Entity(world, nameof(MarkPointManager), newEntita);
        LookedAt = new LookedAtPoint(newEntita.Transform, modelParent.Transform);
        Glide = new BodyGlide(newEntita, modelParent, LookedAt);
    }

    /// <summary>The view's object: the gestures turn, scale and move it.</summary>
    public Entity newEntita { get; }

    /// <summary>Holds the loaded parts.</summary>
    public Entity modelParent { get; }

    public Entity MarkPointManager { get; }

    /// <summary>What a drag keeps in the window.</summary>
    public LookedAtPoint LookedAt { get; }

    /// <summary>Brings parts to the middle of the screen.</summary>
    public BodyGlide Glide { get; }

    /// <summary>Hangs under the scene's root and goes with it.</summary>
    public Entity MarkLineManager { get; }

    /// <summary>Has a camera draw on a rectangle of the screen, given in pixels from the top left.</summary>
    [Offered]
    public static void SwitchRectToCamera(Rect rect0, Camera camrea)
    {
        var screen = camrea.World.Screen;
        camrea.ViewRect = new Rect(
            rect0.X / screen.Width, (screen.Height - rect0.Y - rect0.Height) / screen.Height, rect0.Width / screen.Width, rect0.Height / screen.Height);
    }

    public void Dispose() => newEntita.Destroy();
}
