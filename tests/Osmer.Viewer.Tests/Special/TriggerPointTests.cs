/*
 * Covers trigger points from their tables up to the view that the host controls. The relation
 * tests ask the definition classes directly, while the view tests open POINTS, send selectCFD and
 * backCFD, and read the visible parts through Seen. Model sets arrive later than the call that
 * asks for them, so a test settles the bench before it looks.
 */
using Osmer.Special;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Data;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

/// <summary>Two trigger points, their relations, and their view without a scene.</summary>
public sealed class TriggerPointTests : IDisposable
{
    private readonly AreaBench bench = new();

    public TriggerPointTests()
    {
        // The parents form a ring: root lies under leaf, leaf under top, and top under root. C_L
        // is listed but has no row of its own, and "both" belongs to two kinds.
        SampleContent.Run(bench.Views.Content.ChinesePath, """
            create table trigger_submodel (trigger_id integer, en_name text, ch_name text, tenton_quyu text, camera_params text, trigger_no text, noun_no text,
                hide_muscle text, height_muscle text);
            insert into trigger_submodel (trigger_id, trigger_no, hide_muscle, height_muscle) values (1, 'A_L', 'Outer', 'Deep'), (2, 'B_L', '', 'Outer');
            create table trigger_relation (name text, ch_name text, en_name text, parent_name text, trigger_no_list text, type text);
            insert into trigger_relation (name, parent_name, trigger_no_list, type) values
                ('root', 'leaf', '', 'area'), ('top', 'root', 'C_L', 'area'), ('leaf', 'top', 'B_L,A_L', 'area'), ('other', 'top', 'B_L', 'scheme'),
                ('both', 'root', 'A_L', 'area,scheme'), ('Back', '', 'B_L', 'pifu');
            insert into veva_noun (id, nounNo, sceneType, is_delete, submodelList, secondLoad) values (90, 'POINTS', 'CFD', 'n', '{"Arm":-1}', 'GG');
            """);
        // Drops the text held for veva_noun, so that the POINTS row added above is found.
        DefinedManager.RemoveText("veva_noun");
        bench.AddSet("ChuFaDianPF", "Back");
        bench.AddSet("CFD-TONGQU", "A_L", "B_L", "A_TONGQU_L", "B_TONGQU_L");
        bench.AddSet("JR", "Outer", "Deep");
        bench.AddSet("integumentary_3", "Skin");
    }

    /// <summary>
    /// Names the visible parts in the fixed order of this list. A part that is not loaded counts as
    /// unseen, and so does an active one whose entity is switched off higher up.
    /// </summary>
    private static string Seen => string.Join(' ', "Back A_L A_TONGQU_L B_L B_TONGQU_L Outer Deep Skin".Split(' ')
        .Where(name => ModelControll.AllParts.GetValueOrDefault(name) is { isActive: true, Entity.ActiveInHierarchy: true }));

    public void Dispose() => bench.Dispose();

    /// <summary>
    /// The relation leaf lists B_L before A_L, but the points come in table order. The relation top
    /// names only C_L, so its list is empty.
    /// </summary>
    [Theory]
    [InlineData("leaf", CfdType.area, "A_L B_L", "A_L")]
    [InlineData("top", CfdType.area, "", null)]
    [InlineData("both", CfdType.scheme, "A_L", null)]
    [InlineData("Back", CfdType.pifu, "B_L", null)]
    public void A_relation_lists_its_points_in_the_order_of_the_table(string name, CfdType kind, string points, string? current)
    {
        var relation = CFDDefined.GetInstance().ChangeTriggerRelation(CFDRelationDefined.GetInstance().GetTriggerRelationInfoByName(name, kind))!;
        Assert.Equal((points, current), (string.Join(' ', relation.triggerSubmodelList!.Select(point => point.trigger_no)), relation.currentSubmodel?.trigger_no));
    }

    [Fact]
    public void A_tree_has_one_kind_and_a_ring_of_parents_ends()
    {
        // "other" lies under top but is a scheme, so it is left out. The children of leaf would be
        // root again, and Tell ends only because the list is cut there.
        Assert.Equal("top(leaf()) both()", Tell(CFDRelationDefined.GetInstance().GetTriggerRelationInfoByParentName("root", CfdType.area)));

        static string Tell(List<trigger_relation> level) => string.Join(' ', level.Select(relation => $"{relation.name}({Tell(relation.children)})"));
    }

    [Fact]
    public void The_host_shows_a_point_and_the_skin_again()
    {
        bench.Views.Open("POINTS");
        bench.Views.Settle();
        Assert.Equal("Back", Seen);
        bench.Views.Command("selectCFD", "A_L");
        // The row of A_L names Deep to be shown and Outer to be hidden, and the skin makes way.
        Assert.Equal("A_L A_TONGQU_L Deep", Seen);
        bench.Views.Command("selectCFD", "unknown");
        // An unknown point changes nothing; the last one stays.
        Assert.Equal("A_L A_TONGQU_L Deep", Seen);
        bench.Views.Command("selectCFD", "B_L");
        Assert.Equal("B_L B_TONGQU_L Outer", Seen);
        bench.Views.Command("backCFD");
        // The skin returns and the point goes, but the muscle Outer stays in view.
        Assert.Equal("Back Outer", Seen);
    }

    [Fact]
    public void What_arrives_after_leaving_is_given_back_and_the_next_visit_works()
    {
        var loader = Viewer.Loader.LoadBlueform.instance!;
        CFDControll.instance.initmodel();
        // Leaves before anything has settled, so the sets are still on their way when the visit
        // ends.
        CFDControll.instance.ExitCFD();
        bench.Views.Settle();
        // The outer skin stays loaded, while the two sets of the trigger points must be gone.
        Assert.True(loader.FindAssetLoaded("integumentary_3"));
        Assert.False(loader.FindAssetLoaded("CFD-TONGQU") || loader.FindAssetLoaded("ChuFaDianPF"));
        // A second visit has to load the returned sets again and begin as a first one does.
        bench.Views.Open("POINTS");
        bench.Views.Settle();
        Assert.Equal("Back", Seen);
    }
}
