/*
 * Catches misspelt column names by comparing a table's header with a built-in list of names.
 * Table.Header calls Meant for each column it has read and turns an answer into a fault, which
 * refuses the table. The list is parsed once, before the first lookup: a further indented line is
 * joined to the one above, then each line is split at its colon and at single spaces. So a table
 * may be listed only once, and a line needs a colon followed by a space. Slips measures how far
 * two names are apart.
 */
namespace Osmer.Content.Tables;

/// <summary>The columns that the viewer and the builder read. A misspelt one would else just be missing, and its values with it.</summary>
internal static class KnownColumns
{
    /// <summary>
    /// The limit is inclusive. Two letters swapped count as two slips, since each of them is wrong
    /// in its place, so "lable" is still recognised as "label". Any name of one or two letters is
    /// within two slips of "id" or "no", so a higher limit would soon tie longer unrelated names to
    /// the short ones.
    /// </summary>
    private const int MostSlips = 2;

    /// <summary>A line for each table; what is indented below it belongs to it.</summary>
    private static readonly Dictionary<string, string[]> OfTables = """
        ChoiceConditions: choiceid name modelnames
        CranialNerve: btnsId roma_name cn_name en_name root fibres lujing fenbu skin description btn_name nerveroot xianwei_models xianwei_btns group1_1
        PC_CirculatorySystem: sm_name kind place sm_ch_name sm_en_name sm_description relativedName
        acu_bzgd: id modelName videoChName
        acu_erxue_relation: id acu_name quyu_name
        acu_fault_rgb: id no name fy_name r g b description rgb_key
        acu_group: id group_no group_name noun_no noun_name label_a neibuxunxun yincangzhedang
        acu_jl_buwei: jl_id jl_no type jl_name label_a noun_desc neibuxunxun huangdineijing binghou zhuzhi gejue fenbu yincangzhedang qiu_list jingbie
            jingjing luomai pibu jiepou line_model_list line_hight_model_list yundonggongneng zishigongneng linchuangwenti
        acu_noun: noun_no noun_name jl_list menu_type menu_list
        acu_noun_submodel: id no qiu zhen mingpai
        acu_submodel: id name acu_name code qiu zhen mingpai zhouwei acu_camera is_jinxue pilin_jirou pilin_shenjin pilin_jinmai pilin_dongmai
            poumian_no poumian_rgb_no dingwei zhuzhi caozuo texing guijing
        check_error: sm_name remark
        check_submodel: sm_name sm_ch_name right_menu_name
        duanceng_layer_info: layer_no icon_url shuipingmian_y ct_model_name ct_struct_model_list duanceng_up_list camera_params_up duanceng_down_list camera_params_down
        duanceng_relation: ct_kuang_name duanceng_up_model_name duanceng_down_model_name
        fbx_tool_models: fbx_name blueform_name model_name model_parent_name parent update_time is_delete
        nerve_conduction_relation: nerveConductionId nerveConductionVideoNo videoNo nounNo nerveConductionStageTime cameraParams showModelList menuName menuType
        osmer_anim_dy_range: am_no dy_start dy_end dy_type dy_unit update_time is_delete
        osmer_anim_dye_menu: dye_id dye_name dye_model_mat_suffix icon_url update_time is_delete
        osmer_anim_info: am_no am_ch_name camera_params_L camera_params_R start_time end_time is_play is_loop range yundongguanjie description
            dye_menu_id_list dye_menu_model_list tendon_list tpose track_list icon_url update_time db_versions is_delete
        osmer_anim_relation: id am_no am_ch_name parent_id part_sort update_time is_delete
        part_mat: part_name type normal_mat higtlight_mat translucent_mat
        repeat_submodel: sm_name rm_name layer
        res_classify: res_fy_id res_fy_name res_fy_icon_url sort select_icon_url
        res_model_parent: id name ch_name en_name parent_name load_model_list description seen place sort
        res_oral_poumian: part model_type plane layers text id sm_name model_name camera_params
        res_relation: id sm_name rw_ids update_time
        res_web: rw_id title content icon_url res_fy_id type update_time is_delete
        srch_action: action muscles
        srch_keyword: res_name res_type keyword_list keyword_pinyin keyword_cqlszx
        srch_organ: known place organs
        srch_organ_word: kind means words
        srch_place: place kind parts
        srch_point: code
        srch_res: res_name app_id app_name res_no classify is_charge res_icon res_type moudle_name combo_code search_type
        srch_word: kind means words
        trigger_relation: name ch_name en_name parent_name type trigger_no_list
        trigger_submodel: trigger_no ch_name en_name muscle place seen pain trigger_id tenton_quyu camera_params noun_no hide_muscle height_muscle
        update_data_logcat: execute_sql mac_address update_time noun_no add_model old_model new_model delete_model
        veva_RightMenuData: id rm_id layer_no model_list rm_name blueform_list
        veva_anim_dynamic_range: dy_id dy_no dy_start dy_end dy_type dy_unit
        veva_anim_info: am_no am_ch_name am_icon_url am_description stage_no_list am_stage_visible is_single_frame is_play is_loop is_mirror tpose_list track_list
        veva_anim_joint: joint_id joint_no joint_ch_name joint_condition camera_params menu_data_id_list
        veva_anim_menu_data: menu_data_id menu_data_no menu_no menu_contain_state model_list
        veva_anim_menu_info: menu_id menu_no menu_ch_name menu_icon_url
        veva_anim_stage: stage_id stage_no stage_ch_name joint_id_list audio_url equip_list start_end_time dy_id_list camera_params range
        veva_blueform: blueform_name model_name
        veva_bzjg: area type sm_ch_name sm_en_name description box_set id sm_name model_no img_url r g b camera_params high_r high_g high_b res_fy_id
            rgb split_name pengzhuangkuang kong_color load_model_list add_time
        veva_file_download: id ref_name file_name parts file_size file_type down_url platform local_dic version_no update_time db_versions
        veva_gjdh: id guanjie des names camera_params
        veva_gupen_animation: am_id am_no am_ch_name camera_params_L camera_params_R range am_unit am_type_text description suoduanji_list
            yanchangji_list other_model_list am_start_text am_end_text guanzhuangmian_model_name shizhuangmian_model_name shuipingmian_model_name url
            tpose
        veva_jg_muscle_tantou: id jg_muscle_no jg_tantou_no camera_params
        veva_jg_noun_muscle: id jg_muscle_noun jg_muscle_no jg_muscle_ch_name jg_muscle_am_no camera_params
        veva_jg_tantou_info: id name jg_tantou_no jg_descrip_img_url jg_description jg_shengxiangtu_img_url jg_shengxiangtu_description jg_location_video_url default_name am_no
        veva_kaya_info: id nevel_no kay_ch_name kaya_no place from skin skin_from kayawu zhengzhuang yinxiangbuwei_no camera_params quyu_camera_params
        veva_kaya_nerve: id nevel_no ch_name from load_nerve load_muscle muscle info noun_no camera_params dingwei_video_url
        veva_model_part: sm_name part_name
        veva_noun: id nounNo nounName submodelList camera_params secondLoad sceneType rm_list rm_layerlist_list layer_list camParentRot camParentPos
            rm_repeat collection_b nounType cameraDistance business_list function_type update_time is_delete label
        veva_noun_relation: relationNo nounNo is_delete update_time
        veva_noun_relation_3d: appid_3d noun_zentor
        veva_pc_search: sm_name ch_name
        veva_relation_model_3d: model_name_3d model_name_zentor
        veva_rgb: muscle ch_name en_name start_desc stop_desc start_share stop_share tendon start_areas stop_areas mod_name load_model_list stop_model
            stop_highlight_model stop_camera_params start_model start_highlight_model start_camera_params qr qb qg zr zb zg qrgb zrgb
            s_load_model_list q_load_model_list camera_params
        veva_rgb_split_img: split_id split_name x y width rgb split_type material_name pengzhuangkuang
        veva_right_menu: rm_id rm_name normal_img
        veva_submode_parent: parent parent_ch_name model_list
        veva_submodel: sm_name sm_ch_name sm_en_name sm_description right_menu_name layer partion_name rm_id position parent layer_parent_name
            support_solo label update_time is_delete
        veva_submodel_relation: sm_name related_models
        veva_tab_version: id tab_name version remark update_time
        veva_tempt_bookmark: tempt_book_id tempt_book_mkdata tempt_book_time tempt_book_nounNo
        veva_yoga_description: am_id am_no am_ch_name jr_name jr_description
        zsmx_mark_info: name ch_name en_name parent_name sort place nounNo icon_url camera_params description
        levels: title view type among
        """.ReplaceLineEndings("\n").Replace("\n    ", " ").Split('\n')
        .Select(line => line.Split(": ")).ToDictionary(line => line[0], line => line[1].Split(' '));

    /// <summary>The known column of a table that an unknown one is probably meant to be: spelt nearly the same, and not there itself.</summary>
    public static string? Meant(string table, string column, IReadOnlyList<TableColumn> present)
    {
        // An English column is judged by the name of the column it translates, because the list
        // holds no names with the suffix: "title@en" in levels is looked up as "title" and
        // accepted.
        column = column.Replace(TableColumn.English, "");
        // Null means there is nothing to report. Tables that aren't in the list are not checked,
        // so authors can add their own. Both lookups are exact about upper and lower case:
        // "nounno" in veva_noun is not known here and goes on to the comparison below.
        if (!OfTables.TryGetValue(table, out var known) || known.Contains(column)) return null;
        // A known column that the header already has is no candidate, so an extra column may
        // resemble it: in levels, "titles" is accepted beside "title" but reported when "title" is
        // absent. Case is ignored, so "nounno" is 0 slips from "nounNo". The first candidate
        // within the limit wins, not the nearest, so the order of the list matters: in
        // veva_anim_dynamic_range with neither present, "dy_n" gives "dy_id" at 2 slips before
        // "dy_no" at 1.
        return known.Where(other => present.All(one => one.Name != other)).FirstOrDefault(other => Slips(column.ToLowerInvariant(), other.ToLowerInvariant()) <= MostSlips);
    }

    /// <summary>How many letters are wrong, missing or too many.</summary>
    private static int Slips(string text, string other)
    {
        // This is the edit distance, kept in a single row. Cell j holds the slips between the
        // letters of text read so far and the first j letters of other. Before any letter is read,
        // that takes j additions, so for "label" the row starts as 0 1 2 3 4 5.
        int[] row = [.. Enumerable.Range(0, other.Length + 1)];
        for (var i = 1; i <= text.Length; i++)
        {
            // The cell diagonally above the next one. It has to be saved before the row is
            // overwritten, as nothing else keeps the values of the previous letter.
            var before = row[0];
            // Against no letters of other, all i letters read so far are too many.
            row[0] = i;
            // The cheapest of three ways: match or replace a letter (before), drop one of text
            // (the old row[j]), or add one of other (row[j - 1], already new). The right side is
            // worked out before either assignment, so before receives the old row[j] for the next
            // step. For "lable" against "label", the fourth letter turns 3 2 1 0 1 2 into 4 3 2 1
            // 1 1, and the fifth ends the row with 2.
            for (var j = 1; j <= other.Length; j++) (before, row[j]) = (row[j], Math.Min(before + (text[i - 1] == other[j - 1] ? 0 : 1), Math.Min(row[j], row[j - 1]) + 1));
        }

        // The last cell covers both names in full. With an empty text the loop doesn't run, and
        // this is the length of other.
        return row[^1];
    }
}
