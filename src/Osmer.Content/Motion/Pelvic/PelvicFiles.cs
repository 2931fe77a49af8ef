using System.Numerics;
using System.Text.Json.Nodes;
using Osmer.Content.Body;
using Osmer.Content.Figures;

namespace Osmer.Content.Motion;

/// <summary>Writes for each exercise of the pelvic floor one file with its rig and its track, and one with its reference planes.</summary>
public sealed class PelvicFiles(MovingBody body, List<RiggedPart> rigged, IReadOnlyList<BuiltPart> built)
{
    /// <summary>The only track that the player of stages binds.</summary>
    internal const string StagedTrack = "gupen_take";

    /// <summary>The still skeleton is always loaded, and has the plain names.</summary>
    internal const string Prefix = "NvXing_GuPen_";

    /// <summary>Millimetres from the bones: up to here the floor is held, and from there on it rises fully.</summary>
    private const float Held = 3, Free = 28;

    private static readonly string[] FloorMuscles = ["levator_ani", "puborectalis"];
    private static readonly string[] Organs = ["female_bladder", "female_urethra", "vagina", "cervix", "perimetrium", "uterine_tube", "ovary", "ovarian_ligament"];

    /// <summary>It lies on a ligament, which doesn't rise: it only draws the coccyx forward.</summary>
    private const string Spanning = "coccygeus";

    private const string Ring = "anal_sphincter";

    /// <summary>The sacrum holds its upper end.</summary>
    private static readonly string[] Bowel = ["rectum", "anal_canal"];
    private static readonly Vector3[] PlaneColours = [new(0.42f, 0.62f, 0.94f), new(0.72f, 0.6f, 0.94f), new(0.94f, 0.8f, 0.4f)];

    /// <summary>Over so many millimetres the floor passes over from the hip bones to the coccyx.</summary>
    private const float Passage = 16;

    private readonly int pelvis = body.Skeleton["pelvis"], floor = body.Skeleton["floor"], coccyx = body.Skeleton["coccyx"];

    private List<RiggedPart> FemalePelvis => field ??=
        [.. built.Where(part => IsOfPelvis(part.Naming.Only, part.Naming.System, part.Set))
            .Select(part => new RiggedPart(part) { Carrier = Tailbones.Contains(part.Name) ? coccyx : pelvis })];

    private HashSet<string> Tailbones => field ??= [.. new[] { "coccyx", "female_coccyx" }.SelectMany(name => body.NamesOf(name, null))];

    private IEnumerable<RiggedPart> Bones => FemalePelvis.Where(part => part.Built.Tissue == "bone");

    /// <summary>How his bones get the form of hers.</summary>
    private Engine.Reshaping HerBones => field ??= Figure.BonesOf(Path.Combine(Figure.FolderIn(Path.GetDirectoryName(body.Folder)!), "woman")).At(body.Posture.Moved);

    private BoneCloud HipBones => field ??= new(Bones.Where(part => !Tailbones.Contains(part.Built.Name)).Select(part => part.Built.Mesh));

    private BoneCloud Tail => field ??= new(Bones.Where(part => Tailbones.Contains(part.Built.Name)).Select(part => part.Built.Mesh));

    /// <summary>A bone or joint that only women have so.</summary>
    internal static bool IsOfPelvis(Presence only, string system, string set) =>
        only == Presence.Female && system is ("骨骼" or "骨连结") && !set.StartsWith(WholeModels.SetPrefix, StringComparison.Ordinal);

    /// <summary>A part of the skeleton around it.</summary>
    internal static bool IsOfFigure(Presence only, string system, string set, string tissue) =>
        only != Presence.Male && (set == "GG" || (tissue is "cartilage" or "disc" && system == "骨连结"));

    /// <summary>Gives back the written files.</summary>
    public List<string> Write(List<PelvicExercise> exercises, Func<string, string> pathOf) => [.. exercises.SelectMany(exercise => Write(exercise, pathOf)).Select(pathOf)];

    private static RiggedPart Renamed(RiggedPart part) =>
        part.Built.Set == MovingBody.MuscleSet ? part : part with { Built = part.Built with { Naming = part.Built.Naming with { Name = Prefix + part.Built.Name } } };

    private IEnumerable<string> Write(PelvicExercise exercise, Func<string, string> pathOf)
    {
        var (animation, parts) = (exercise.Animation, Parts(exercise).ConvertAll(Renamed));
        new RigFile(body.Skeleton, parts).Write(
            pathOf(animation.Number),
            (draft, description) => new ClipFile(animation.Clip, draft, description).AddTrack(animation.Number, body.Skeleton, parts));
        yield return animation.Number;
        GlbWriter.Write(pathOf(exercise.PlaneSet), [.. exercise.Planes.Select((name, axis) => Plane(exercise, name, axis))]);
        yield return exercise.PlaneSet;
        if (exercise.Staged.Length == 0) yield break;
        var (tracks, staged) = (new GlbDraft(), new JsonObject());
        new ClipFile(animation.Clip, tracks, staged).AddTrack(StagedTrack, body.Skeleton, parts);
        tracks.Write(pathOf(exercise.Staged), staged, []);
        yield return exercise.Staged;
    }

    public List<RiggedPart> Parts(PelvicExercise exercise)
    {
        var (shown, ofFloor, spanning) = (exercise.Animation.Roles.SelectMany(role => role).ToHashSet(), Names(FloorMuscles), Names([Spanning]));
        var (tightening, organs, bowel) = (Names([Ring]), Names(Organs), Names(Bowel));
        var muscles = rigged.Where(part => shown.Contains(part.Built.Name)).Select(part =>
            ofFloor.Contains(part.Built.Name) ? Lifted(OnHerBones(part.Built))
            : spanning.Contains(part.Built.Name) ? Spanned(OnHerBones(part.Built))
            : tightening.Contains(part.Built.Name) ? Tightened(part.Built) : part);
        if (exercise.ShowsFigure)
            return [.. muscles, .. FemalePelvis, .. rigged.Where(part => IsOfFigure(part.Built.Naming.Only, part.Built.Naming.System, part.Built.Set, part.Built.Tissue))];
        // The right hip bone would hide the floor.
        return [.. muscles, .. FemalePelvis.Where(part => !part.Built.Name.EndsWith("_R", StringComparison.Ordinal)),
            .. built.Where(part => organs.Contains(part.Name)).Select(part => new RiggedPart(part) { Carrier = floor }),
            .. built.Where(part => bowel.Contains(part.Name)).Select(Lifted)];

        HashSet<string> Names(string[] described) => [.. described.SelectMany(name => body.NamesOf(name, null))];
    }

    /// <summary>The muscles are described on the male pelvis, and would end beside hers.</summary>
    private BuiltPart OnHerBones(BuiltPart part)
    {
        Vector3[] positions = [.. part.Mesh.Positions], normals = [.. part.Mesh.Normals];
        HerBones.Move(positions, normals);
        return new(part.Naming, part.Tissue, part.Mesh.With(positions, normals)) { Described = part.Described };
    }

    private RiggedPart Lifted(BuiltPart part) => new(part)
    {
        Follows = [.. part.Mesh.Positions.Select(place =>
        {
            var (ring, tail) = (HipBones.Distance(place), Tail.Distance(place));
            var (rises, swings) = (Math.Clamp((MathF.Min(ring, tail) - Held) / (Free - Held), 0, 1), Easing.Soft((ring - tail) / Passage + 0.5f));
            return new[] { (pelvis, (1 - rises) * (1 - swings)), (coccyx, (1 - rises) * swings), (floor, rises) };
        })],
    };

    private RiggedPart Spanned(BuiltPart part) => new(part)
    {
        Follows = [.. part.Mesh.Textures.Select(fibre => Easing.Soft(fibre.Y)).Select(passed => new[] { (pelvis, 1 - passed), (body.Skeleton["coccyx_edge"], passed) })],
    };

    private RiggedPart Tightened(BuiltPart part)
    {
        var (front, back, box) = (body.Skeleton["ring_front"], body.Skeleton["ring_back"], part.Mesh.Bounds);
        return new(part)
        {
            Follows = [.. part.Mesh.Positions.Select(place => Easing.Soft((place.Z - box.Min.Z) / box.Size.Z)).Select(ahead => new[] { (back, 1 - ahead), (front, ahead) })],
        };
    }

    /// <summary>A square through the pelvis, across the body's x, z or y as it lies at first; it has two faces.</summary>
    private BuiltPart Plane(PelvicExercise exercise, string name, int number)
    {
        Vector3[] axes = [Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY];
        var (carried, half) = (exercise.Animation.Clip.At(0)[pelvis], exercise.ShowsFigure ? 300 : 130);
        Vector3 along = axes[(number + 1) % 3] * half, across = axes[(number + 2) % 3] * half;
        Vector3[] corners = [.. new[] { -along - across, along - across, along + across, across - along }.Select(corner =>
            Vector3.Transform(PelvicExercise.Pelvis.Centre + corner, carried))];
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        var mesh = new Mesh
        {
            Positions = [.. corners, .. corners],
            Normals = [.. corners.Select(_ => normal), .. corners.Select(_ => -normal)],
            Colours = [.. Enumerable.Repeat(PlaneColours[number], 8)],
            Openness = [.. Enumerable.Repeat(1f, 8)],
            Textures = new Vector2[8],
            Triangles = [0, 1, 2, 0, 2, 3, 4, 6, 5, 4, 7, 6],
        };
        return new BuiltPart(new PartNaming(name, exercise.PlaneSet, null, "", 1, "", "", ""), "mat", mesh);
    }
}
