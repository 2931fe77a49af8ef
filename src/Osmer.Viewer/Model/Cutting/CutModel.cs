using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>A piece that a cut has kept: it stands in a holder beside its part, with its faces below it.</summary>
public sealed class CutModel
{
    /// <summary>The names of faces begin with it.</summary>
    public const string FacePrefix = "CullFace";

    /// <summary>In a stored piece, the names of the meshes that close it exactly begin with it.</summary>
    internal const string ClosingPrefix = "Closing";

    private const string HolderSuffix = "_C";

    /// <summary>Makes the piece of the part that is current in the view; it is hidden until the manager takes it.</summary>
    public CutModel(AnatomyModelView view, PieceShape shape)
    {
        (Shape, ModelName) = (shape, shape.ModelName);
        soureModel = view.GetModelByName(ModelName)!;
        var source = soureModel.Entity;
        father = new Entity(source.World, ModelName + HolderSuffix, soureModel.isCut ? source.Parent!.Parent : source.Parent) { Layer = view.ModelLayer };
        target = new Entity(source.World, ModelName, father) { Tag = source.Tag };
        target.SetActive(false);
        target.Transform.SetLocalPose(source.Transform.LocalPosition, source.Transform.LocalRotation, source.Transform.LocalScale);
        if (shape.Solid is { } solid) Draw(solid, source.Get<MeshDrawing>()!);
        CurrentModel = target.AddComponent(new Model
        {
            Materials = soureModel.Materials,
            isIndependent = soureModel.isIndependent,
            parentModelName = soureModel.parentModelName,
            state_index = soureModel.state_index,
            CurrentModelView = view,
            isCut = true,
            IsCutAway = shape.Solid is null,
        });
    }

    public string ModelName { get; }

    public PieceShape Shape { get; }

    public Entity father { get; }

    public Entity target { get; }

    public IReadOnlyList<Entity> cutfaceList => target.Children;

    /// <summary>What was current before: the uncut part, or an earlier piece.</summary>
    public Model soureModel { get; }

    public Model CurrentModel { get; }

    /// <summary>The name of the part that a holder's name means.</summary>
    public static string PartOf(string holder) => holder.EndsWith(HolderSuffix, StringComparison.Ordinal) ? holder[..^HolderSuffix.Length] : holder;

    /// <summary>What is meant by something that a ray has hit: the face of a cut stands for its part.</summary>
    public static Entity PartOf(Entity hit) => hit.Name.StartsWith(FacePrefix, StringComparison.Ordinal) ? hit.Parent! : hit;

    public void Destory() => father.Destroy();

    private void Draw(Solid solid, MeshDrawing source)
    {
        Show(target, solid.Surface, source.Surface, solid.Surface.TextureCoordinates is null ? null : source.Texture);
        if (Shape.Material is not { } material) return;
        var texture = material.Picture is { } picture ? new Texture(picture) : null;
        foreach (var (i, face) in solid.Faces.Index()) Show(new Entity(target.World, $"{FacePrefix}{i}_{ModelName}", target), face.Picture, material.Surface, texture);
    }

    private void Show(Entity entity, Mesh mesh, Surface surface, Texture? texture)
    {
        entity.AddComponent(new MeshDrawing { Mesh = mesh, Surface = surface, Texture = texture });
        if (soureModel.IsCanCtrlCollider) entity.AddComponent(new MeshCollider { Mesh = mesh });
    }
}
