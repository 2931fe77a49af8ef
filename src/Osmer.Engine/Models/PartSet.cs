using System.Collections.Concurrent;

namespace Osmer.Engine;

/// <summary>The parts of one model file; everything that is made of the set shares its meshes and textures.</summary>
public sealed class PartSet
{
    /// <summary>One for all sets: each would bring threads of its own, and many that step back a little still crowd the frame out.</summary>
    private static readonly QuietScheduler RayTrees = new(isAwaited: false);

    private readonly Dictionary<string, PartNode> byName = [];

    public PartSet(string name, IReadOnlyList<PartNode> roots)
    {
        Name = name;
        Roots = roots;
        foreach (var root in roots) Index(root);
    }

    public string Name { get; }

    public IReadOnlyList<PartNode> Roots { get; }

    /// <summary>With bones, the root of the set gets a <see cref="Rig"/>.</summary>
    public IReadOnlyList<Bone> Bones { get; init; } = [];

    /// <summary>With tracks, the root of the set gets a <see cref="TimelinePlayer"/>.</summary>
    public IReadOnlyList<Track> Tracks { get; init; } = [];

    public IReadOnlyCollection<PartNode> Parts => byName.Values;

    /// <summary>Reads a GLB file, or what the importer knows, without troubling the main thread.</summary>
    /// <param name="path">The file.</param>
    /// <param name="cancel">Gives up.</param>
    public static Task<PartSet> LoadAsync(string path, CancellationToken cancel = default) =>
        Task.Run(() => Load(path, cancel), cancel);

    /// <summary>The same on the caller's thread.</summary>
    public static PartSet Load(string path, CancellationToken cancel = default)
    {
        if (!IsGlb(path)) return ModelImporter.Read(path);
        using var file = FileBytes.Read(path);
        try
        {
            return new GlbReader(new GlbFile(file.Memory), cancel).Read(Path.GetFileNameWithoutExtension(path));
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            throw new InvalidDataException($"{path} can't be read as a model: {exception.Message}", exception);
        }
    }

    public PartNode? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>The same parts in the same places, with surfaces of other measures. What bends or moves by itself keeps its own.</summary>
    /// <param name="measures">The measures.</param>
    /// <param name="own">Its parts give their surfaces to those of the same name.</param>
    public PartSet Reshaped(Reshaping measures, PartSet? own = null)
    {
        if (Bones.Count > 0 || Tracks.Count > 0) return this;
        var moved = new PartNode[Roots.Count];
        Parallel.For(0, moved.Length, i => moved[i] = Roots[i].Reshaped(measures, own?.Find(Roots[i].Name)));
        return new PartSet(Name, moved);
    }

    /// <summary>Builds what ray casts need, all meshes at once; without it each is built when a ray first comes near it.</summary>
    public Task PrepareRaysAsync() => RayTrees.Run(() => Parallel.ForEach(
        Partitioner.Create(Parts.Where(part => part is { Mesh: not null, Skin: null }), EnumerablePartitionerOptions.NoBuffering),
        new ParallelOptions { TaskScheduler = null }, part => _ = part.Mesh!.Tree));

    /// <summary>Puts the set into the world: one entity for each part, below a common root.</summary>
    public Entity Instantiate(World world, Entity? parent = null)
    {
        var root = new Entity(world, Name, parent);
        root.AddComponent<PoseAnchor>();
        var rig = Bones.Count > 0 ? root.AddComponent<Rig>() : null;
        rig?.Build(Bones);
        foreach (var node in Roots)
        {
            var part = Instantiate(node, root);
            rig?.Take(node, part);
        }

        rig?.Apply();
        if (Tracks.Count > 0) root.AddComponent(new TimelinePlayer { Tracks = Tracks });
        return root;
    }

    /// <summary>Puts a single part into the world, with what hangs below it.</summary>
    public static Entity Instantiate(PartNode node, Entity parent)
    {
        var entity = new Entity(parent.World, node.Name, parent);
        if (node.Tag.Length > 0) entity.Tag = node.Tag;
        entity.Transform.SetLocalPose(node.Position, node.Rotation, node.Scale);
        if (node.Mesh is not null) Equip(entity, node);
        foreach (var child in node.Children) Instantiate(child, entity);
        return entity;
    }

    /// <summary>Bundles have endings of their own, so there the first bytes tell.</summary>
    private static bool IsGlb(string path)
    {
        if (path.EndsWith(".glb", StringComparison.OrdinalIgnoreCase)) return true;
        using var file = new BinaryReader(OrdinaryFile.OpenRead(path));
        return "glTF"u8.SequenceEqual(file.ReadBytes(4));
    }

    private static void Equip(Entity entity, PartNode node)
    {
        var skinned = node is { Skin: { } skin, HasDrawing: true } ? new SkinnedDrawing { Skin = skin } : null;
        if (node.HasDrawing)
        {
            var drawing = skinned ?? new MeshDrawing();
            (drawing.Mesh, drawing.Surface, drawing.Texture) = (node.Mesh, node.Surface, node.Texture);
            entity.AddComponent(drawing);
        }

        if (!node.HasCollider) return;
        var collider = entity.AddComponent(new MeshCollider { Mesh = node.Mesh, Follows = skinned });
        skinned?.Collider = collider;
    }

    private void Index(PartNode node)
    {
        if (!byName.TryAdd(node.Name, node)) EngineLog.Warn($"The set '{Name}' holds more than one part named '{node.Name}'.");
        foreach (var child in node.Children) Index(child);
    }
}
