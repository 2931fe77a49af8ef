using System.Numerics;
using System.Text.Json;
using Osmer.Acupuncture;
using Osmer.Engine;
using Osmer.Viewer.Models;

namespace Osmer.Desktop.Tests;

/// <summary>The body as computers without a graphics card show it.</summary>
public sealed class BuiltBodyTests
{
    [Theory]
    [InlineData("JR", false)]
    [InlineData("rendai", false)]
    [InlineData("JR", true)]
    [InlineData("rendai", true)]
    public async Task The_skin_covers_muscles_and_ligaments(string set, bool ofWoman)
    {
        await BringUpToDate();
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(ProgramRuns.Root, "build", "parts.json")));
        var parts = list.RootElement.GetProperty("Parts").EnumerateArray().ToList();
        // Around eyes and mouth the skin is open.
        var covered = parts
            .Where(part => part.GetProperty("Set").GetString() == set && part.GetProperty("Region").GetString() != "head" && part.GetProperty("Only").GetInt32() == 0)
            .Select(part => part.GetProperty("Name").GetString()!).ToHashSet();
        var ofOther = parts.Where(part => part.GetProperty("Only").GetInt32() == (ofWoman ? 1 : 2)).Select(part => part.GetProperty("Name").GetString()!).ToHashSet();

        // Whoever looks outward from a place under the skin meets it.
        var world = new World();
        foreach (var skin in (string[])(ofWoman ? ["integumentary_3", "female_1"] : ["integumentary_3"]))
            new PartSet(skin, [.. Load(skin, ofWoman).Roots.Where(part => !ofOther.Contains(part.Name))]).Instantiate(world);
        var bare = from part in Load(set, ofWoman).Parts
                   where part.Mesh is not null && covered.Contains(part.Name)
                   let mesh = part.Mesh!
                   let seen = mesh.Indices.Chunk(3).Count(corners => !world.Rays.Cast(Outward(part, corners), out _))
                   where seen > 0
                   select $"{part.Name}: {seen} of {mesh.Indices.Length / 3}";
        Assert.Empty(bare);
    }

    /// <summary>A hollow between what the skin is laid over would float in the body as soon as the skin is see-through.</summary>
    [Fact]
    public async Task Each_piece_of_the_skin_hangs_together()
    {
        await BringUpToDate();
        Assert.Empty(from part in Load("integumentary_3").Parts
                     where part.Mesh is not null && part.Name.StartsWith("PF_", StringComparison.Ordinal)
                     let pieces = Pieces(part.Mesh!)
                     where pieces.Count > 1
                     select $"{part.Name}: {string.Join(", ", pieces)} places");
    }

    /// <summary>An exam asks for each of them. Arms and legs are but a shadow before what they cover from all sides.</summary>
    [Fact]
    public async Task A_tap_reaches_each_acupoint_from_some_side()
    {
        const float Finger = 0.02f, Away = 1;
        await BringUpToDate();
        var world = new World();
        new PartSet("skin", [.. Load("integumentary_3").Roots.Where(part => LineSurroundings.skinList.Contains(part.Name) && !part.Name.EndsWith("ZheDang", StringComparison.Ordinal))]).Instantiate(world);
        var set = Load("KWTM_ZhengJiu").Instantiate(world);
        var ways = (from x in Enumerable.Range(-2, 5) from y in Enumerable.Range(-2, 5) from z in Enumerable.Range(-2, 5) where (x, y, z) != (0, 0, 0) select Vector3.Normalize(new(x, y, z))).Distinct().ToList();
        Assert.Empty(set.Find("Points")!.Children.Where(point => !point.Children.Any(sphere => sphere.Tag == "acuqiu" && ways.Exists(way => IsTapped(sphere, way)))).Select(point => point.Name));

        bool IsTapped(Entity sphere, Vector3 way)
        {
            var (place, limbs) = (sphere.Transform.Position, LineSurroundings.LimbsBefore(sphere.Parent!));
            List<RayHit> hits = [];
            world.Rays.CastAll(new Ray(place + way * Away, -way), hits, 2 * Away);
            // Of the set only the walls are skin, and they are there only when the limbs are see-through.
            hits.RemoveAll(hit => limbs.Contains(hit.Entity.Name) || (hit.Entity.IsBelow(set) && (limbs.Count == 0 || !hit.Entity.IsBelow(set.Find("Walls")!))));
            return hits is [var nearest, ..] && Vector3.Distance(nearest.Point, place) < Finger;
        }
    }

    /// <summary>It is described among the large body's organs, and must not be shaped with them.</summary>
    [Fact]
    public async Task The_small_figure_has_the_measures_of_the_body()
    {
        const float Size = 0.15f, Fineness = 0.01f;
        await BringUpToDate();
        var (small, large) = (Box(Load("XIAOREN")), Box(Load("integumentary_3")));
        Assert.True(Vector3.Distance(small.Lowest / Size, large.Lowest) < Fineness && Vector3.Distance(small.Highest / Size, large.Highest) < Fineness, $"{small} {large}");

        static (Vector3 Lowest, Vector3 Highest) Box(PartSet set)
        {
            var places = set.Parts.SelectMany(part => part.Mesh?.Positions.Select(place => part.Position + place) ?? []).ToList();
            return (places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));
        }
    }

    /// <summary>What lies deep shines through the body, and whoever looks it up takes it to lie on what covers it.</summary>
    [Fact]
    public async Task Whatever_is_looked_up_shines_on_its_own_half_of_the_body_and_from_the_side_where_it_lies_near()
    {
        const float Beside = 0.005f;
        string[] front = ["ShenShangXian_L", "DanZongGuan", "YiXian", "GongErTouJiChangTou_L"], back = ["PiZang", "DiGu", "DiSanYaoZhui", "DiShiErLeiGu_L", "JianJiaGu_R"];
        await BringUpToDate();
        var world = new World();
        List<Entity> sets = [.. from set in (string[])["GG", "JR", "rendai", "digestive_1", "endocrine_1", "lymphatic_1", "urinary_1"] select Load(set).Instantiate(world)];
        var parts = sets.SelectMany(set => set.Children).DistinctBy(part => part.Name).ToDictionary(part => part.Name);
        Assert.All(front, name => Assert.True(SideOf(name).Viewer.Z > 0.9f, name));
        Assert.All(back, name => Assert.True(SideOf(name).Viewer.Z < -0.9f, name));
        Assert.True(SideOf("ShenZang_L", isBehindOrgans: true).Viewer.Z < -0.9f);
        Assert.Empty(from part in sets.Skip(3).SelectMany(set => set.Children)
                     let side = SideOf(part.Name)
                     let own = Bounds.Of(part).Centre.X
                     let seen = own + side.Depth * side.Viewer.X
                     where own * seen < 0 && MathF.Min(MathF.Abs(own), MathF.Abs(seen)) > Beside
                     select part.Name);

        (Vector3 Viewer, float Depth) SideOf(string name, bool isBehindOrgans = false)
        {
            var (rotation, depth) = ClearSide.Find(sets[0].Transform, [parts[name]], _ => true, isBehindOrgans);
            return (Vector3.Transform(Vector3.UnitZ, Quaternion.Inverse(rotation)), depth);
        }
    }

    /// <summary>They run side by side, and alike in both halves of the body: whoever looks up one after the other compares them.</summary>
    [Fact]
    public async Task No_artery_is_looked_up_from_the_front_and_its_vein_from_behind()
    {
        const float Clearly = 0.6f;
        await BringUpToDate();
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(ProgramRuns.Root, "build", "parts.json")));
        var world = new World();
        List<Entity> sets = [.. from set in (string[])["arterial_1", "venous_1", "GG", "JR", "rendai", "male_1"] select Load(set).Instantiate(world)];
        var vessels = sets.Take(2).SelectMany(set => set.Children).ToDictionary(vessel => vessel.Name);
        var sides = from part in list.RootElement.GetProperty("Parts").EnumerateArray()
                    let vessel = vessels.GetValueOrDefault(part.GetProperty("Name").GetString()!)
                    where vessel is not null
                    let side = UsualSides.Find([], part.GetProperty("Marks").GetString()) ?? ClearSide.Find(sets[0].Transform, [vessel], cover => !vessels.ContainsKey(cover.Name)).Rotation
                    let words = part.GetProperty("English").GetString()!.Split(' ')
                    select (Way: string.Join(' ', words.Except(["artery", "arteries", "vein", "veins"])), Viewer: Vector3.Transform(Vector3.UnitZ, Quaternion.Inverse(side)).Z);
        Assert.Empty(from vessel in sides.ToLookup(side => side.Way, side => side.Viewer) where vessel.Min() < -Clearly && vessel.Max() > Clearly select vessel.Key);
    }

    /// <summary>Who looks the same up again has turned the body and come near it by then, and expects the same picture.</summary>
    [Fact]
    public async Task A_bone_is_found_from_the_same_side_however_the_body_stands()
    {
        await BringUpToDate();
        var body = new Entity(new World(), "body");
        List<Entity> sets = [.. from set in (string[])["GG", "JR", "rendai"] select Load(set).Instantiate(body.World, body)];
        var before = Sides();
        (body.Transform.Position, body.Transform.Rotation, body.Transform.LocalScale) = (new(0.1f, 0.2f, -4.5f), Angles.FromEuler(0, 37, 0), new(1.3f));
        Assert.Equal(before, Sides());

        List<(string, Quaternion)> Sides() => [.. from bone in sets[0].Children select (bone.Name, ClearSide.Find(body.Transform, [bone], _ => true).Rotation)];
    }

    /// <summary>Every start brings the content up to date first.</summary>
    private static Task BringUpToDate() => ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");

    private static PartSet Load(string set, bool ofWoman = false)
    {
        string models = Path.Combine(ProgramRuns.Root, "build", "packaged", "models", "small"), file = Path.Combine(models, set + ".glb");
        return ofWoman ? new Physique(Path.Combine(models, "woman")).Fit(PartSet.Load(file), file) : PartSet.Load(file);
    }

    /// <summary>From the middle of a triangle, which may rise out of the skin where its corners don't.</summary>
    private static Ray Outward(PartNode part, int[] corners)
    {
        var mesh = part.Mesh!;
        return new Ray(part.Position + corners.Aggregate(Vector3.Zero, (sum, corner) => sum + mesh.Positions[corner]) / 3f, corners.Aggregate(Vector3.Zero, (sum, corner) => sum + mesh.Normals[corner]));
    }

    /// <summary>How many places each piece of a surface has.</summary>
    private static List<int> Pieces(Mesh mesh)
    {
        var next = mesh.Positions.Distinct().ToDictionary(place => place);
        foreach (var corners in mesh.Indices.Chunk(3))
        {
            next[First(mesh.Positions[corners[0]])] = First(mesh.Positions[corners[1]]);
            next[First(mesh.Positions[corners[1]])] = First(mesh.Positions[corners[2]]);
        }
        return [.. next.Keys.CountBy(First).Select(piece => piece.Value)];

        Vector3 First(Vector3 place)
        {
            while (next[place] != place) place = next[place] = next[next[place]];
            return place;
        }
    }
}
