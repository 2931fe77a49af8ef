/*
 * Prepares the tables from which the tabs are read and links contents to a structure. Create has
 * to run once for each database before Relate. Relate takes the number before the first comma of
 * each content, so "1, '', 'x'" contributes 1 to the comma-separated rw_ids of the structure. A
 * number used again replaces the earlier content, also for structures that already refer to it.
 * The strings go into the SQL as they stand, so callers supply the quotes.
 */
using Osmer.Viewer.Tests.Data;

namespace Osmer.Viewer.Tests.Info;

/// <summary>The tables behind the tabs of a structure, with the classifications of every kind of tab.</summary>
internal static class TabContent
{
    /// <summary>
    /// The order of this list has no effect on the rank, which Create computes from the number.
    /// </summary>
    private static readonly (int Id, string Name)[] Classifications =
    [
        (190, "简介"), (173, "解剖结构"), (174, "骨性标志"), (185, "形态分部"), (176, "动作"), (177, "起止点"), (178, "血供"), (179, "神经"),
        (199, "断面"), (203, "功能"), (204, "拉伸"), (205, "锻炼"), (401, "位置"), (402, "形态"),
    ];

    /// <summary>
    /// The rank is 1000 minus the number: 401 gets 599 and so sorts before 190 with 810. The icon
    /// names are built from the number too, which lets a test tell whose icon it got.
    /// </summary>
    public static void Create(string path) => SampleContent.Run(path, $"""
        create table res_classify (res_fy_id integer, res_fy_name text, res_fy_icon_url text, sort integer, select_icon_url text);
        create table res_relation (sm_name text, rw_ids text);
        create table res_web (rw_id integer primary key, title text, content text, icon_url text, res_fy_id integer, type text);
        create table veva_bzjg (id integer, sm_name text, sm_ch_name text, sm_en_name text, model_no text, img_url text, r text, g text, b text,
            description text, camera_params text, high_r text, high_g text, high_b text, type text, res_fy_id text);
        create table veva_rgb (mod_name text, ch_name text, en_name text, load_model_list text, start_model text, qr text, qg text, qb text,
            stop_model text, zr text, zg text, zb text, start_desc text, stop_desc text, camera_params text);
        create table res_oral_poumian (id integer, sm_name text, model_name text, model_type text, camera_params text);
        insert into res_classify values {string.Join(',', Classifications.Select(entry => $"({entry.Id}, '{entry.Name}', 'icon{entry.Id}', {1000 - entry.Id}, 'on{entry.Id}')"))};
        """);

    /// <summary>Adds contents: number, title, text, icon, classification and type, as SQL values.</summary>
    public static void Relate(string path, string structure, params string[] contents) => SampleContent.Run(path, $"""
        insert into res_relation values ('{structure}', '{string.Join(',', contents.Select(content => content.Split(',')[0]))}');
        insert or replace into res_web values {string.Join(',', contents.Select(content => $"({content})"))};
        """);
}
