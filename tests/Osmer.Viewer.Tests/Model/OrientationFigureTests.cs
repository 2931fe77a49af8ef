/*
 * Tests the small figure that shows which regions of the body the selected parts belong to. The
 * constructor builds a figure of three regions and hands it to XiaoRenModelView, while the rows
 * given to the fixture assign parts to regions. Tests then select, turn or reset the body, and
 * read from the figure's models what is lit and how it stands. The last test covers the little
 * map, which stores and returns lists of region names.
 */
using System.Numerics;
using Osmer.Orientation;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Tests.Models;

public sealed class OrientationFigureTests : IDisposable
{
    private static readonly string[] Regions = ["L_upperarm", "L_thigh", "chest"];

    /// <summary>
    /// Arm, Head_1 and Head_2 share one region and Leg has another. The rows give Rib none, so
    /// choosing it lights nothing.
    /// </summary>
    private readonly PartsFixture body = new(isLandscape: true, moreRows: """
        update veva_submodel set partion_name = 'L_upperarm' where sm_name in ('Arm', 'Head_1', 'Head_2');
        update veva_submodel set partion_name = 'L_thigh' where sm_name = 'Leg';
        insert into veva_noun (id, nounNo, nounName, sceneType, submodelList, secondLoad, is_delete)
            values (12, 'XIAOREN', 'figure', 'MODELS', '{"L_upperarm":-1,"L_thigh":-1,"chest":-1}', '', 'n');
        """);

    private readonly XiaoRenModelView figure;

    public OrientationFigureTests()
    {
        figure = body.View.Scene.modelViewList.OfType<XiaoRenModelView>().Single();
        var set = new Entity(body.World, "XIAOREN", figure.ModelOperatorHandle!.modelParent);
        foreach (var region in Regions)
        {
            // Large enough to fill the main camera's picture.
            var piece = new Entity(body.World, region, set);
            piece.AddComponent(new MeshDrawing { Mesh = MeshShapes.Ball(0.4f, 8) });
            piece.AddComponent(new MeshCollider { Mesh = MeshShapes.Ball(0.4f, 8) });
            piece.AddComponent<Model>();
        }
        // Added when the pieces already hang below the set, and before the figure takes the set
        // over.
        set.AddComponent<ADDModelANDcollider>();
        figure.ShowModelbyAsset(set);
    }

    /// <summary>
    /// Names come in the order of Regions, whatever the order of selection, so the expected texts
    /// don't depend on the steps.
    /// </summary>
    private string Lit => string.Join(' ', Regions.Where(region => figure.CurrentModelData[region].isSeleted));

    public void Dispose() => body.Dispose();

    /// <summary>
    /// Without multi, a new choice replaces the old one; with it, choosing a part again drops it.
    /// In the last case the Arm is dropped, but Head_1 keeps their common region lit: a region goes
    /// dark only when none of its parts is selected.
    /// </summary>
    [Theory]
    [InlineData("Arm", "L_upperarm")]
    [InlineData("Arm Leg", "L_thigh")]
    [InlineData("Arm Rib", "")]
    [InlineData("Arm beside", "")]
    [InlineData("Arm undo", "")]
    [InlineData("Arm beside undo", "L_upperarm")]
    [InlineData("Arm multi Leg", "L_upperarm L_thigh")]
    [InlineData("Arm multi Leg Arm", "L_thigh")]
    [InlineData("Arm multi Head_1 Arm", "L_upperarm")]
    public void The_regions_of_the_selection_are_lit(string steps, string lit)
    {
        body.Do(steps);
        Assert.Equal(lit, Lit);
    }

    [Fact]
    public void It_takes_part_records_too_turns_with_the_body_and_is_reset_with_it()
    {
        body.View.SendMessageInScene(FunctionID.All, SceneMessageCMD.RefreshXiaoRenSelectState, new List<Model> { body.View.CurrentModelData["Leg"] });
        Assert.Equal("L_thigh", Lit);
        // A way of 360 turns the body by 90 degrees at a quarter of a degree for each unit, and
        // the figure must follow to -90, read as 270.
        body.View.Functions.OfType<RotationFunction>().Single().rotation(default, new Vector3(360, 0, 0));
        var place = figure.ModelOperatorHandle!.newEntita.Transform;
        Assert.Equal(270, place.Euler.Y, 0.01f);
        // One reset sent to the body must both darken the figure and turn it back upright.
        body.Send(SceneMessageCMD.Reset);
        Assert.Equal(("", Quaternion.Identity), (Lit, place.Rotation));
    }

    [Fact]
    public void No_ray_meets_it()
    {
        // The pieces have colliders, yet a ray towards the figure's place must pass them and meet
        // the background, so the figure can't catch a click.
        Assert.True(body.World.Rays.Cast(new Ray(Vector3.Zero, figure.ScrrenLocation), out var hit));
        Assert.Equal(Background.Tag, hit.Entity.Tag);
    }

    [Fact]
    public void A_snapshot_after_a_restored_one_stores_what_is_lit()
    {
        var map = ViewerContext.Current.Neighbours.LittleMap;
        map.SetLittleMapState(false, ["head"]);
        // The second list replaces the first: "head" must not turn up in what is stored.
        map.SetLittleMapState(false, ["chest", "neck"]);
        Assert.Equal(["chest", "neck"], map.GetLittleMapState());
    }
}
