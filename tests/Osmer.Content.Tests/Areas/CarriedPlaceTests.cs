/*
 * Reads the sample body twice, once with its posture and once from a copy without it, and compares
 * places between the two. What is found on the lying body goes through the standing body's
 * Posture.Moved and has to arrive where the same search on the standing body ends up. For areas,
 * sampled surface points are compared by the share that both ways agree on; for nerves, marker
 * centres and strand ends by their distance.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Nerves;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests.Areas;

/// <summary>
/// Two ways to the same place: what is written about the described body, found there and carried along with its part, and what the
/// builder finds on the body that stands.
/// </summary>
public class CarriedPlaceTests
{
    /// <summary>Millimetres within which a place counts as the same.</summary>
    private const float Same = 3;

    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");

    /// <summary>
    /// Both are read on first use and then shared by the tests. Only Standing knows a posture, so
    /// it does the moving for both.
    /// </summary>
    private static readonly Lazy<Description> Standing = new(() => Description.Read(Path.Combine(Content, "body"))), Lying = new(ReadLying);

    [Fact]
    public void An_area_lies_on_the_same_surface_of_its_part()
    {
        const float Least = 0.9f;
        var lying = Lying.Value.Areas;
        var stays = Lying.Value.Parts.Where(Standing.Value.Posture.Keeps).Select(part => part.Name).ToHashSet();
        var strayed = new ConcurrentBag<string>();
        var moved = Standing.Value.Areas.Values.SelectMany(area => area.Parts, (area, part) => (Area: area, part.Name)).Where(on => !stays.Contains(on.Name));
        // Areas are compared in parallel, hence the concurrent bag. Failures are gathered rather
        // than asserted one by one, so a single run names them all.
        Parallel.ForEach(moved, on =>
        {
            if (Overlap(lying[on.Area.Name], on.Area, on.Name) is < Least and var overlap) strayed.Add($"{on.Area.Name} on {on.Name}: {overlap:P0}");
        });
        Assert.True(strayed.IsEmpty, string.Join('\n', strayed));
    }

    [Fact]
    public void Places_on_nerves_are_the_same_row_of_the_course()
    {
        // Places are paired by their position in the sequence, not by name, so Ends has to give
        // the aids of both bodies in the same order.
        var carried = Ends(Lying.Value).Select(ends => (ends.Name, Places: ends.Places.ConvertAll(Standing.Value.Posture.Moved)));
        var strayed = (from pair in carried.Zip(Ends(Standing.Value))
                       from places in pair.First.Places.Zip(pair.Second.Places)
                       where Vector3.Distance(places.First, places.Second) > Same
                       select $"{pair.First.Name}: {places.Second:0} instead of {places.First:0}").ToList();
        Assert.True(strayed.Count == 0, string.Join('\n', strayed));
    }

    /// <summary>The middle of each marker, and both ends of each strand.</summary>
    private static IEnumerable<(string Name, List<Vector3> Places)> Ends(Description body)
    {
        var names = PartNames.Read(Path.Combine(Content, "body"));
        var builder = new AidBuilder([], names);
        foreach (var marker in new Entrapments(Open(Entrapments.Table), body, names).OwnAids.Where(aid => aid.Name.StartsWith("KY_", StringComparison.Ordinal)))
            yield return (marker.Name, [marker.Build(builder).Centre]);
        foreach (var strand in new CranialNerves(Open(CranialNerves.Table), body, names).OwnAids.Where(aid => !aid.Name.EndsWith("_PiFu", StringComparison.Ordinal)))
            yield return (strand.Name, EndsOf(strand.Build(builder).Mesh));
    }

    /// <summary>Tubes are made one after the other, each from its first corner to its last one.</summary>
    private static List<Vector3> EndsOf(Mesh tubes)
    {
        // A triangle whose lowest corner lies above all corners so far begins a new tube; the
        // highest one so far was then the end of the tube before. With tubes of corners 0 to 9 and
        // 10 to 19 the list grows to 0, 0, 9, 10: the first entry only fills the place of a tube
        // before the first and is skipped, and 19 is added at the end. Tubes must not share
        // corners, and there has to be at least one triangle.
        var ends = new List<Vector3>();
        var last = -1;
        foreach (var corners in tubes.Triangles.Chunk(3))
        {
            if (corners.Min() > last) ends.AddRange([tubes.Positions[Math.Max(last, 0)], tubes.Positions[corners.Min()]]);
            last = Math.Max(last, corners.Max());
        }
        return [.. ends.Skip(1), tubes.Positions[last]];
    }

    private static Table Open(string name) => Table.Open(name, Path.Combine(Content, "tables", name + ".csv"));

    /// <summary>Of the surface that belongs to the area in either way, the share that does in both.</summary>
    private static float Overlap(Area described, Area stands, string name)
    {
        var (part, zone) = described.Zones.Single(on => on.Key.Name == name);
        var surface = SurfaceAround(part, zone);
        var carried = Standing.Value.Posture.Moved(part, [surface])[0];
        var found = stands.Zones.Single(on => on.Key.Name == name).Value;
        int either = 0, both = 0;
        for (var i = 0; i < surface.Positions.Length; i++)
        {
            // Moving keeps the order of the positions, so index i is the same spot of skin or bone
            // before and after. A negative distance means within the zone.
            var (before, after) = (zone.Distance(surface.Positions[i], surface.Normals[i]) < 0, found.Distance(carried.Positions[i], carried.Normals[i]) < 0);
            if (before || after) either++;
            if (before && after) both++;
        }
        // Nine samples in both ways out of ten in either give 0.9, which just passes. If neither
        // way holds a sample, nothing disagrees and the share is 1.
        return either == 0 ? 1 : (float)both / either;
    }

    /// <summary>Places all over a part as far as an area reaches, and a little around it.</summary>
    private static Mesh SurfaceAround(Part part, Zone zone)
    {
        const int Steps = 9;
        const float Around = 8;
        var box = part.Region is { } region ? Within(part.Shape.Bounds, region.Bounds) : part.Shape.Bounds;
        box = Within(box, zone.Bounds.Grown(Around));
        List<(Vector3 Place, Vector3 Normal)> places = [];
        // The diagonal of one cell of the grid. A cell whose middle lies farther than this from
        // the surface isn't crossed by it and gives no sample.
        var reach = box.Size.Length() / Steps;
        for (var i = 0; i < Steps * Steps * Steps; i++)
        {
            // The index is read as three digits to the base 9, one for each axis: 100 becomes 1,
            // 2, 1. The half moves the place to the middle of its cell.
            var place = box.Min + box.Size * (new Vector3(i % Steps, i / Steps % Steps, i / Steps / Steps) + new Vector3(0.5f)) / Steps;
            if (MathF.Abs(part.Shape.Distance(place)) > reach) continue;
            place = Ground.Settled(place, part.Shape);
            if (MathF.Abs(part.Shape.Distance(place)) > 1 || part.Region?.Distance(place) > 0) continue;
            // The distance grows fastest straight away from the surface, so its rise along the
            // axes gives the normal. Without any rise there is no direction, and normalising would
            // give NaN.
            Vector3 slope = new(Rise(Vector3.UnitX), Rise(Vector3.UnitY), Rise(Vector3.UnitZ));
            if (slope != default) places.Add((place, Vector3.Normalize(slope)));

            float Rise(Vector3 way) => part.Shape.Distance(place + way) - part.Shape.Distance(place - way);
        }
        return new Mesh { Positions = [.. places.Select(at => at.Place)], Normals = [.. places.Select(at => at.Normal)] };

        static Bounds Within(Bounds one, Bounds other) => new(Vector3.Max(one.Min, other.Min), Vector3.Min(one.Max, other.Max));
    }

    /// <summary>The same body, of which nobody has said how it stands.</summary>
    private static Description ReadLying()
    {
        var folder = Directory.CreateTempSubdirectory("lying");
        try
        {
            // The posture is left out simply by not copying its file. The folder is removed even
            // if reading fails.
            foreach (var file in Directory.GetFiles(Path.Combine(Content, "body"), "*.body").Where(file => Path.GetFileName(file) != "posture.body"))
                File.Copy(file, Path.Combine(folder.FullName, Path.GetFileName(file)));
            return Description.Read(folder.FullName);
        }
        finally
        {
            folder.Delete(true);
        }
    }
}
