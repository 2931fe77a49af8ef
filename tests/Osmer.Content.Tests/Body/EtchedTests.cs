/*
 * Checks that a thin line over a ball of radius 30 turns into a cut 7 deep, and that its local
 * excerpt measures alike.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

public sealed class EtchedTests
{
    /// <summary>A line over the top of a ball.</summary>
    private static readonly Shape Ground = new Ball(default, new Vector3(30), 2),
        Line = new Tube([[-12, 27.5f, 0, 1], [0, 30, 0, 1], [12, 27.5f, 0, 1]]);

    [Fact]
    public void A_line_becomes_a_cleft_straight_down_to_its_depth()
    {
        var cleft = new Etched(Line, Ground, 7);
        var aside = Vector3.Normalize(new(8, 28.9f, 0));
        // Negative means inside the cleft, which reaches from radius 30 down to 23: 29 and 24 lie
        // in it, 22 is too deep.
        Assert.All([aside * 29, aside * 24], place => Assert.True(cleft.Distance(place) < 0));
        Assert.All([aside * 22, aside * 25 + new Vector3(0, 0, 2)], place => Assert.True(cleft.Distance(place) > 0));
    }

    [Fact]
    public void What_matters_near_a_place_is_the_same_there()
    {
        foreach (var drawn in new[] { Line, new Winding(Line, 2, 7) })
        {
            var whole = new Etched(drawn, Ground, 7);
            var centre = new Vector3(2, 26, 1);
            var near = whole.Near(centre, 4);
            for (var i = 0; i < 60; i++)
            {
                // The factor i / 60 keeps the places less than 4 from the centre, within the
                // radius given to Near.
                var place = centre + 4 * Vector3.Normalize(new(MathF.Sin(i), MathF.Cos(i * 1.7f), MathF.Sin(i * 2.3f))) * (i / 60f);
                Assert.Equal(whole.Distance(place), near.Distance(place), 0.01f);
            }
        }
    }
}
