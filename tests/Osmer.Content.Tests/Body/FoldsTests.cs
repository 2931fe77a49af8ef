/*
 * Checks the furrows that Folds lays over a ball of radius 30, first in strict order beside a
 * drawn furrow, then with chance at work. A negative distance means inside a furrow, a positive
 * one means ridge or ground below.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

public sealed class FoldsTests
{
    private const float Breadth = 10, Radius = 30;

    private static readonly Shape Ground = new Ball(default, new Vector3(Radius), 2);

    [Fact]
    public void Ridges_lie_side_by_side_along_a_drawn_furrow()
    {
        var folds = Around(unrest: 0);
        for (var turn = 0; turn < 12; turn++)
        {
            // Furrows repeat every 10 mm, so the ridges between them are sought 5 mm to either
            // side of the drawn one.
            Assert.All([0, Breadth, -Breadth], away => Assert.True(folds.Distance(Place(turn, away, below: 1)) < 0, $"no furrow {away} mm from the drawn one, {turn}"));
            Assert.All([Breadth / 2, -Breadth / 2], away => Assert.True(folds.Distance(Place(turn, away, below: 1)) > 1, $"no ridge {away} mm from the drawn furrow, {turn}"));
            Assert.True(folds.Distance(Place(turn, 0, below: 8)) > 0);
        }
    }

    [Fact]
    public void Left_to_chance_they_fill_the_surface_all_the_same()
    {
        var folds = Around(unrest: 1);
        // Equal steps in height cover equal areas of a sphere, and the steady turn spreads the
        // places around it, so the share counted below is a share of the surface.
        var places = Enumerable.Range(0, 2000).Select(i => (Height: 1 - (i + 0.5f) / 1000, Angle: i * 2.39996f))
            .Select(at => (Radius - 0.5f) * new Vector3(MathF.Sqrt(1 - at.Height * at.Height) * MathF.Cos(at.Angle), at.Height, MathF.Sqrt(1 - at.Height * at.Height) * MathF.Sin(at.Angle)));
        Assert.InRange(places.Count(place => folds.Distance(place) < 0) / 2000f, 0.2f, 0.5f);
        // Nowhere is a bare field: a furrow is never much farther than the breadth of a fold.
        Assert.All(places, place => Assert.Contains(places, other => Vector3.Distance(place, other) < Breadth * 0.9f && folds.Distance(other) < 0));
    }

    private static Folds Around(float unrest)
    {
        var drawn = new Blend();
        // Adding all below 0.1 and cutting all below -0.1 leaves a slab 0.2 thick, which meets the
        // ball along its equator.
        drawn.Put(Blend.Join.Add, new HalfSpace(new(0, 0.1f, 0), Vector3.UnitY), 0);
        drawn.Put(Blend.Join.Cut, new HalfSpace(new(0, -0.1f, 0), Vector3.UnitY), 0);
        return new Folds(Ground, drawn, Breadth, 1.8f, 7, Breadth / 8, unrest);
    }

    /// <summary>Beneath the surface, so far from the equator.</summary>
    private static Vector3 Place(int turn, float away, float below)
    {
        // An arc divided by the radius is an angle: 10 mm on the ball of 30 is 0.33 radians.
        var (sin, cos) = MathF.SinCos(away / Radius);
        return (Radius - below) * new Vector3(cos * MathF.Cos(turn), sin, cos * MathF.Sin(turn));
    }
}
