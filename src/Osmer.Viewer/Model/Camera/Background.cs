using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>A wall far behind the body that nobody sees: rays that miss the body end there.</summary>
public sealed class Background : Component
{
    public const string Tag = "BG";
    public const float Depth = -2500f;

    /// <summary>Wide enough for every shape of window.</summary>
    private const float Size = 20000f;

    /// <summary>Puts up the wall, one for the whole program.</summary>
    public static void Ensure(World world)
    {
        if (world.FindComponent<Background>() is null) new Entity(world, nameof(Background)).AddComponent<Background>();
    }

    protected override void OnCreated()
    {
        Entity.Tag = Tag;
        Entity.Layer = LayerId.Default;
        Transform.Position = new Vector3(0, 0, Depth);
        Entity.AddComponent<MeshCollider>().Mesh = MeshShapes.Plate(Size, Size);
    }
}
