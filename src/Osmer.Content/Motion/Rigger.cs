using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Motion;

/// <summary>Ties bones, muscles and ligaments to the joints.</summary>
public sealed class Rigger
{
    private static readonly string[] Sets = ["GG", MovingBody.MuscleSet, "rendai"];

    /// <summary>A ligament that is longer than this, in millimetres, runs around what lies between its ends.</summary>
    private const float LongestLigament = 120;

    private readonly MovingBody body;
    private readonly MeshStore shapes;
    private readonly Holds holds;
    private readonly List<(Part Part, BuiltPart[] Sides)> parts;

    /// <param name="body">What is written about joints and tendons.</param>
    /// <param name="built">The meshes of all parts.</param>
    /// <param name="cache">The folder in which the build keeps its work.</param>
    public Rigger(MovingBody body, IEnumerable<BuiltPart> built, string cache)
    {
        (this.body, shapes) = (body, new MeshStore(Path.Combine(cache, "muscle shapes")));
        var byName = built.ToDictionary(part => part.Name);
        parts = [.. body.Parts.Values.Select(part => (part, body.NamesOf(part.Name, null).Select(name => byName[name]).ToArray())).Where(pair => Sets.Contains(pair.Item2[0].Set))];
        holds = new Holds(Skeleton, parts
            .SelectMany(pair => pair.Sides.Select((one, side) => (Joint: Skeleton.Carrier(pair.Part, "LR"[side]), one.Mesh)))
            .Where(bone => bone.Joint >= 0).ToLookup(bone => bone.Joint, bone => bone.Mesh));
    }

    private Skeleton Skeleton => body.Skeleton;

    public List<RiggedPart> BindAll()
    {
        List<RiggedPart> rigged = [.. SideBySide.Select(parts, pair => Bind(pair.Part, pair.Sides)).SelectMany(sides => sides).Where(part => part.Built.Mesh.Triangles.Length > 0)];
        shapes.DropUnused();
        return rigged;
    }

    /// <summary>Only the parts that the viewer knows by these names.</summary>
    public List<RiggedPart> BindOnly(IReadOnlySet<string> names) =>
        [.. parts.Where(pair => pair.Sides.Any(side => names.Contains(side.Name))).SelectMany(pair => Bind(pair.Part, pair.Sides)).Where(part => names.Contains(part.Built.Name))];

    private RiggedPart[] Bind(Part part, BuiltPart[] sides)
    {
        var bound = BindAlone(part, sides);
        return body.Tendons.TryGetValue(part.Name, out var end) && end.Tissue == "tendon" ? GrowInto(end, bound) : bound;
    }

    /// <summary>Both sides have their vertices in the same order, so the left one is worked out for both.</summary>
    private RiggedPart[] BindAlone(Part part, BuiltPart[] sides)
    {
        var mesh = sides[0].Mesh;
        var carrier = Skeleton.Carrier(part, 'L');
        if (carrier < 0) carrier = OnlyHold(part, mesh);
        if (carrier >= 0) return Each((one, side) => new RiggedPart(one) { Carrier = Skeleton.OnSide(carrier, side) });
        if (body.Carried.TryGetValue(part.Name, out var muscle)) return BindTendons(part, sides, muscle);
        if (body.Over.ContainsKey(part.Name)) return BindTendons(part, sides, part);
        if (body.Joined.TryGetValue(part.Name, out var joined)) return BindBetween(part, sides, new MuscleRow(joined.Row, shapes), joined.IsStraight);
        if (body.Walls.TryGetValue(part.Name, out var wall)) return Following(Array.ConvertAll(mesh.Positions, place => holds.Across(place, wall.Lower, wall.Upper)));
        var shape = HasCourse(part, mesh) ? new MuscleShape(part, shapes) : null;
        if (shape is not null && (!shape.IsScattered || body.Winding.Contains(part.Name)) && !body.Fans.ContainsKey(part.Name) && Pull(part, sides, shape) is { } strands)
        {
            var broad = body.Broad.GetValueOrDefault(part.Name);
            var origin = broad.End > 0 ? holds.Find(part, shape.End(0)) : -1;
            return Each((one, side) => OnStrand(one, strands(side), broad, origin < 0 ? -1 : Skeleton.OnSide(origin, side)));
        }

        return Following(Spread(part, mesh, shape));

        RiggedPart[] Following((int Bone, float Share)[][] left) => Each((one, side) => new RiggedPart(one) { Follows = OnSide(left, 0, side) });

        RiggedPart[] Each(Func<BuiltPart, char, RiggedPart> bind) => [.. sides.Select((one, side) => bind(one, "LR"[side]))];
    }

    /// <summary>Some way from one hold to another: the strongest pulls of both.</summary>
    private static (int Bone, float Share)[] Passed(IEnumerable<(int Bone, float Share)> from, IEnumerable<(int Bone, float Share)> to, float passed)
    {
        (int Bone, float Share)[] kept = [.. from.Select(one => (one.Bone, Share: one.Share * (1 - passed))).Concat(to.Select(one => (one.Bone, Share: one.Share * passed)))
            .Where(one => one.Share > 0).OrderByDescending(one => one.Share).Take(RiggedPart.MostBones)];
        var sum = kept.Sum(one => one.Share);
        return Array.ConvertAll(kept, one => (one.Bone, one.Share / sum));
    }

    /// <summary>Where a muscle lies along the tendon in which it ends, it goes with that more and more, so its end never stands off.</summary>
    private RiggedPart[] GrowInto(Part tendon, RiggedPart[] muscle)
    {
        var shape = new MuscleShape(tendon, shapes);
        var strand = Pull(tendon, parts.Find(pair => pair.Part == tendon).Sides, shape) ?? throw new FormatException($"'{tendon.Name}' ends on no bone");
        var along = Array.ConvertAll(muscle[0].Built.Mesh.Positions, shape.Along);
        var (farthest, added) = (along.Max(), strand('L').Carriers.Length);
        return [.. muscle.Select((one, side) =>
        {
            var own = one.Strands.Sum(line => line.Carriers.Length);
            return one with
            {
                Strands = [.. one.Strands, strand("LR"[side])],
                Follows = [.. one.Follows.Select((pulls, i) => Passed(
                    pulls.Select(pull => (pull.Bone < own ? pull.Bone : pull.Bone + added, pull.Share)),
                    strand('L').Find(along[i]).Select(pull => (pull.Slice + own, pull.Share)), Easing.Soft(along[i] / farthest)))],
            };
        })];
    }

    /// <summary>Ties a muscle whose tendons run on behind a joint, or a part that lies on such a muscle.</summary>
    private RiggedPart[] BindTendons(Part part, BuiltPart[] sides, Part muscle)
    {
        var joint = body.Over[muscle.Name].Joint;
        var mesh = sides[0].Mesh;
        var (tendons, strand) = TendonsOf(muscle);
        var slices = strand('L').Carriers.Length;
        var follows = mesh.Positions.Zip(mesh.Textures, (place, fibre) => tendons.Find(strand('L'), place, part == muscle ? fibre : null, joint, Bones)).ToArray();
        if (!body.Merging.TryGetValue(part.Name, out var leader)) return Each(strand);

        var (common, leading) = TendonsOf(leader);
        var further = leading('L').Carriers.Length;
        for (var i = 0; i < follows.Length; i++)
        {
            var merged = tendons.Merged(mesh.Positions[i], mesh.Textures[i]);
            var own = follows[i].Select(one => (one.Bone < slices ? one.Bone : one.Bone + further, one.Share));
            follows[i] = Passed(own, common.Find(leading('L'), mesh.Positions[i], null, joint, Bones).Select(one => (one.Bone + slices, one.Share)), merged);
        }

        return Each(strand, leading);

        (int Bone, float Share)[] Bones(Vector3 near) => holds.Between(part, near);

        RiggedPart[] Each(params Func<char, Strand>[] strands) =>
            [.. sides.Select((one, i) =>
                new RiggedPart(one)
                {
                    Strands = Array.ConvertAll(strands, on => on("LR"[i])),
                    Follows = OnSide(follows, strands.Sum(on => on('L').Carriers.Length), "LR"[i]),
                })];
    }

    /// <summary>The way of such a muscle, and for each side the line over the joint, which all that lie on it share.</summary>
    private (LongTendons Tendons, Func<char, Strand> Strand) TendonsOf(Part muscle)
    {
        var (joint, behind) = body.Over[muscle.Name];
        var shape = muscle.Tissue == "muscle" ? new MuscleShape(muscle, shapes) : null;
        var tendons = new LongTendons(muscle, shape, Skeleton.Joints[joint].Centre, behind);
        var from = shape is null ? Skeleton.Joints[joint].Parent : holds.Find(muscle, shape.End(0));
        Strand[] sides = [On('L'), On('R')];
        return (tendons, side => sides["LR".IndexOf(side)]);

        Strand On(char side) => new(
            Skeleton, tendons.Line.ConvertAll(point => OnSide(point, side)),
            tendons.Length, Skeleton.OnSide(from, side), Skeleton.OnSide(joint, side), new()
            {
                Slides = shape is null,
                GoesOn = true,
                IsUnbound = body.Unbound.Contains(muscle.Name),
            })
        {
            Name = body.NamesOf(muscle.Name, side).Single(),
        };
    }

    /// <summary>Ties a muscle between the lines along its edges and its middle.</summary>
    private RiggedPart[] BindBetween(Part part, BuiltPart[] sides, MuscleRow row, bool isStraight)
    {
        var first = row.Find(part);
        var fibres = Array.ConvertAll(sides[0].Mesh.Positions, place => part.Shape.FibreAt(place) ?? throw new FormatException($"'{part.Name}' has no fibres"));
        var width = fibres.Max(fibre => fibre.Across);
        // What is wrapped around a joint lies far outside of the plane between its edges.
        Func<char, Strand>[] lines = isStraight ? [Edge(first), Edge(first + 1)] : [Edge(first), Line([part], row.Middle(part), "middle"), Edge(first + 1)];
        var follows = Array.ConvertAll(fibres, fibre => Between(fibre.Along, fibre.Across / width * (lines.Length - 1)));
        return [.. sides.Select((one, i) => new RiggedPart(one) { Strands = Array.ConvertAll(lines, line => line("LR"[i])), Follows = follows })];

        (int Bone, float Share)[] Between(float along, float across)
        {
            var before = Math.Min((int)across, lines.Length - 2);
            return [.. Follow(before, before + 1 - across), .. Follow(before + 1, across - before)];

            IEnumerable<(int Bone, float Share)> Follow(int line, float share) =>
                lines[line]('L').Find(along).Select(one => (lines.Take(line).Sum(other => other('L').Carriers.Length) + one.Slice, one.Share * share));
        }

        Func<char, Strand> Edge(int number) => Line([.. row.Around(number)], row.Edge(number), $"edge {number}", row.Around(number).Count() == 1);

        Func<char, Strand> Line(Part[] around, List<(Vector3 Place, Vector2 Fibre)> places, string name, bool isFree = false)
        {
            var line = MuscleShape.MiddleOf(places);
            int from = Hold(0), to = Hold(1);
            Strand[] both = [On('L'), On('R')];
            return side => both["LR".IndexOf(side)];

            int Hold(int end) => holds.Find(around[^1], MuscleShape.EndOf(places, end), float.MaxValue);

            Strand On(char side) => new(
                Skeleton, line.ConvertAll(point => OnSide(point, side)),
                MuscleShape.LengthOf(line), Skeleton.OnSide(from, side), Skeleton.OnSide(to, side),
                new() { IsStraight = isStraight, IsFirm = Array.Exists(around, one => body.Firm.Contains(one.Name)), IsEdge = true, IsFree = isFree })
            { Name = $"{body.NamesOf(around[^1].Name, side).Single()} {name}" };
        }
    }

    /// <summary>What the vertices of a side follow; the joints stand behind the slices.</summary>
    private (int Bone, float Share)[][] OnSide((int Bone, float Share)[][] left, int slices, char side) =>
        Array.ConvertAll(left, pulls => Array.ConvertAll(pulls, pull => (pull.Bone < slices ? pull.Bone : slices + Skeleton.OnSide(pull.Bone - slices, side), pull.Share)));

    private static (Vector3 Place, float Flesh) OnSide((Vector3 Place, float Flesh) point, char side) =>
        side == 'R' ? (point.Place with { X = -point.Place.X }, point.Flesh) : point;

    /// <param name="part">The muscle.</param>
    /// <param name="strand">The line in its middle.</param>
    /// <param name="broad">Where on its way, from 0 to 1, it leaves a bone for the line.</param>
    /// <param name="origin">The joint of that bone.</param>
    private static RiggedPart OnStrand(BuiltPart part, Strand strand, (float Start, float End) broad, int origin)
    {
        return new(part) { Strands = [strand], Follows = Array.ConvertAll(part.Mesh.Textures, fibre => fibre.Y < broad.End ? Leaving(fibre.Y) : strand.Find(fibre.Y)) };

        (int Bone, float Share)[] Leaving(float along)
        {
            var passed = Easing.Soft((along - broad.Start) / (broad.End - broad.Start));
            return [.. strand.Find(along).Select(one => (one.Slice, one.Share * passed)), (strand.Carriers.Length + origin, 1 - passed)];
        }
    }

    /// <summary>The joint of a soft part that no other one pulls at, as in the face; else -1.</summary>
    private int OnlyHold(Part part, Mesh mesh)
    {
        const int Samples = 200;
        const float Noticed = 0.1f;
        if (body.Tendons.ContainsKey(part.Name)) return -1;
        var every = mesh.Positions.Length / Samples + 1;
        var joints = mesh.Positions.Where((_, i) => i % every == 0).SelectMany(place => holds.Between(part, place)).Where(pull => pull.Share > Noticed).Select(pull => pull.Bone);
        return joints.Distinct().Take(2).ToArray() is [var only] ? only : -1;
    }

    /// <summary>Where there are fibres, the second texture coordinate runs along them from 0 to 1.</summary>
    private bool HasCourse(Part part, Mesh mesh) =>
        mesh.Fibrous && part.Sides && !body.Sheets.Contains(part.Name) && mesh.Textures.All(fibre => fibre.Y is >= -0.1f and <= 1.1f);

    /// <summary>The joints that the vertices of a fan, a sheet or a part without fibres follow.</summary>
    private (int Bone, float Share)[][] Spread(Part part, Mesh mesh, MuscleShape? shape)
    {
        var isFan = body.Fans.TryGetValue(part.Name, out var passage);
        // Where a fan ends in a fascia, it moves with the bone below, as its neighbour on that bone does.
        var farthest = isFan ? float.MaxValue : Holds.Farthest;
        var (from, to) = shape is { Middle.Count: > 1 } && part.Tissue == "muscle"
            ? (holds.Find(part, shape.End(0), farthest), holds.Find(part, shape.End(1), farthest))
            : (-1, -1);
        var (endsOnLimb, beginsOnLimb) = (IsLimb(to, from), IsLimb(from, to));
        return [.. mesh.Positions.Select((place, i) => endsOnLimb ? holds.Towards(part, place, to, Pull(mesh.Textures[i].Y))
            : beginsOnLimb ? holds.Towards(part, place, from, Pull(1 - mesh.Textures[i].Y)) : holds.Between(part, place))];

        float Pull(float along)
        {
            // A sheet that wraps the trunk stays on it for the most part of its way.
            return !isFan ? MathF.Pow(Math.Clamp(along, 0, 1), 3) : Easing.Soft((along - passage.Start) / (passage.End - passage.Start));
        }

        bool IsLimb(int joint, int other) => joint >= 0 && Skeleton.Joints[joint].Side is not null && !Skeleton.IsSelfOrBelow(other, joint);
    }

    /// <summary>For each side the line along which a muscle, tendon or ligament pulls; nothing for what has no bones at its ends.</summary>
    private Func<char, Strand>? Pull(Part part, BuiltPart[] sides, MuscleShape shape)
    {
        int from = holds.Find(part, shape.End(0)), to = body.Insertions.TryGetValue(part.Name, out var bone) ? Skeleton.Carrier(bone, 'L') : holds.Find(part, shape.End(1));
        var line = shape.Middle;
        if (body.Tendons.TryGetValue(part.Name, out var described))
        {
            var tendon = new MuscleShape(described, shapes);
            to = holds.Find(described, tendon.End(1));
            line = shape.ContinuedBy(tendon.Middle.ConvertAll(point => point.Place));
        }

        // The tendon of several muscles begins in their flesh, along the bone above.
        var slides = to >= 0 && part.Tissue == "tendon" && body.Tendons.ContainsValue(part);
        if (slides) from = Skeleton.Joints[to].Parent;
        if (from < 0 || to < 0) return null;
        var habits = new StrandHabits
        {
            Slides = slides,
            IsStraight = part.Tissue == "ligament" && shape.Length < LongestLigament,
            Lying = body.Lying.GetValueOrDefault(part.Name),
            Winds = body.Winding.Contains(part.Name),
            IsFirm = body.Firm.Contains(part.Name),
            IsBeside = body.Beside.Contains(part.Name),
            IsHinged = body.Hinged.Contains(part.Name),
            IsSheathed = described?.Tissue == "ligament",
            Swivels = body.Swivelling.Contains(part.Name),
        };
        return side => new Strand(
            Skeleton, line.ConvertAll(point => OnSide(point, side)),
            shape.Length, Skeleton.OnSide(from, side), Skeleton.OnSide(to, side), habits)
        { Name = sides["LR".IndexOf(side)].Name };
    }
}
