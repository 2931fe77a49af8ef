/*
 * Checks what scenes of trigger points, muscle origins and coloured bones draw, say or report to
 * the host. Each test first puts the rows for its scene into a bench. Three tests then go through
 * Open, which builds a scene from a recipe, lays it over the current one, waits until it runs and
 * returns its first view. The test of the colours only asks a scene's recipe, and the last one
 * drives the viewer by host messages. Orientation and the chosen relation are shared state, so
 * they are set before Open.
 */
using Osmer.Information;
using Osmer.Special;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Tests.Special;

/// <summary>The scenes of trigger points and of origins. The same without a scene have tests of their own.</summary>
public sealed class AreaSceneTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_point_is_shown_on_its_own_muscle_and_among_all_others_without_those_that_cover_it(bool isCovered)
    {
        // Two points, A_L and B_L, each come with a TONGQU part, but the relation 'leaf' lists
        // only A_L. Of the three muscles, A_L names Outer as the one to hide and Deep as its own;
        // Other has no part in the row.
        using var bench = new NerveBench("PLAIN", """
            create table trigger_submodel (trigger_id integer, en_name text, ch_name text, tenton_quyu text, camera_params text, trigger_no text, noun_no text,
                hide_muscle text, height_muscle text);
            insert into trigger_submodel (trigger_id, trigger_no, hide_muscle, height_muscle) values (1, 'A_L', 'Outer', 'Deep');
            create table trigger_relation (name text, ch_name text, en_name text, parent_name text, trigger_no_list text, type text);
            insert into trigger_relation (name, parent_name, trigger_no_list, type) values ('leaf', '', 'A_L', 'area');
            insert into veva_noun (id, nounNo, sceneType, is_delete, submodelList, secondLoad) values (90, 'QUYU0001', 'CFD', 'n', '{"Deep":0,"Outer":0,"Other":0,"A_L":3,"A_TONGQU_L":3,"B_L":3,"B_TONGQU_L":3}', 'JR,CFD-TONGQU');
            """);
        // The two set names are those that secondLoad lists, so the files must exist before the
        // scene opens.
        bench.AddSet("CFD-TONGQU", "A_L", "A_TONGQU_L", "B_L", "B_TONGQU_L");
        bench.AddSet("JR", "Outer", "Deep", "Other");
        // The choice is made before the scene opens and leaves both B parts out of the two results
        // below.
        CFDDefined.GetInstance().ChangeTriggerRelation(CFDRelationDefined.GetInstance().GetTriggerRelationInfoByName("leaf", CfdType.area));
        var view = (CFDModelView)Open(bench, "CFDSecondScene", CFDModelView.SecondView, isCovered);
        Assert.Equal("A_L A_TONGQU_L Deep", Shown());
        view.SetJrVisibleOnSingCfd(true);
        // Other joins in, but Outer stays away because hide_muscle still holds when the other
        // muscles are shown.
        Assert.Equal("A_L A_TONGQU_L Deep Other", Shown());

        // Sorting makes the result independent of the order of the parts in the tree.
        string Shown() => string.Join(' ', view.ModelOperatorHandle!.modelParent.GetAllInChildren<MeshDrawing>().Select(part => part.Entity.Name).Order(StringComparer.Ordinal));
    }

    /// <summary>Upright, the way out stands before the first tab.</summary>
    [Fact]
    public void The_same_tab_of_a_point_is_open_in_either_layout()
    {
        using var bench = new NerveBench("PLAIN", """
            create table trigger_submodel (trigger_id integer, en_name text, ch_name text, tenton_quyu text, camera_params text, trigger_no text, noun_no text,
                hide_muscle text, height_muscle text);
            create table trigger_relation (name text, ch_name text, en_name text, parent_name text, trigger_no_list text, type text);
            insert into veva_noun (id, nounNo, sceneType, is_delete, submodelList, secondLoad) values (90, 'QUYU0001', 'CFD', 'n', '{"Arm":0}', 'GG');
            """);
        var wide = Tabs(isWide: true);
        // Tabs count from zero, so 1 is "Second" in both layouts, even where another button comes
        // first in the row.
        wide.OpenTab = 1;
        var upright = Tabs(isWide: false);
        // Kept carries the state of the wide panel over to the upright one, which was opened
        // separately and has had no tab chosen.
        upright.Kept = wide.Kept;
        var row = Assert.IsType<UiList>(bench.Shown("MenuContentList"));
        // The tab is looked up by its title, as its place among the children differs between
        // layouts. Single also fails if no tab or more than one is selected.
        Assert.Equal("Second", row.Children.OfType<UiButton>().Single(tab => tab.Selected).Title);

        CFDModelMessageUIFunction Tabs(bool isWide)
        {
            // The orientation has to be set before the panel is made, because the layout under
            // test depends on it.
            UIManager.InitScreenOrientation(isWide);
            var panel = Open(bench, "CFDSecondScene", CFDModelView.SecondView).Functions.OfType<CFDModelMessageUIFunction>().Single();
            panel.SetMessageMode(ModeChooseType.SimpleAllMenu);
            panel.RefreshDetailInfo([.. from name in new[] { "First", "Second", "Third" } select new ModelMenu { res_fy_name = name, content = new TextContent { text = name } }], "", "");
            return panel;
        }
    }

    [Fact]
    public void The_panel_tells_the_origin_as_origin_and_the_insertion_as_insertion()
    {
        using var bench = new NerveBench("PLAIN", """
            create table veva_rgb_split_img (split_id integer, split_name text, x text, y text, width text, rgb text, split_type text, material_name text, pengzhuangkuang text);
            insert into veva_rgb_split_img (split_name, rgb, split_type, pengzhuangkuang) values ('biceps', '1', 'QZD', 'Q_1');
            create table veva_rgb (mod_name text, ch_name text, en_name text, qr text, qb text, qg text, zr text, zb text, zg text, start_desc text, stop_desc text,
                camera_params text, load_model_list text, start_model text, stop_model text, qrgb text, zrgb text, q_load_model_list text, s_load_model_list text);
            insert into veva_rgb (mod_name, ch_name, qrgb, zrgb, start_desc, stop_desc) values ('Head_1', 'biceps', '1', '2', 'scapula', 'radius');
            insert into veva_noun (id, nounNo, sceneType, is_delete, submodelList, secondLoad) values (90, 'ENDS', 'ALL_START_STOP', 'n', '{"Arm":-1,"Head_1":0}', 'GG,heads');
            """);
        // Q_1 leads to the split row of biceps with colour 1, which equals qrgb of Head_1, while
        // zrgb is 2. The click therefore falls on the origin's side.
        Open(bench, "QzdOsmerScene", "ENDS").ReceiveMessage(FunctionID.ModelClick, SceneMessageCMD.QzdSelect, "Q_1");
        bench.Views.Settle();
        // The two texts differ, so a swap of start_desc and stop_desc would show.
        Assert.Equal(("scapula", "radius"), (bench.TextOf("str_startpoint"), bench.TextOf("str_endpoint")));
    }

    [Theory]
    [InlineData("ALL_BONE_Form", "每种颜色是骨的一个部分")]
    [InlineData("ALL_BONE_SIGN", "可在体表摸到的骨性标志")]
    [InlineData("ALL_BONE_STRUCTRURE", "骨面上的结构")]
    [InlineData("CLD", "测量人体的基准点")]
    public void A_coloured_skeleton_says_what_its_own_colours_mean(string type, string hint)
    {
        using var bench = new NerveBench("PLAIN", $"insert into veva_noun (id, nounNo, sceneType, is_delete) values (90, 'BONES', '{type}', 'n');");
        var recipe = SceneFeatures.Current.RecipeOf("GXBZJGOsmerScene");
        // The scene is never built; it only serves as the argument for the conditions of the
        // recipe's lines.
        var scene = new ViewScene(recipe, "BONES", PPTRkeyMode.CopyPTT);
        // A line without a condition counts too, since null differs from false. Single demands
        // that exactly one hint is left for the type.
        var line = recipe.Views[0].Functions.Single(line => line.Class == "ViewHintFunction" && line.When?.Invoke(scene) != false);
        // Setting holds the number of a text as a string, so it is parsed before the lookup.
        Assert.Contains(hint, MultiLanguageSystem.Instance.GetTxtContent(int.Parse(line.Setting)));
    }

    [Fact]
    public void Of_several_landmarks_that_the_host_wants_in_a_row_only_the_last_has_a_title()
    {
        using var bench = new NerveBench("PLAIN", """
            create table veva_bzjg (id integer, sm_name text, sm_ch_name text, sm_en_name text, model_no text, r text, g text, b text, description text,
                camera_params text, high_r text, high_g text, high_b text, type text, rgb text, split_name text, pengzhuangkuang text, kong_color text, load_model_list text);
            """);
        bench.Views.Command("HomeBack");
        var heard = bench.Views.Hear(() =>
        {
            foreach (var bone in new[] { "Arm", "Leg", "Arm", "Leg" })
            {
                // With three dollar signs only triple braces insert a value, and the other braces
                // stay as JSON. For Arm the inner list reads {'Arm':-1}, in single quotes because
                // it lies within a quoted string.
                var data = $$$"""{"veva_bzjg":{"sm_name":"{{{bone}}}","type":"BZ"},"veva_noun":{"submodelList":"{'{{{bone}}}':-1}"}}""";
                VexaMessageManager.Instance!.onRNMessage(TestHost.Frame("chooseGXBZ", data));
                // Just one frame passes between requests, so the next one doesn't wait for the
                // title of the one before.
                bench.Views.Content.Viewer.Frames(1);
            }

            // Leg is also the second request, but the wait begins after all four are sent, so it
            // is the last one that must have settled its title.
            bench.Views.WaitFor(() => SceneManagement.instance.getCurrentScene() is { SceneNoun: "Leg", OwesTitle: false });
        });
        // Four requests yield a single title; one for an earlier bone would lengthen this string.
        Assert.Equal("openSubScene title", heard);
    }

    /// <param name="isCovered">It isn't seen until it has loaded, as when another page lies over it.</param>
    private static BaseModelView Open(NerveBench bench, string recipe, string view, bool isCovered = false)
    {
        var scene = new ViewScene(SceneFeatures.Current.RecipeOf(recipe), view, PPTRkeyMode.CopyPTT);
        scene.SceneBuild();
        SceneManagement.instance.AddScene(scene, AddScentType.Overlay);
        // This comes after the scene is added and before the wait, so a covered scene goes through
        // its loading while inactive.
        scene.SceneRoot.SetActive(!isCovered);
        bench.Views.WaitFor(() => scene.State == OsmerSceneState.Run);
        bench.Views.Settle();
        // A covered scene is uncovered only after it has settled, so callers see what loading out
        // of sight has left. For the others this changes nothing.
        scene.SceneRoot.SetActive(true);
        return scene.modelViewList[0];
    }
}
