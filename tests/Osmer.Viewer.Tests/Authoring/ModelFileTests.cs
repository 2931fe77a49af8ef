/*
 * Checks what happens to the content databases when a model file is replaced by one with other
 * parts, and when sheets of corrections are taken in. A ModelFileChanges compares the file's
 * stored parts with the new ones, collects the choices made through Split, AddModelToView and
 * paste, and writes them in Finish; TakeSheets writes at once. The constructor lays the same
 * tables into the Chinese and the English database, and AssertBoth demands the same result from
 * both.
 */
using Osmer.Authoring;
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Authoring;

public sealed class ModelFileTests : IDisposable
{
    /// <summary>
    /// Of the views, SHOWN and FADED hold the part Old in ordinary states. The others must be left
    /// alone by a split: ODD has an unusual state, MOVING another scene type, GONE is deleted, and
    /// ALIKE only has a part whose name contains Old.
    /// </summary>
    private const string Tables = """
        delete from veva_noun; delete from veva_submodel;
        alter table veva_noun add column label text;
        create table fbx_tool_models (fbx_name text, blueform_name text, model_name text, model_parent_name text, parent text, update_time text, is_delete text);
        create table update_data_logcat (execute_sql text, mac_address text, update_time text, noun_no text, add_model text, old_model text, new_model text, delete_model text);
        create table veva_right_menu (rm_id integer, rm_name text);
        create table veva_RightMenuData (id integer primary key, rm_id integer, layer_no integer, model_list text, rm_name text, blueform_list text);
        create table repeat_submodel (sm_name text, rm_name text, layer integer);
        insert into veva_noun (nounNo, sceneType, is_delete, submodelList) values
            ('SHOWN', 'MODELS', 'n', '{"Old":-1,"Kept":-1}'), ('FADED', 'ACU', 'N', '{"B":0,"Old":1}'), ('ODD', 'MODELS', 'n', '{"Old":20}'),
            ('MOVING', 'MUSCLE_ANIMATION', 'n', '{"Old":-1}'), ('GONE', 'MODELS', 'y', '{"Old":-1}'), ('ALIKE', 'MODELS', 'n', '{"VeryOld":-1}');
        insert into fbx_tool_models (fbx_name, model_name, is_delete) values ('set_1', 'Old', 'N'), ('set_1', 'Kept', 'N'), ('other', 'Old', 'N');
        insert into veva_blueform values ('set_1', 'Kept');
        insert into veva_right_menu values (1, '骨骼'), (10, '泌尿');
        insert into veva_RightMenuData (rm_id, layer_no, model_list, rm_name) values (1, 1, 'Kept', '骨骼');
        insert into repeat_submodel values ('Twice', '骨骼', 1);
        insert into veva_submodel (sm_name, sm_ch_name, sm_en_name, sm_description, right_menu_name, rm_id, layer, partion_name) values
            ('Kept', '留', 'Kept', 'about it', '骨骼', 1, 1, 'head'), ('Old', '旧', 'Old', '', '骨骼', 1, 1, 'head')
        """;

    private readonly SampleContent content = new();

    public ModelFileTests()
    {
        foreach (var path in Both) SampleContent.Run(path, Tables);
    }

    private string[] Both => [content.ChinesePath, content.EnglishPath];

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("/home/a/set_1.FBX")]
    [InlineData(@"C:\models\set_1.fbx")]
    public void A_split_part_is_replaced_in_its_state_in_both_languages_and_only_once(string path)
    {
        // Reading the view once beforehand makes sure that the same read at the end would reveal
        // an answer kept from before the change.
        Assert.Contains("Old", UpdateDataTools.GetNounDbData("SHOWN")!.submodelList);
        var changes = new ModelFileChanges(path, ["Kept", "A", "B"]);
        // Old is missing from the new file and thus the single part to deal with, while A and B
        // are new and free; Kept is in both and needs no choice.
        foreach (var target in changes.FreeModels) ModelFileChanges.Split(Assert.Single(changes.OperaList), target);
        changes.TakeFreeModels();
        changes.Finish();
        // The second call must add nothing; a repeated write would show as further rows in the
        // tables checked below.
        changes.Finish();

        // The new parts inherit Old's state, -1 in SHOWN and 1 in FADED. B was already in FADED
        // with 0 and keeps that, so only A is added there.
        AssertBoth("""{"Kept":-1,"A":-1,"B":-1} {"B":0,"A":1} {"Old":20} {"Old":-1} {"Old":-1} {"VeryOld":-1}""", $"select submodelList as v from veva_noun");
        // Old is marked deleted under the other file too, and the new parts remember it as their
        // parent.
        AssertBoth("Old:Y Kept:N Old:Y AOld:N BOld:N", $"select model_name || ifnull(model_parent_name, '') || ':' || is_delete as v from fbx_tool_models");
        AssertBoth("Kept A B", $"select model_name as v from veva_blueform where blueform_name = 'set_1'");
        Assert.DoesNotContain("Old", UpdateDataTools.GetNounDbData("SHOWN")!.submodelList);
        Assert.Equal("SHOWN:Old>A,B FADED:Old>A,B", Read(content.ChinesePath, $"""
            select noun_no || ':' || old_model || '>' || new_model as v from update_data_logcat
            where mac_address = {UpdateDataTools.GetMacAddress()} and update_time = {PublicTools.GetUpdateTime()} and execute_sql like '%''' || noun_no || '''%'
            """));
    }

    [Fact]
    public void New_parts_join_their_views_and_a_pasted_list_is_a_copy()
    {
        var changes = new ModelFileChanges("set_1.fbx", ["Kept", "A", "B"]);
        changes.TakeFreeModels();
        var (a, b) = (changes.FreeModels[0], changes.FreeModels[1]);
        var views = FbxToolAddModelToVevaNoun.GetInstance();
        // Without a state the search also returns ODD, but still no deleted or animated view and
        // none where the name is only part of a longer one.
        Assert.Equal(["SHOWN", "FADED", "ODD"], views.GetNounDefinitionsByModelName("Old", null).Select(view => view.NounNo));
        var faded = views.GetNounDefinitionsByModelName("Old", "默认透明");
        ModelFileChanges.AddModelToView(a, faded, "默认透明");
        changes.CopyCurrentData(a);
        changes.PasteCurrentData(b);
        // A is changed after its list was pasted to B. B must keep the state that was copied, so
        // FADED ends with 1 for B and -3 for A.
        ModelFileChanges.AddModelToView(a, faded, "默认高亮");
        changes.Finish();

        AssertBoth("""{"Kept":-1} {"B":1,"A":-3}""", $"select submodelList as v from veva_noun limit 2");
        Assert.Equal("A:>默认高亮 B:0>默认透明", Read(content.ChinesePath, $"select add_model || ':' || old_model || '>' || new_model as v from update_data_logcat where add_model != ''"));
    }

    [Fact]
    public void A_failure_in_the_middle_changes_nothing_and_can_be_tried_again()
    {
        // The trigger lets the work begin and then refuses the update of one view in the English
        // database only, so changes already made in both have to be taken back.
        SampleContent.Run(content.EnglishPath, "create trigger refuse before update on veva_noun when old.nounNo = 'FADED' begin select raise(abort, 'no'); end");
        var changes = new ModelFileChanges("set_1.fbx", ["Kept"]);
        Assert.Throws<InvalidDataException>(changes.Finish);
        AssertBoth("0 0", $"select count(*) as v from update_data_logcat union all select count(*) from fbx_tool_models where is_delete = 'Y'");
        AssertBoth("""{"Old":-1,"Kept":-1}""", $"select submodelList as v from veva_noun limit 1");

        SampleContent.Run(content.EnglishPath, "drop trigger refuse");
        // The same object is finished again once the trigger is gone, so a failed Finish must not
        // count as done.
        changes.Finish();
        AssertBoth("""{"Kept":-1} {"B":0}""", $"select submodelList as v from veva_noun limit 2");
    }

    [Fact]
    public void Sheets_are_corrected_reported_and_written()
    {
        var findings = new ModelFileChanges("set_1.fbx", []).TakeSheets(
            Sheet("sm_name,sm_ch_name,sm_en_name,partion_name,right_menu_name,layer,is_delete\nKept,留,Stays,l_KNEE,1,1\nA,甲,First,head,泌尿,1\nB,乙,Second,nowhere,无,x\nOld,,,,,, Y "),
            Sheet("nounNo,submodelList\nSHOWN,\"{\"\"A\"\": 1，\n\"\"Kept\"\": -1,}\"\nFADED,{oops\nNONE,{}"));

        // Two findings are mere notes and five are errors, yet errors do not stop the rows that
        // can be used from being written.
        Assert.Equal([false, false, true, true, true, true, true], findings.Select(finding => finding.IsError));
        // L_knee comes from l_KNEE and the menu name from its number 1, and the description
        // missing from the sheet survives. B is stored without a menu id because its menu is
        // unknown, and Old is gone because " Y " counts as yes.
        AssertBoth("L_knee/骨骼/1/about_it head/泌尿/10/ nowhere/无//", $"select partion_name || '/' || right_menu_name || '/' || rm_id || '/' || replace(ifnull(sm_description, ''), ' ', '_') as v from veva_submodel");
        // In the English database the column sm_ch_name holds the English name.
        Assert.Equal(["留 甲 乙", "Stays First Second"], Both.Select(path => Read(path, $"select sm_ch_name as v from veva_submodel")));
        // The menu lists are built anew: Kept is joined by Twice from repeat_submodel and by
        // set_1, the blueform that contains it. B has no menu and appears nowhere.
        AssertBoth("Kept,Twice,Am_Kept/set_1 A/", $"select model_list || '/' || blueform_list as v from veva_RightMenuData");
        // The full-width comma, the line break and the trailing comma in SHOWN's list are mended,
        // whereas FADED's unreadable text leaves the old list in place.
        AssertBoth("""{"A":1,"Kept":-1} {"B":0,"Old":1}""", $"select submodelList as v from veva_noun limit 2");
    }

    [Fact]
    public void A_wrong_second_sheet_takes_the_first_one_back()
    {
        var changes = new ModelFileChanges("set_1.fbx", []);
        // The first sheet is valid and would delete Old; the second lacks the expected columns,
        // and its failure must undo that deletion.
        Assert.Throws<InvalidDataException>(() => changes.TakeSheets(Sheet("sm_name,is_delete\nOld,y"), Sheet("view,list")));
        AssertBoth("Kept Old", $"select sm_name as v from veva_submodel");
        Assert.Throws<ArgumentException>(() => UpdateDataTools.UpdateNounSubList("veva_noun; drop table veva_noun", "{}", "SHOWN"));
    }

    /// <summary>
    /// Empty values are left out and the rest joined by spaces, so a row without a value does not
    /// show in the expected text.
    /// </summary>
    private static string Read(string path, SqlStatement query) => string.Join(' ', DatabaseFiles.Current[path].Run(query).Select(row => row["v"]).Where(value => value.Length > 0));

    private void AssertBoth(string expected, SqlStatement query) => Assert.All(Both, path => Assert.Equal(expected, Read(path, query)));

    private string Sheet(string text)
    {
        // A random name keeps two sheets of one test from overwriting each other.
        var path = Path.Combine(content.Viewer.Context.Files.Data, Path.GetRandomFileName());
        File.WriteAllText(path, text);
        return path;
    }
}
