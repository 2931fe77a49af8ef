/*
 * Builds the scene of one trigger point and checks which muscles it shows alone and among the
 * others. The relation is chosen first, then the scene is built, laid over the open view and run
 * until its models are there. Only then does its model view answer for the parts.
 */
using Osmer.Special;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

/// <summary>The scene of one trigger point. Those without a scene have tests of their own.</summary>
public sealed class TriggerSceneTests
{
    [Fact]
    public void A_point_is_shown_on_its_own_muscle_and_among_all_others_without_those_that_cover_it()
    {
        // Outer is the muscle to hide for A_L and Deep the one to show; Other is named by neither
        // column, so it tells the two modes apart.
        using var bench = new NerveBench("PLAIN", """
            create table trigger_submodel (trigger_id integer, en_name text, ch_name text, tenton_quyu text, camera_params text, trigger_no text, noun_no text,
                hide_muscle text, height_muscle text);
            insert into trigger_submodel (trigger_id, trigger_no, hide_muscle, height_muscle) values (1, 'A_L', 'Outer', 'Deep');
            create table trigger_relation (name text, ch_name text, en_name text, parent_name text, trigger_no_list text, type text);
            insert into trigger_relation (name, parent_name, trigger_no_list, type) values ('leaf', '', 'A_L', 'area');
            insert into veva_noun (id, nounNo, sceneType, is_delete, submodelList, secondLoad) values (90, 'QUYU0001', 'CFD', 'n', '{"Deep":0,"Outer":0,"Other":0}', 'JR,CFD-TONGQU');
            """);
        bench.AddSet("CFD-TONGQU", "A_L", "A_TONGQU_L");
        bench.AddSet("JR", "Outer", "Deep", "Other");
        // The choice has to come before the scene is built, since the scene is given no point of
        // its own.
        CFDDefined.GetInstance().ChangeTriggerRelation(CFDRelationDefined.GetInstance().GetTriggerRelationInfoByName("leaf", CfdType.area));
        var scene = new ViewScene(SceneFeatures.Current.RecipeOf("CFDSecondScene"), CFDModelView.SecondView, PPTRkeyMode.CopyPTT);
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay);
        // Models come in after the scene is added, so its view is read only once it runs.
        bench.Views.WaitFor(() => scene.State == OsmerSceneState.Run);
        bench.Views.Settle();

        var view = (CFDModelView)scene.modelViewList[0];
        Assert.Equal("Deep", Shown());
        view.SetJrVisibleOnSingCfd(true);
        // Other joins in, while Outer stays away even now because it covers the point.
        Assert.Equal("Deep Other", Shown());

        // Sorted by name, so the result does not depend on the order of the dictionary.
        string Shown() => string.Join(' ', view.CurrentModelData.Where(part => part.Value.isActive).Select(part => part.Key).Order());
    }
}
