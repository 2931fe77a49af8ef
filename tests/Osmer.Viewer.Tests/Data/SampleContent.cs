/*
 * Builds a `TestViewer` and fills its two SQLite databases with the same tables and nearly the
 * same rows, so that tests can read, change and compare known content. The constructor fixes the
 * order: the viewer first, then the API and the paths, and only then the files at those paths.
 * `Run` writes through a connection of its own, apart from the viewer's, and also serves tests
 * that add tables later. `Dispose` closes the viewer's databases before the viewer itself.
 */
using Microsoft.Data.Sqlite;

namespace Osmer.Viewer.Tests.Data;

/// <summary>A viewer with two small content databases, the Chinese one and its English twin.</summary>
public sealed class SampleContent : IDisposable
{
    /// <summary>
    /// The nouns cover the awkward cases: one number twice, `is_delete` as `n`, `N`, `y` and null,
    /// and a name with both kinds of quotes, where the doubled apostrophe in SQL stands for one.
    /// </summary>
    private const string Tables = """
        create table veva_noun (id integer primary key, nounNo text, camera_params text, camParentRot text, camParentPos text, nounName text,
            rm_list text, rm_layerlist_list text, rm_repeat text, collection_b text, nounType text, submodelList text, cameraDistance text,
            layer_list text, secondLoad text, sceneType text, business_list text, function_type text, is_delete text, update_time text);
        create table veva_submodel (sm_name text, sm_ch_name text, sm_en_name text, sm_description text, right_menu_name text, layer integer,
            partion_name text, rm_id integer, position text, parent text, layer_parent_name text, support_solo text, label text, update_time text, is_delete text);
        create table veva_tab_version (id integer, tab_name text, version integer, remark text, update_time text);
        create table veva_blueform (blueform_name text, model_name text);
        create table veva_file_download (id integer, ref_name text, file_name text, file_type text, down_url text, platform text, local_dic text,
            file_size text, version_no text, update_time text, db_versions text);
        insert into veva_noun (id, nounNo, nounName, sceneType, is_delete) values
            (1, 'V1', 'old', 'MODELS', 'n'), (2, 'V1', 'new', 'MODELS', 'N'), (3, 'O''Neil "V"', 'quoted', 'MODELS', 'n'),
            (4, 'GONE', 'gone', 'MODELS', 'y'), (5, 'EMPTY', 'empty', 'MODELS', null);
        insert into veva_tab_version values (1, 'veva_noun_update', 0, '', 'T0');
        """;

    public SampleContent(IHostLink? host = null)
    {
        Viewer = new TestViewer(host);
        Api.Init();
        PublicData.instance!.DefinePath();
        ChinesePath = PublicData.instance.dbPath;
        // The last three characters, the ending, give way to `_en.db`: `x.db` becomes `x_en.db`.
        EnglishPath = ChinesePath[..^3] + "_en.db";
        Directory.CreateDirectory(Path.GetDirectoryName(ChinesePath)!);
        // Both databases have the same `sm_name`, but another `sm_ch_name`, which tells a test
        // which of the two was read.
        Run(ChinesePath, Tables + "insert into veva_submodel (sm_name, sm_ch_name, layer) values ('GuGu_L', '股骨', 2);");
        Run(EnglishPath, Tables + "insert into veva_submodel (sm_name, sm_ch_name, layer) values ('GuGu_L', 'Femur', 2);");
    }

    public TestViewer Viewer { get; }

    public string ChinesePath { get; }

    public string EnglishPath { get; }

    /// <summary>Writes behind the viewer's back, as another program would.</summary>
    public static void Run(string path, string sql)
    {
        // Without pooling, disposing the connection really closes the file, so no handle stays
        // open between the viewer's own uses.
        using var connection = new SqliteConnection($"Data Source={path};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = $"pragma synchronous = off; begin; {sql}; commit;";
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        DBUtils._DBInstance().CloseAllDB();
        Viewer.Dispose();
    }
}
