/*
 * Looks up a muscle's origin and insertion rows, and the parts shown along with given structures.
 * Each related_models value is put into the result as it stands, with no check for duplicates.
 */
namespace Osmer.Viewer.Relations;

/// <summary>Reads origins and insertions of muscles from the content database.</summary>
public sealed class ResRgbDaoImpl : ResRgbDao
{
    /// <summary>
    /// The names match the fields of SSPContent.
    /// </summary>
    private static readonly string[] Columns =
    [
        "mod_name", "ch_name", "en_name", "load_model_list", "start_model", "qr", "qg", "qb",
        "stop_model", "zr", "zg", "zb", "start_desc", "stop_desc", "camera_params",
    ];

    public List<RowMap> QueryRgbByModName(string smName) =>
        [.. DBUtils._DBInstance().ExecuteQuery($"select * from veva_rgb where mod_name = {smName}").Select(row => new RowMap(row, Columns))];

    /// <summary>
    /// Rows "a,b" and "c" give ",a,b,c".
    /// </summary>
    public string getRelatedModelNames(IReadOnlyCollection<string> smNameList) => "," + string.Join(',', ReadRelated([.. smNameList]));

    /// <summary>
    /// The comma belongs to each row here, so no rows give an empty string instead of a lone comma.
    /// </summary>
    public string getRelatedModelNames(string smName) => string.Concat(ReadRelated([smName]).Select(names => "," + names));

    private static IEnumerable<string> ReadRelated(string[] names)
    {
        // The logged text only resembles the query: names are joined without quotes or brackets.
        osmer_log.osmer_write_log("select related_models from veva_submodel_relation where sm_name in " + string.Join(',', names));
        return DBUtils._DBInstance().ExecuteQuery($"select related_models from veva_submodel_relation where sm_name in {names}").Select(row => row["related_models"]);
    }
}
