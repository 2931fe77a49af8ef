using System.Numerics;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Osmer.Engine;
using Osmer.Viewer.Models;

namespace Osmer.Desktop.Tests;

/// <summary>Whatever is added to a view, toolbar and edges of the picture cut nothing off that ends in it.</summary>
public sealed class ViewFrameTests
{
    /// <summary>Views of a system, an organ or a region. Forearm, lower leg and spinal cord run out of three of them on purpose.</summary>
    private const string Whole = """
        SELECT nounNo, submodelList, camera_params FROM veva_noun
        WHERE (nounNo LIKE 'JCMXST%' OR nounNo LIKE 'NEIBU%' OR nounNo LIKE 'QUYU%' OR nounNo LIKE 'XZXT%') AND nounNo NOT IN ('QUYU009', 'QUYU0012', 'NEIBU006')
        """;

    private const string Standard = """{"parent_pos":{"x":0,"y":0,"z":-4.5},"parent_rot":{"x":0,"y":0,"z":0},"parent_scale":{"x":1,"y":1,"z":1},"child_pos":{"x":0,"y":0,"z":-4.5}}""";

    /// <summary>Boxes are a little larger than the parts in them, as soon as these are turned.</summary>
    private const float Little = 0.06f;

    /// <summary>What toolbar and systems leave of a window of 1280 by 800.</summary>
    private static readonly PictureRoom Room = new(new(-0.77f, -0.397f, 1.457f, 0.805f), new(-0.77f, -0.397f, 1.457f, 0.805f), -0.042f, 0.8f);

    private readonly record struct Part(string System, Vector3[] Corners);

    [Fact]
    public async Task Bones_muscles_and_organs_of_a_view_are_seen_whole()
    {
        // Every start brings the content up to date first.
        await ProgramRuns.Play("src/Features/Osmer.Challenge/challenge.txt");
        using var list = JsonDocument.Parse(File.ReadAllText(Path.Combine(ProgramRuns.Root, "build", "parts.json")));
        var parts = list.RootElement.GetProperty("Parts").EnumerateArray()
            .DistinctBy(part => part.GetProperty("Name").GetString())
            .ToDictionary(part => part.GetProperty("Name").GetString()!, part => new Part(part.GetProperty("System").GetString()!, Corners(part)));
        var world = new World();
        BodyStage.Build(world);
        using var content = new SqliteConnection($"Data Source={Path.Combine(ProgramRuns.Root, "build", "packaged", "db", "content_en.db")};Mode=ReadOnly;Pooling=False");
        content.Open();
        using var command = content.CreateCommand();
        command.CommandText = Whole;
        using var row = command.ExecuteReader();
        var cut = new List<string>();
        while (row.Read())
        {
            var states = JsonSerializer.Deserialize<Dictionary<string, int>>(row.GetString(1))!;
            var (fit, ending) = Fit(world, row.GetString(2) is { Length: > 0 } pose ? pose : Standard, states, parts);
            var seen = fit.Apply(ending);
            if (seen.Y < Room.Wide.Y - Little || seen.Top > Room.Wide.Top + Little || seen.X < Room.Wide.X - Little || seen.Right > Room.Wide.Right + Little) cut.Add($"{row.GetString(0)}: {seen}");
        }

        Assert.True(cut.Count == 0, string.Join('\n', cut));
    }

    /// <returns>The picture's framing, and where what ends in the view lies in the plain picture.</returns>
    private static (Framing Fit, Rect Ending) Fit(World world, string pose, Dictionary<string, int> states, Dictionary<string, Part> parts)
    {
        var models = BodyStage.EnsureModelParent(world).Transform;
        BodyPose.Apply(BodyPose.Read(pose)!, models.Entity.Parent!.Transform, models);
        var shown = states.Where(part => part.Value is not (0 or 4) && parts.ContainsKey(part.Key)).ToLookup(part => part.Value is 1 or 2, part => parts[part.Key]);
        var solid = (shown[false].Any() ? shown[false] : shown[true]).ToList();
        var ending = solid.FindAll(part => !PartSystems.LeadOn(part.System));
        var body = new BodyInPicture(Around(solid), Around(shown.SelectMany(part => part))) { Ending = ending.Count > 0 ? Around(ending) : null };
        return (PictureFit.Find(body, Room), body.Ending ?? body.Solid);

        Rect Around(IEnumerable<Part> some) => SeenParts.RectOf(Camera.Main(world)!.Project([.. some.SelectMany(part => part.Corners)], models.LocalToWorld))!.Value;
    }

    /// <summary>The world counts x to the body's right.</summary>
    private static Vector3[] Corners(JsonElement part)
    {
        var (low, high) = (Read("Lowest"), Read("Highest"));
        return [.. from x in new[] { low.X, high.X } from y in new[] { low.Y, high.Y } from z in new[] { low.Z, high.Z } select new Vector3(-x, y, z)];

        Vector3 Read(string corner) => part.GetProperty(corner) is var place ? new(Number(place, "X"), Number(place, "Y"), Number(place, "Z")) : default;

        static float Number(JsonElement place, string axis) => place.GetProperty(axis).GetSingle();
    }
}
