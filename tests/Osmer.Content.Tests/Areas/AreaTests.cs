/*
 * Writes a tiny body, one mirrored plate, into a temporary folder and checks what becomes of its
 * areas: raised boxes, painted pictures, tints, and the patches where muscles hold on. Build lays
 * down the files and returns the built parts; Description.Read and AreaSubjects then read from the
 * same folder, so Build has to run before them.
 */
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Areas;

/// <summary>A plate of 60 by 60 millimetres on each side, with a round area of radius 10 on its front.</summary>
public sealed class AreaTests : IDisposable
{
    /// <summary>
    /// The ball is centred within the plate, not on its face at z = 3, so its radius exceeds that
    /// of the round it cuts there: √(10.4² − 3²) ≈ 9.96. It cuts the back just as wide, so facing
    /// has to single out the front.
    /// </summary>
    private const string Spot = "area spot of=plate facing=0,0,1\n  ball 100 10 0 10.4\nend\n";

    private readonly string content = Directory.CreateTempSubdirectory("areas").FullName;

    public void Dispose() => Directory.Delete(content, true);

    [Fact]
    public void A_box_is_the_surface_of_its_area_raised_on_the_face_and_side_that_it_means()
    {
        var parts = Build(Spot);
        var boxes = new AreaSubjects(content).BuildAids(parts);

        Assert.Equal(["GXBZ", "GXBZ"], boxes.Select(box => box.Set));
        Assert.Equal([new Vector3(100, 10, 4), new Vector3(-100, 10, 4)], boxes.Select(box => box.Centre));
        Assert.All(boxes, box => Assert.InRange(box.Facing.Z, 300, 325));
    }

    [Theory]
    [InlineData(PictureKind.Overlay, 235, 0)]
    [InlineData(PictureKind.Map, 255, 0xFFFFFFFF)]
    [InlineData(PictureKind.Mask, 255, 0x000000FF)]
    public void A_picture_shows_an_area_where_the_texture_coordinates_of_the_box_lie(PictureKind kind, byte alpha, uint outside)
    {
        var mesh = Build(Spot)[0].Mesh;
        var painter = new AreaPainter(mesh, 512);
        var pixels = painter.Paint(kind, [new Stroke(Description.Read(Path.Combine(content, "body")).Areas["spot"].Zones.Values.Single(), 0x102030)])!;

        Assert.Equal(0x10203000u | alpha, At(new Vector3(100, 10, 3)));
        foreach (var beside in new Vector3[] { new(100, -10, 3), new(100, 10, -3) })
            Assert.Equal(outside, kind == PictureKind.Overlay ? At(beside) & 0xFF : At(beside));

        uint At(Vector3 point)
        {
            // Front and back cover the same x and y, and Shares looks along z, so the normal has
            // to pick the face first. The triangle around the point is one without a negative
            // share.
            var (corners, shares) = mesh.Triangles.Chunk(3).Where(t => mesh.Normals[t[0]].Z * point.Z > 0).Select(t => (t, Shares(t, point))).First(hit => hit.Item2.All(share => share >= 0));
            var place = corners.Zip(shares, (v, share) => mesh.Textures[v] * share).Aggregate(Vector2.Add) * painter.Size;
            return System.Buffers.Binary.BinaryPrimitives.ReadUInt32BigEndian(pixels.AsSpan(((int)place.Y * painter.Size + (int)place.X) * 4));
        }

        float[] Shares(int[] t, Vector3 point)
        {
            // Twice the signed areas between the point and the three edges, seen along z. Divided
            // by their sum they weigh the corners, a third each at the middle, whichever way the
            // triangle winds.
            float[] sizes = [.. Enumerable.Range(0, 3).Select(i => Vector3.Cross(mesh.Positions[t[(i + 1) % 3]] - point, mesh.Positions[t[(i + 2) % 3]] - point).Z)];
            return [.. sizes.Select(size => size / sizes.Sum())];
        }
    }

    [Fact]
    public void Areas_that_touch_never_share_a_tint()
    {
        Build(Spot);
        var part = Description.Read(Path.Combine(content, "body")).Parts[0];
        (int, Part, Zone) Strip(int number, float x) => (number, part, new Zone(new Block(new(x, 0, 0), new(10, 40, 10), 1)));

        // By their numbers all three would look alike; the last touches only the one in the middle.
        var tints = SkinTints.Choose([Strip(0, 80), Strip(3, 100), Strip(6, 128)], 3);
        // 0, 3 and 6 leave the same rest by three tints. The strips span 70 to 90, 90 to 110 and
        // 118 to 138: the first two meet, while the first and the last lie 28 mm apart and may
        // look alike.
        Assert.NotEqual(tints[0], tints[3]);
        Assert.Equal(tints[0], tints[6]);
    }

    [Theory]
    [InlineData("area spot of=plate\n  ball 100 10 40 10\nend\n", "test.body line 4: the area 'spot' meets no surface of plate")]
    [InlineData("area spot of=plates\n  ball 100 10 0 10\nend\n", "test.body line 4: of= wants parts or groups")]
    public void An_area_that_lies_nowhere_stops_the_build_with_its_line(string area, string message) =>
        Assert.StartsWith(message, Assert.Throws<InvalidDataException>(() => Build(area) is var parts ? new AreaSubjects(content).BuildAids(parts) : null).Message);

    [Theory]
    [InlineData(false, 4, 1)]
    [InlineData(false, 10, 1)]
    [InlineData(true, 4, -1)]
    [InlineData(false, 30, null)]
    public void A_muscle_holds_on_with_the_end_that_is_asked_for_on_the_face_that_it_lies_on(bool isInsertion, float height, int? upward)
    {
        var plate = Build(Spot)[0].Mesh;
        // The tube's axis runs this height above the face at z = 3, with radius 4: at 4 it
        // touches, at 10 a gap of 6 mm still counts, at 30 one of 26 mm doesn't. It starts at y =
        // 22, its origin, and ends at y = -22, its insertion.
        var muscle = new Tube([[100, 22, height + 3, 4], [100, -22, height + 3, 4]]);
        var patch = new Patch(plate, Attachment.Of([new MuscleEnd(muscle, isInsertion, 0.125f)], new Block(new(100, 0, 0), new(30, 30, 3), 1)));

        Assert.Equal(upward is null, patch.Size == 0);
        Assert.All(patch.Raised(0).Positions, point => Assert.True(point.Z > 0 && point.Y * upward > 0));
        Assert.All(FrameLine.Along(patch.Border(0)).Positions, point => Assert.InRange(point.Z, 1, 4));
    }

    private List<BuiltPart> Build(string areas)
    {
        var body = Directory.CreateDirectory(Path.Combine(content, "body")).FullName;
        File.WriteAllText(Path.Combine(body, "test.body"), "part plate sides cell=1\n  block 100 0 0 30 30 3\nend\n" + areas);
        File.WriteAllText(Path.Combine(body, "names.csv"), "part,name,set,system,layer,region,chinese,english,group\nplate,Ban_*,GG,骨骼,1,thigh,板,Plate,\n");
        File.WriteAllText(Path.Combine(body, "groups.csv"), "name,chinese,english\n");
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(content, "tables")).FullName, "veva_bzjg.csv"), "area:hint,type:text\nspot,BZ\n");
        return new BodyBuilder(body, Detail.Named("full"), Path.Combine(content, "cache")).Build();
    }
}
