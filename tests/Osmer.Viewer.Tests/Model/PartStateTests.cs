/*
 * Puts a ModelControll registry and its Model parts through hiding, fading, selecting, isolating
 * and loading, on a small scene with its own content tables. The constructor writes the table that
 * joins the two heads, loads one set and gives its three parts the state index -1, so a test
 * begins with them shown. xUnit makes a new instance for each test and each data row, so no state
 * passes from one to the next. Tests change parts through the registry or through a Model, then
 * read flags, looks and colliders.
 */
using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Models;

/// <summary>Two heads of one muscle and a bone that stands for itself, as the registry has them.</summary>
public sealed class PartStateTests : IDisposable
{
    private readonly SampleContent content = new();
    private readonly ModelControll registry;
    private readonly Model long_head;
    private readonly Model short_head;
    private readonly Model bone;

    public PartStateTests()
    {
        // The rows join the two heads under one parent. GuGu_L has no row here, which is why it
        // stands for itself in the tests below.
        SampleContent.Run(content.ChinesePath, """
            create table veva_submode_parent (parent text, parent_ch_name text, model_list text);
            insert into veva_submode_parent values ('Biceps', '肱二头肌', 'Biceps_L_01,Biceps_L_02');
            insert into veva_submodel (sm_name, parent) values ('Biceps_L_01', 'Biceps'), ('Biceps_L_02', 'Biceps');
            """);
        registry = content.Viewer.Root.AddComponent<ModelControll>();
        // Loading enters the parts in allModelData under the names of their entities, so the
        // lookups below work only after this call.
        registry.incrementInitModel(MakeSet("JR", "Biceps_L_01", "Biceps_L_02", "GuGu_L"), true, true);
        long_head = registry.allModelData["Biceps_L_01"];
        short_head = registry.allModelData["Biceps_L_02"];
        bone = registry.allModelData["GuGu_L"];
        // GetCurrentModelData takes the wanted index of each part by name, and InitModelState then
        // puts the parts into these states; tests that set a whole state call the two in this
        // order.
        registry.GetCurrentModelData("""{"Biceps_L_01":-1,"Biceps_L_02":-1,"GuGu_L":-1}""");
        registry.InitModelState();
    }

    private MeshCollider ColliderOfBone => bone.Entity.Get<MeshCollider>()!;

    [Theory]
    // index, shown, faded, lit, can be hit, lasting switch of the collider
    [InlineData(-3, true, false, true, true)]
    [InlineData(-2, true, false, false, true)]
    [InlineData(-1, true, false, false, true)]
    [InlineData(0, false, false, false, false)]
    [InlineData(1, true, true, false, true)]
    [InlineData(2, true, true, false, false)]
    [InlineData(3, true, false, false, false)]
    [InlineData(4, false, false, false, false)]
    [InlineData(7, true, false, false, true)]
    public void A_state_index_says_how_a_part_stands_and_whether_rays_hit_it(int index, bool shown, bool faded, bool lit, bool hit)
    {
        // The part starts at -1, so without this step the row for -1 would change nothing. Coming
        // from the faded state 1, each index must also clear what the last one left, such as the
        // alpha of 0.28.
        bone.resetState(1);
        bone.resetState(index);

        Assert.Equal(index, bone.current_state_index);
        Assert.Equal((shown, faded, lit), (bone.isActive, bone.isTranslucent, bone.isSeleted));
        Assert.Equal(shown, bone.Entity.ActiveInHierarchy);
        // IsActiveAndEnabled needs both a switched-on collider and an active entity. Hidden parts,
        // as at 0, fail by the entity alone, while 2 and 3 are shown and so fail by the collider's
        // own switch.
        Assert.Equal(hit, ColliderOfBone.IsActiveAndEnabled);
        Assert.Equal(faded ? 0.28f : 1f, bone.Entity.Get<MeshDrawing>()!.Look.Alpha);
        // This flag is what tells -2 from -1, as the other columns are the same for both.
        Assert.Equal(index == -2, bone.isBackground);
    }

    [Fact]
    public void A_collider_that_was_switched_off_stays_off_until_it_is_switched_on()
    {
        // State 3 shows the part with its collider off. Hiding and showing must keep that switch,
        // or a part that was made untouchable would take hits again after its next return.
        bone.resetState(3);
        bone.BecomeHide();
        bone.BecomeDisplay();
        Assert.False(ColliderOfBone.Enabled);
        bone.BecomeEnableCollider();
        Assert.True(ColliderOfBone.IsActiveAndEnabled);
    }

    [Fact]
    public void The_heads_of_a_muscle_come_and_go_together()
    {
        long_head.BecomeHide();
        Assert.Equal((false, 0), (short_head.isActive, short_head.current_state_index));
        Assert.True(bone.isActive);

        // Showing either head brings both back, which gives the single hide below two visible
        // heads to start from.
        short_head.BecomeDisplay();
        // BecomeSingleHide is the way round the group: it takes one head off, leaves the other,
        // and doesn't turn the state index to 0 as BecomeHide does.
        long_head.BecomeSingleHide();
        Assert.Equal((false, true), (long_head.isActive, short_head.isActive));
        Assert.Equal(-1, long_head.current_state_index);
    }

    [Fact]
    public void A_part_that_is_loaded_later_joins_its_group()
    {
        long_head.BecomeHide();
        // The parent of the short head is the whole first set, so the long head and the bone go
        // with it. The heads then come back in two sets, the short one first, and must find each
        // other whichever is there before the other.
        registry.decrementInitModel(short_head.Entity.Parent!);
        registry.incrementInitModel(MakeSet("Second", "Biceps_L_02"), true, true);
        registry.incrementInitModel(MakeSet("First", "Biceps_L_01"), true, true);
        registry.allModelData["Biceps_L_01"].BecomeDisplay();
        Assert.True(registry.allModelData["Biceps_L_02"].isActive);
        // Loading a set that has nothing to do with the muscle must not break the tie between its
        // heads.
        registry.incrementInitModel(MakeSet("Again", "GuGu_L"), true, true);
        registry.allModelData["Biceps_L_01"].BecomeHide();
        Assert.False(registry.allModelData["Biceps_L_02"].isActive);
    }

    [Fact]
    public void A_bulk_change_leaves_what_one_by_one_would_leave()
    {
        // The heads are given different states, and the later entry wins for both: -1 and then 0
        // hides the pair. The bone at 1 is faded but still active.
        registry.GetCurrentModelData("""{"Biceps_L_01":-1,"Biceps_L_02":0,"GuGu_L":1}""");
        registry.InitModelState();
        Assert.Equal((false, 0), (long_head.isActive, long_head.current_state_index));
        Assert.False(long_head.Entity.ActiveSelf);
        Assert.True(bone.Entity.ActiveSelf);

        // The same two states in the other order end with -1, so now the pair is shown. The order
        // of entries in the text therefore matters for grouped parts.
        registry.GetCurrentModelData("""{"Biceps_L_02":0,"Biceps_L_01":-1}""");
        registry.InitModelState();
        Assert.Equal((true, -1), (short_head.isActive, short_head.current_state_index));
        Assert.True(short_head.Entity.ActiveSelf);
    }

    [Fact]
    public void Selected_comes_before_faded_before_dyed()
    {
        // The three effects are put on in an order other than their rank, so the look must come
        // from the rank and not from what was applied last.
        bone.ApplyModel(ModelOperaType.DyeXt);
        bone.ApplyModel(ModelOperaType.Highlight);
        bone.ApplyModel(ModelOperaType.Transparent);
        Assert.Equal(PartMaterials.Standard.Highlight!.Value.Faded() with { ShinesThrough = false, Glow = 4 }, Look());
        bone.ApplyModel(ModelOperaType.CancelHighlight);
        Assert.Equal(PartMaterials.Standard.Translucent, Look());
        // The cursor's colour is only passing: when it goes, the look is worked out again from the
        // effects that still hold, here the fading.
        bone.ApplyModel(ModelOperaType.OverCursor);
        bone.ApplyModel(ModelOperaType.CancelOverCursor);
        Assert.Equal(PartMaterials.Standard.Translucent, Look());
        // The dye was kept beneath the other two effects all along and shows once both are gone.
        bone.ApplyModel(ModelOperaType.CancelTansparent);
        Assert.Equal(PartLook.Own.Dyed(Design.PartColour("synergist")!.Value), Look());
        bone.ApplyModel(ModelOperaType.DyeYd);
        Assert.Equal(PartLook.Own.Dyed(Design.PartColour("primeMover")!.Value), Look());
        bone.ApplyModel(ModelOperaType.CancelDye);
        Assert.Equal(PartLook.Own, Look());

        PartLook Look() => bone.Entity.Get<MeshDrawing>()!.Look;
    }

    [Fact]
    public void What_a_view_is_about_stays_glass_after_a_tap_the_mouse_and_a_snapshot()
    {
        // Glass is a lasting look with an alpha of 0.5, not the 0.28 of ordinary fading, so the
        // two can be told apart below.
        bone.StayGlass();
        var glass = Look();
        Assert.Equal(0.5f, glass.Alpha);
        bone.ApplyModel(ModelOperaType.Highlight);
        bone.ApplyModel(ModelOperaType.CancelHighlight);
        Assert.Equal(glass, Look());
        bone.ApplyModel(ModelOperaType.OverCursor);
        bone.ApplyModel(ModelOperaType.CancelOverCursor);
        Assert.Equal(glass, Look());
        // State -1 would make another part solid and state 1 would fade it to 0.28; a part that
        // stays glass must come out of both with its own look.
        bone.resetState(-1);
        bone.resetState(1);
        Assert.Equal(glass, Look());

        PartLook Look() => bone.Entity.Get<MeshDrawing>()!.Look;
    }

    [Fact]
    public void Hiding_the_others_and_fading_are_undone_by_the_second_press()
    {
        // State -3 lights the bone, which makes it the selection; the two heads are the others.
        bone.resetState(-3);
        registry.HideOthers();
        Assert.Equal((true, false, false), (bone.isActive, long_head.isActive, short_head.isActive));
        registry.HideOthers();
        Assert.Equal((true, true, true), (bone.isActive, long_head.isActive, short_head.isActive));

        registry.Fade();
        Assert.Equal(0.28f, bone.Entity.Get<MeshDrawing>()!.Look.Alpha);
        // The second press must give back the highlight and not the part's plain look, because the
        // bone is still selected.
        registry.Fade();
        Assert.Equal(PartMaterials.Standard.Highlight, bone.Entity.Get<MeshDrawing>()!.Look);

        // The long head is faded before the button is used. The second press may undo only what
        // the first one did, so the short head becomes solid again and the long head stays faded.
        long_head.BecomeTranslucent();
        registry.FadeOthers();
        Assert.Equal((false, true, true), (bone.isTranslucent, long_head.isTranslucent, short_head.isTranslucent));
        registry.FadeOthers();
        Assert.Equal((false, true, false), (bone.isTranslucent, long_head.isTranslucent, short_head.isTranslucent));
    }

    [Fact]
    public void What_a_menu_has_taken_off_does_not_come_back_with_the_others()
    {
        string[] muscle = [long_head.Entity.Name, short_head.Entity.Name];
        bone.resetState(-3);
        // One full round of fading comes first, so that a list of parts left over from it would
        // show itself if a later round brought the muscle back.
        registry.FadeOthers();
        registry.FadeOthers();
        registry.ChangeModelShowStateByName(muscle, false);
        registry.FadeOthers();
        Assert.False(long_head.isActive);
        registry.FadeOthers();

        // The muscle has to be visible again, or HideOthers would have nothing of it to hide and
        // to bring back.
        registry.ChangeModelShowStateByName(muscle, true);
        registry.HideOthers();
        // The menu takes the muscle off while HideOthers already hides it. The second press must
        // leave it out, though it was among the parts that the first press took away.
        registry.ChangeModelShowStateByName(muscle, false);
        registry.HideOthers();
        Assert.False(long_head.isActive);
    }

    [Fact]
    public void A_part_stays_until_every_menu_entry_that_shows_it_is_off_and_it_is_not_selected()
    {
        string[] names = ["GuGu_L"];
        // Showing is counted for each part: two calls that show it less one that hides it leave
        // one, so the bone stays.
        registry.ChangeModelShowStateByName(names, true);
        registry.ChangeModelShowStateByName(names, true);
        registry.ChangeModelShowStateByName(names, false);
        Assert.True(bone.isActive);
        // The last entry now goes while the bone is selected. The selection keeps it visible, and
        // orphanList remembers it as a part that no entry shows any more.
        registry.selection_scene_model_name.Add(bone);
        registry.ChangeModelShowStateByName(names, false);
        Assert.True(bone.isActive);
        Assert.Equal([bone], registry.orphanList);
    }

    [Fact]
    public void A_whole_state_comes_in_slices_and_a_newer_one_takes_its_place()
    {
        var names = Enumerable.Range(0, 120).Select(number => $"Rib_{number}").ToArray();
        registry.incrementInitModel(MakeSet("Many", names), true, true);
        registry.GetCurrentModelData("{" + string.Join(',', names.Select(name => $"\"{name}\":-1")) + "}");
        registry.InitModelState();
        // An empty state names no part, so all are to go. The call itself does only a first share
        // of the work, and the frames after it do the rest: from 71 to 21 is a slice of 50.
        ModelControllExtend.ModelShowStateByName1(registry, []);
        Assert.Equal(71, CountShown());
        content.Viewer.Frames();
        Assert.Equal(21, CountShown());

        // The newer state keeps the last 21 names, Rib_99 to Rib_119. If the older one went on as
        // well, it would hide the parts that are still left, and the count would fall below 21.
        ModelControllExtend.ModelShowStateByName1(registry, names[^21..].ToDictionary(name => name, _ => -1));
        content.Viewer.Frames(4);
        Assert.Equal((21, false), (CountShown(), ModelControllExtend.IsCanotClickLayerMenu(registry)));

        int CountShown() => registry.currentModelData.Values.Count(part => part.isActive);
    }

    [Fact]
    public void Parts_can_be_selected_by_typing_their_names()
    {
        var panel = content.Viewer.Root.AddComponent<SelectModelInPanel>();
        // When no typed name is known, confirming must change nothing; isolating an empty
        // selection would leave an empty picture.
        panel.OnInputEditEnd("nowhere");
        panel.Confirm();
        Assert.Equal((false, true), (registry.isISO, bone.isActive));

        // The empty entry between the commas and the unknown name are passed over, and the one
        // known name is selected and isolated.
        panel.OnInputEditEnd("GuGu_L,,nowhere");
        panel.Confirm();
        Assert.Equal([bone], registry.selection_scene_model_name);
        Assert.Equal((true, true, false), (registry.isISO, bone.isActive, long_head.isActive));
    }

    [Fact]
    public void A_set_that_is_unloaded_takes_only_its_own_parts_away()
    {
        // The twin has the same name as the bone, and the registry's tables are keyed by name.
        // Unloading must compare the parts themselves, or the twin would take the bone's entry
        // with it.
        var twin = MakeSet("Twin", "GuGu_L");
        registry.incrementInitModel(twin, true, true);
        registry.decrementInitModel(twin);
        Assert.Same(bone, registry.allModelData["GuGu_L"]);
        Assert.Same(bone, registry.currentModelData["GuGu_L"]);
        // This parent is the first set with all three parts, so nothing is left in either table.
        registry.decrementInitModel(bone.Entity.Parent!);
        Assert.Empty(registry.allModelData);
        Assert.Empty(registry.currentModelData);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Isolated_parts_come_to_the_middle_and_the_others_stay_away(bool isOfOtherSource)
    {
        var world = content.Viewer.World;
        // The table holds the place with x as 0.5, while the entity below stands at -0.5: the two
        // differ in the sign of x.
        DBUtils._DBInstance().ExecuteQuery($"update veva_submodel set position = '(0.5, 1, 2)' where sm_name = 'GuGu_L'");
        BodyStage.Build(world);
        var pivot = TouchController.instance.mMoveObject = world.Find("New Entita")!;
        TouchController.instance.IsCompatible3DModels = isOfOtherSource;
        // The turn and the scale of 3 make the test harder on purpose: the isolated part must
        // reach the same point in the world whatever pose the body had.
        pivot.Transform.LocalEuler = new Vector3(10, 90, 0);
        pivot.Transform.LocalScale = new Vector3(3);
        bone.Entity.Parent!.SetParent(pivot.Children[0], keepWorldPose: false);
        bone.Transform.LocalPosition = new Vector3(-0.5f, 1, 2);

        bone.resetState(-3);
        registry.ISO();
        Assert.True(Vector3.Distance(new Vector3(0, 0, -4.5f), bone.Transform.Position) < 1e-4f);
        Assert.Equal((true, false, false), (bone.isActive, long_head.isActive, short_head.isActive));
        registry.ISO();
        // Both must be false: the second call ends the isolation, but the heads that it took away
        // don't come back.
        Assert.False(registry.isISO || long_head.isActive);
    }

    [Fact]
    public void An_isolated_head_keeps_its_muscle()
    {
        // Only the long head is selected. The short head stays because it belongs to the same
        // muscle, and the bone alone is listed as hidden.
        registry.selection_scene_model_name.Add(long_head);
        registry.ISO();
        Assert.Equal((false, true, true), (bone.isActive, long_head.isActive, short_head.isActive));
        Assert.Equal([bone], registry.hidiGOList);
    }

    public void Dispose() => content.Dispose();

    /// <summary>
    /// Builds a set as the loader would hand it over: one parent, and beneath it a part for each
    /// name with a box to draw and to hit. ADDModelANDcollider is added last, when the parts are
    /// already its children. The names become the registry's keys.
    /// </summary>
    private Entity MakeSet(string name, params string[] parts)
    {
        var set = new Entity(content.Viewer.World, name);
        foreach (var part in parts)
        {
            var entity = new Entity(content.Viewer.World, part, set);
            var mesh = MeshShapes.Box(Vector3.One);
            entity.AddComponent(new MeshDrawing { Mesh = mesh });
            entity.AddComponent(new MeshCollider { Mesh = mesh });
            entity.AddComponent<Model>();
        }

        set.AddComponent<ADDModelANDcollider>();
        return set;
    }
}
