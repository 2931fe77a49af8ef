using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Writes the rigs of the man, the woman and the skeleton beside them, and for each exercise a file with its tracks and its equipment.</summary>
public sealed class ExerciseFiles(MovingBody body, List<RiggedPart> rigged, string cache)
{
    /// <summary>The arms of people.body are held away from the trunk by so many degrees.</summary>
    private const float Spread = 35;

    /// <summary>Seconds: the muscles stay unseen so long at either end, and take so long to come and to go.</summary>
    private const float Unseen = 0.25f, Fade = 0.9f;

    /// <summary>Smooth and matt, as the cloth is through which a muscle shines; the muscle figure shows its fibres.</summary>
    private const string Film = "film";

    /// <summary>So much of the cloth is seen with the muscles that shine through it.</summary>
    private const float Cloth = 0.5f;

    /// <summary>Prime movers and synergists, as the viewer dyes them, but quieter: they shine through cloth.</summary>
    internal static readonly Vector3[] RoleColours =
        [.. from role in new[] { "primeMover", "synergist" } let dye = Osmer.Engine.Design.PartColour(role)!.Value select Vector3.Lerp(new(dye.R, dye.G, dye.B), Tissue.Colour("shorts"), Cloth)];

    private static readonly string[] MaskSettings = ["maskTex", "maskTexTou", "maskTexKuzi", "maskTexYiFu"];

    /// <summary>A bone of it.</summary>
    private const string Hand = "capitate";

    private static readonly string[] HairColours = ["hair", "chestnut"];

    /// <summary>At both levels: the long triangles of the small one would fold at the joints.</summary>
    private static readonly Detail Level = Detail.Named("full");

    /// <summary>After a change of it other films are cut from the same surface and muscles. The colours stand in the keys of the parts.</summary>
    private static readonly Lazy<string> MaskCode = new(() => BuilderCode.Own.KeyOf([nameof(MuscleMasks)], nameof(Tissue)));

    private readonly MeshStore store = new(Path.Combine(cache, "people"));
    private readonly MeshBuilder builder = new([]);
    private readonly HashSet<string> masks = [];
    private readonly Pose bound = new(body.Skeleton, HeldAway), described = new(body.DescribedSkeleton, HeldAway);
    private readonly Part[] muscles = [.. body.Described.Values.Where(part => part is { Tissue: "muscle", Layer: > 0 })];
    private Dictionary<Part, List<Mesh>> meshes = [];

    private Skeleton Skeleton => body.Skeleton;

    private static float HeldAway(string movement, char? side) => movement == "spread" ? Spread : 0;

    /// <summary>Builds the people and their things into the cache, where <see cref="Write"/> finds them. That can be done while the body is being built.</summary>
    public static void BuildPeople(MovingBody body, string cache) => new ExerciseFiles(body, [], cache).People();

    /// <summary>Gives back the written files.</summary>
    public List<string> Write(List<Exercise> exercises, Func<string, string> pathOf)
    {
        meshes = People();
        var bones = SideBySide.Select(
            rigged.Where(part => part is { Carrier: >= 0, Built.Tissue: "bone" } && Skeleton.Joints[part.Carrier].Side != 'R').GroupBy(part => part.Carrier, part => part.Built.Mesh),
            joint => (joint.Key, new BoneCloud(joint.Select(bone => bone.With(Array.ConvertAll(bone.Positions, body.Posture.Source), bone.Normals)))));
        var masked = exercises.SelectMany(exercise => exercise.Masked).Distinct().Select(mask => new MaskedMuscle(body.Described[mask.Muscle.Name], mask.Role, mask.IsOnlyRight, Beside(mask))).ToList();
        Parallel.ForEach(Person.Both, person => new RigFile(Skeleton, Dress(person, bones, masked)) { Bound = bound }.Write(pathOf(person.Set)));
        new RigFile(Skeleton, Working(exercises.Where(exercise => !exercise.IsYoga))).Write(pathOf(Exercise.SkeletonSet));
        SideBySide.Select(exercises, exercise => WriteClip(exercise, pathOf(exercise.Animation.ClipSet)));
        store.DropUnused();
        return [.. exercises.Select(exercise => exercise.Animation.ClipSet).Concat(Person.Both.Select(person => person.Set)).Append(Exercise.SkeletonSet).Select(pathOf)];

        Part[] Beside((Part Muscle, int Role, bool IsOnlyRight) mask) =>
        [
            .. exercises.FindAll(exercise => exercise.Masked.Contains(mask)).Select(exercise => exercise.Masked.Select(other => other.Muscle.Name))
                .Aggregate(Enumerable.Intersect).Where(name => name != mask.Muscle.Name).Select(name => body.Described[name]),
        ];
    }

    private static BuiltPart Named(string name, string tissue, Mesh mesh) => new(new PartNaming(name, "", null, "", 1, "", "", ""), tissue, mesh);

    private Dictionary<Part, List<Mesh>> People() => SideBySide.Select(body.PeopleParts, part => (part, IsWorn(part)
        ? store.Take(Part.KeyOf($"{MaskCode.Value} {builder.Key(part, Level)}"), () => builder.Build(part, Level).ConvertAll(mesh => new FinerSurface(mesh, MuscleMasks.LongestSide).Coloured))
        : store.Take(builder.Key(part, Level), () => builder.Build(part, Level)))).ToDictionary();

    /// <summary>Through it muscles shine. Its triangles are as small as theirs, or it would come through the films where it bends.</summary>
    private static bool IsWorn(Part part) => Person.Both.Any(person => person.Outfit.Any(part.Groups.Contains));

    /// <summary>The skeleton with its cartilage and ligaments, and the muscles of some exercises.</summary>
    private List<RiggedPart> Working(IEnumerable<Exercise> exercises)
    {
        var shown = exercises.SelectMany(exercise => exercise.Animation.Roles).SelectMany(role => role).ToHashSet();
        return rigged.FindAll(part => part.Built.Set != MovingBody.MuscleSet || shown.Contains(part.Built.Name));
    }

    private List<RiggedPart> Dress(Person person, (int, BoneCloud)[] bones, List<MaskedMuscle> masked)
    {
        var pieces = person.Parts.ToDictionary(name => name, name => body.PeopleParts.FindAll(part => part.Groups.Contains(name)));
        var outfit = pieces.Select(part => Named(part.Key, part.Value[0].Tissue, Mesh.Joined(part.Value.SelectMany(piece => meshes[piece])))).ToList();
        var binder = new SkinBinder(body.DescribedSkeleton, described, bones, outfit.Select(part => part.Mesh));
        var dressed = outfit.ConvertAll(part => new RiggedPart(part) { Follows = binder.Bind(part.Mesh) });
        var masks = Masks([.. person.Outfit.Select(name => dressed.Find(part => part.Built.Name == name)!)], [.. person.Outfit.SelectMany(name => pieces[name])], binder, masked);
        return SideBySide.Select([.. dressed, .. masks], part => Standing(part, binder)).ToList();
    }

    /// <summary>Lets the arms hang, has the person stand as the body does, and takes the arms away from the trunk again.</summary>
    private RiggedPart Standing(RiggedPart part, SkinBinder binder)
    {
        var mesh = part.Built.Mesh;
        return part with
        {
            Built = part.Built with
            {
                Mesh = mesh.With(
                    SideBySide.Each(mesh.Positions.Length, i => Moved(mesh.Positions[i], i)),
                    SideBySide.Each(mesh.Positions.Length, i => Posture.Turned(mesh.Positions[i], mesh.Normals[i], place => Moved(place, i)))),
            },
        };

        Vector3 Moved(Vector3 place, int vertex)
        {
            var ofArm = part.Follows[vertex].Where(pull => IsOfArm(pull.Bone)).Sum(pull => pull.Share);
            var standing = body.Posture.MovedWith(ofArm, binder.AtRest(place, part.Follows[vertex]));
            return part.Follows[vertex].Aggregate(Vector3.Zero, (sum, pull) => sum + Vector3.Transform(standing, bound[pull.Bone]) * pull.Share);
        }
    }

    private static bool IsHair(Part piece) => HairColours.Contains(piece.Tissue);

    private bool IsOfArm(int joint) => Skeleton.IsSelfOrBelow(joint, Skeleton["shoulder_L"]) || Skeleton.IsSelfOrBelow(joint, Skeleton["shoulder_R"]);

    private bool IsOfShoulder(int joint) => Skeleton.IsSelfOrBelow(joint, Skeleton["clavicle_L"]) || Skeleton.IsSelfOrBelow(joint, Skeleton["clavicle_R"]);

    /// <summary>Whether no part of a muscle reaches further in than the bone of the upper arm.</summary>
    private bool IsOnUpperArm(Part muscle) => muscle.Shape.Bounds.Min.X > body.Described["humerus"].Shape.Bounds.Min.X;

    private IEnumerable<RiggedPart> Masks(List<RiggedPart> garments, List<Part> pieces, SkinBinder binder, List<MaskedMuscle> masked)
    {
        var surface = Mesh.Joined(garments.Select(garment => garment.Built.Mesh));
        var follows = garments.SelectMany(garment => garment.Follows).ToList();
        Vector3[] atRest = [.. surface.Positions.Zip(follows, binder.AtRest)];
        int[] joints = [.. follows.Select(pulls => pulls.MaxBy(pull => pull.Share).Bone)];
        var limbs = Skeleton.Joints.ConvertAll(joint => Array.FindAll(muscles, muscle => IsAlong(joint, muscle)));
        // The places tell what bones and joints do to the films, whichever of them changes.
        var sources = string.Concat([
            MaskCode.Value, .. pieces.Concat(muscles).Select(source => builder.Key(source, Level)), .. pieces.Select(piece => $"{IsHair(piece)}"),
            .. masked.SelectMany(mask => mask.Beside.Select(muscle => muscle.Name).Prepend(mask.NameOn(""))), .. limbs.SelectMany(limb => limb.Select(muscle => muscle.Name).Append("|"))]);
        var key = SHA256.HashData([.. Encoding.UTF8.GetBytes(sources), .. MemoryMarshal.AsBytes(atRest.AsSpan()), .. MemoryMarshal.AsBytes(joints.AsSpan())]);
        var films = store.Take(Convert.ToHexString(key), () =>
        {
            Vector3[] outward = [.. surface.Positions.Zip(surface.Normals, Vector3.Add).Zip(follows, binder.AtRest).Zip(atRest, Vector3.Subtract)];
            var isHair = pieces.SelectMany(piece => meshes[piece].SelectMany(mesh => mesh.Positions.Select(_ => IsHair(piece))));
            var worn = garments.SelectMany((garment, i) => garment.Follows.Select(_ => i));
            return new MuscleMasks(surface, atRest, outward, [.. joints.Zip(isHair, (joint, hidden) => hidden ? [] : limbs[joint])], [.. worn]).Cut(masked);
        });
        foreach (var (i, film) in films.Index().Where(film => film.Item.Triangles.Length > 0))
        {
            var (mask, name) = (masked[i / garments.Count], masked[i / garments.Count].NameOn(garments[i % garments.Count].Built.Name));
            film.Colours = [.. film.Colours.Zip(film.Openness, (below, shining) => Vector3.Lerp(below, RoleColours[mask.Role], shining))];
            film.Openness = Array.ConvertAll(film.Openness, _ => 1f);
            lock (masks) masks.Add(name);
            // It follows what the surface below it follows.
            var below = film.With([.. film.Positions.Zip(film.Normals, (place, normal) => place - normal * MuscleMasks.Lift)], film.Normals);
            yield return new RiggedPart(Named(name, Film, film)) { Follows = binder.Bind(below) };
        }
    }

    /// <summary>A muscle may lie along a bone that it doesn't hold on to, as the biceps does; then it holds on to one below.</summary>
    private bool IsAlong(Joint joint, Part muscle)
    {
        var above = Skeleton[joint.Name];
        // The arm hangs beside chest and hip, whose skin and clothes don't show its muscles.
        if ((Skeleton.Joints[Skeleton["elbow_L"]].IsOnLimb(muscle) && !IsOfArm(above)) || (IsOnUpperArm(muscle) && !IsOfShoulder(above))) return false;

        return Skeleton.Joints.Index().Any(other => Skeleton.IsSelfOrBelow(other.Index, above) && other.Item.MayHold(muscle));
    }

    private string WriteClip(Exercise exercise, string path)
    {
        var clip = exercise.Animation.Clip;
        if (exercise.IsYoga) ClipFile.Write(path, clip, Skeleton, rigged);
        else new RigFile(Skeleton, [.. exercise.Companions.Select(name => Companion(name, exercise.Equipment!))]).Write(path, AddTracks);
        return path;

        void AddTracks(GlbDraft draft, JsonObject description)
        {
            var file = new ClipFile(clip, draft, description);
            foreach (var (name, set) in exercise.Tracks)
            {
                var track = file.AddTrack(name, Skeleton, set == Exercise.SkeletonSet ? Working([exercise]) : []);
                if (Array.Find(Person.Both, person => person.Set == set) is { } person) track["extras"] = new JsonArray(Cuelet(exercise, person));
            }
        }
    }

    private RiggedPart Companion(string name, Part equipment)
    {
        // What is held goes with the hand, as it is.
        var sides = equipment.Sides ? body.Posture.Moved(body.Described[Hand], meshes[equipment]) : meshes[equipment];
        var built = Named(name, equipment.Tissue, Mesh.Joined(sides));
        return new RiggedPart(built) { Follows = equipment.Sides ? [.. built.Mesh.Positions.Select(place => new[] { (Skeleton[place.X < 0 ? "wrist_R" : "wrist_L"], 1f) })] : [] };
    }

    /// <summary>The settings of the clip that lets the muscles shine through.</summary>
    private JsonObject Cuelet(Exercise exercise, Person person)
    {
        var isMan = person == Person.Man;
        var settings = new JsonObject { ["start"] = Unseen, ["duration"] = exercise.Animation.End - 2 * Unseen, ["guodushichang"] = Fade, ["isMan"] = isMan };
        foreach (var (setting, part) in MaskSettings.Zip(person.Outfit))
        {
            settings[isMan ? setting : "WomanM" + setting[1..]] = GlbDraft.List(exercise.Masked.Select(mask => MaskedMuscle.NameOf(part, mask))
                .Where(masks.Contains)
                .Select(name => JsonValue.Create(name)));
        }
        return settings;
    }
}
