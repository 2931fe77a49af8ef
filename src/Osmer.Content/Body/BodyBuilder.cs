using System.Collections.Concurrent;

namespace Osmer.Content.Body;

/// <summary>Builds all parts of the body from the description in a folder, for one level of detail. What didn't change comes from the cache folder.</summary>
public sealed class BodyBuilder(string description, Detail level, string cache, IProgress<BodyProgress>? progress = null)
{
    private const string SkeletonSet = "GG";

    /// <summary>Gets the bones as soon as they are all there, if most of the other parts have yet to be built.</summary>
    public Action<List<BuiltPart>>? SkeletonBuilt { get; init; }

    /// <summary>
    /// The parts in the order of the description, the left side before the right.
    /// A fault in the description throws <see cref="InvalidDataException"/> with file and line.
    /// </summary>
    public List<BuiltPart> Build(CancellationToken cancel = default)
    {
        var body = Description.Read(description);
        // They are made where they are described: there nobody's neighbours have moved, and a change of posture builds no mesh anew.
        var parts = body.Described.Parts;
        var names = PartNames.Read(description).Checked(parts);
        var builder = new MeshBuilder(parts);
        var store = new MeshStore(Path.Combine(cache, level.Name));
        var built = new ConcurrentDictionary<Part, List<BuiltPart>>();
        var done = 0;

        var bones = parts.Where(part => names.All(part, 'L').Any(naming => naming.Set == SkeletonSet)).ToHashSet();
        var bonesLeft = bones.Count;
        var takesLong = parts.Count(part => !store.Has(builder.Key(part, level))) > parts.Count / 2;
        if (takesLong) body.Prepare();

        // After the bones the costly parts first, so that none of them is left running alone at the end.
        Part[] order = [.. parts.OrderByDescending(bones.Contains).ThenByDescending(Cost)];
        var options = new ParallelOptions { CancellationToken = cancel };
        Parallel.ForEach(Partitioner.Create(order, EnumerablePartitionerOptions.NoBuffering), options, part =>
        {
            var meshes = store.Take(builder.Key(part, level), () => builder.Build(part, level));
            var (lowest, highest) = (meshes[0].Bounds.Min.Y, meshes[0].Bounds.Max.Y);
            built[part] =
            [
                .. from side in body.Posture.Moved(part, meshes).Index()
                   from naming in names.All(part, side.Index == 0 ? 'L' : 'R')
                   select new BuiltPart(naming, part, side.Item) { Described = (lowest, highest) },
            ];
            if (takesLong && bones.Contains(part) && Interlocked.Decrement(ref bonesLeft) == 0)
                SkeletonBuilt?.Invoke([.. bones.SelectMany(bone => built[bone]).Where(bone => bone.Set == SkeletonSet)]);
            progress?.Report(new BodyProgress(Interlocked.Increment(ref done), parts.Count, part.Name, [.. LostEnds.Of(part, meshes[0])]));
        });
        var wholes = SideBySide.Select(WholeModels.Of(parts, names), model =>
        {
            var withoutMembers = new MeshBuilder([.. parts.Except(model.Members)]);
            var meshes = store.Take(withoutMembers.Key(model.Whole, level), () => withoutMembers.Build(model.Whole, level));
            return body.Posture.Moved(model.Whole, meshes).Zip(model.Sides, (mesh, naming) => new BuiltPart(naming, model.Whole, mesh));
        });
        store.DropUnused();
        return [.. parts.SelectMany(part => built[part]), .. wholes.SelectMany(sides => sides)];
    }

    private static double Cost(Part part)
    {
        var size = part.Shape.Bounds.Size / part.Cell;
        return (part.Layer > 0 ? 4 : 1) * (size.X * size.Y + size.Y * size.Z + size.Z * size.X);
    }
}
