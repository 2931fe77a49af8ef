/*
 * Checks that views saved on an earlier body still fit today's: BodyChange compares the bones in
 * the snapshot with those in the database, and SeenParts and EarlierPieces use the result to move
 * a close look or a cut piece. Snapshot bones are in millimetres, database positions in metres, so
 * the hand goes from -40 to -0.08, which is 0.04 m down.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Tests.Models;

namespace Osmer.Viewer.Tests.Scene;

/// <summary>The hand of the body has sunk by 40 mm since a view was saved; its head stands where it stood.</summary>
public sealed class BodyChangeTests : IDisposable
{
    private static readonly Vector3 Head = new(0, 0.8f, 0), Hand = new(-0.2f, -0.04f, 0);

    private readonly PartsFixture body = new(moreRows: "insert into veva_submodel (sm_name, position) values ('EGu', '(0, 0.8, 0)'), ('DiSanZhangGu_L', '(0.2, -0.08, 0)');");
    private readonly allMarkCompress shot = new() { bones = new() { ["EGu"] = [0, 800, 0], ["DiSanZhangGu_L"] = [200, -40, 0] } };

    public void Dispose() => body.Dispose();

    [Fact]
    public void What_was_fixed_to_the_hand_goes_along_and_what_was_at_the_head_stays()
    {
        var change = BodyChange.Since(shot);
        // At gives the shift at a place, not the new place. Both hands sink, although the snapshot
        // names a bone of one side.
        Assert.Equal([0f, -0.04f, -0.04f], new[] { Head, Hand, Hand with { X = 0.2f } }.Select(place => MathF.Round(change.At(place).Y, 3)));
        Assert.True(BodyChange.Since(new allMarkCompress { bones = BodyChange.Today }).IsNone);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_close_look_at_the_hand_still_shows_it_in_the_middle(bool isOfHead)
    {
        var models = body.View.ModelOperatorHandle!.modelParent.Transform;
        var camera = Camera.Main(body.World)!;
        var place = SeenParts.PlaceOf(camera, models.ToWorld(isOfHead ? Head : Hand));
        // Scale 4 with the offset -4 * place puts that place at zero, the middle. After Follow the
        // same must hold for where the part lies now.
        var seen = SeenParts.Follow(new SeenRoom(new Rect(place.X - 0.1f, place.Y - 0.1f, 0.2f, 0.2f), new Framing(4, -4 * place)), BodyChange.Since(shot), models);
        var now = SeenParts.PlaceOf(camera, models.ToWorld(isOfHead ? Head : Hand - new Vector3(0, 0.04f, 0)));
        Assert.Equal(0, seen.Framing.Apply(now).Length(), 0.005f);
    }

    [Fact]
    public void Pieces_of_the_hand_lie_where_it_lies_although_the_centre_of_their_part_is_another()
    {
        var home = body.View.FindHome("Arm")!.Value;
        // The corners are relative to the home of the part, so home is added again to the fitted
        // position.
        var piece = new PieceShape("Arm", new Solid(new Mesh([Hand - home, Hand - home + Vector3.UnitX * 0.001f, Hand - home + Vector3.UnitY * 0.001f], [0, 1, 2])), null);
        shot.touch_Params = body.View.GetModelPosition();
        // Its centre lay 10 mm beside today's.
        var place = body.View.ModelOperatorHandle!.modelParent.Transform.ToWorld(home + new Vector3(0.01f, 0, 0));
        shot.mdatas = [new modelState { N = "Arm", T = "1,0,1,0", Loc = PublicTools.Vector2vecotor(place) }];
        var fitted = EarlierPieces.Fit([piece], shot, body.View)[0].Solid!.Surface.Positions[0] + home;
        // The saved centre moves the piece by 0.01 and the change of the body lowers it by 0.04:
        // (-0.2, -0.04, 0) becomes (-0.19, -0.08, 0).
        Assert.Equal(0, Vector3.Distance(Hand + new Vector3(0.01f, -0.04f, 0), fitted), 0.001f);
    }
}
