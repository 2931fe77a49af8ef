/*
 * Answers lookups by name or number and makes small writes to veva_blueform. Table lookups run SQL
 * on the database of the current language and shape the rows through Maps, FileInfo or a row
 * reader; a part's position and menu come from the definitions of SubmodelDefined instead. Values
 * put into the interpolated texts travel as values of the SqlStatement, so they need no quotes.
 */
using System.Globalization;

namespace Osmer.Core.Data;

/// <summary>Answers from the content database of the current language.</summary>
public sealed partial class DbUpdateDaoImpl : DbUpdateDao
{
    /// <summary>Marks of the animated copies of a part.</summary>
    private static readonly string[] AnimationPrefixes = ["kangfu_rig_", "NvXing_GuPen_jirou_rig_", "Yoga_"];

    /// <summary>
    /// Looked up at each use, and its File follows the language, so nothing here holds on to one
    /// database.
    /// </summary>
    private static DBUtils Database => DBUtils._DBInstance();

    public void clearVevaBlueform(string blueformName) =>
        Database.ExecuteQuery($"delete from veva_blueform where blueform_name = {blueformName}");

    /// <summary>
    /// Doesn't look for an existing pair; clearVevaBlueform removes all rows of an asset before it
    /// is filled anew.
    /// </summary>
    public void insertVevaBlueform(string blueformName, string modelName) =>
        Database.ExecuteQuery($"insert into veva_blueform (blueform_name, model_name) values ({blueformName}, {modelName})");

    public List<Dictionary<string, string>> GetNounList() =>
        Maps(Database.ExecuteQuery($"SELECT * FROM veva_noun where sceneType='MODELS1'"), "nounNo", "submodelList");

    /// <summary>
    /// The query sets no order, so the last row is the last one that the database happens to
    /// return.
    /// </summary>
    public string GetBlueformNameBySmName(string modelName) =>
        Database.ExecuteQuery($"select blueform_name from veva_blueform where model_name = {modelName}") is { Count: > 0 } rows
            ? rows[^1]["blueform_name"]
            : "";

    public DownloadFileInfo? getDownloadFileInformation(string assetname) => GetDownloadFileInformations([assetname]).FirstOrDefault();

    public List<DownloadFileInfo> GetDownloadFileInformations(IReadOnlyList<string> assetNames) =>
        [.. Database.ExecuteQuery($"select * from veva_file_download where ref_name in {assetNames} and platform = {Api.GetPlatform()}").Select(FileInfo)];

    /// <summary>
    /// An empty position is answered as null, like an unknown part, so callers have one case to
    /// test.
    /// </summary>
    public string? selectModelPosition(string centerModelName) =>
        SubmodelDefined.GetInstance().GetDefByName(centerModelName)?.position is { Length: > 0 } position ? position : null;

    /// <summary>
    /// Brings the name of an animated copy back to the part's own before the lookup:
    /// "Yoga_TunZhongJi01_L" loses its mark, becomes "TunZhongJi_L" and gives that part's rm_id.
    /// The marks must go first, because the halves are compared as whole names.
    /// </summary>
    public int GetModelType(string modelName)
    {
        // Replace takes a mark out wherever it stands in the name, not only at the start. The loop
        // variable hides the class's own prefix, which is a server address.
        foreach (var prefix in AnimationPrefixes) modelName = modelName.Replace(prefix, "");
        // The animations split this muscle in two.
        if (modelName is "TunZhongJi01_L" or "TunZhongJi02_L") modelName = "TunZhongJi_L";
        if (modelName is "TunZhongJi01_R" or "TunZhongJi02_R") modelName = "TunZhongJi_R";
        return SubmodelDefined.GetInstance().GetDefByName(modelName)?.rm_id ?? 0;
    }

    public bool IsExistAnimOnVevaNoun(string blueformName) =>
        Database.ExecuteQuery($"select nounNo from veva_noun where nounNo = {blueformName}").Count > 0;

    public List<Dictionary<string, string>> GetCnAndEnNameByModelName(string ModelName) => Maps(
        Database.ExecuteQuery($"select * from veva_submodel where rm_id in (1, 2, 3) and sm_name = {ModelName}"),
        "sm_name", "sm_ch_name", "sm_en_name");

    public List<Dictionary<string, string>> GetTemptBookmarkById(int id) => Maps(
        Database.ExecuteQuery($"select * from veva_tempt_bookmark where tempt_book_id = {id}"),
        "tempt_book_mkdata", "tempt_book_time", "tempt_book_nounNo");

    /// <summary>
    /// Of several rows with this number the last one returned counts.
    /// </summary>
    public veva_gupen_animation? GetGuPenAnimByAmNo(string am_no) =>
        Database.ExecuteQuery($"select * from veva_gupen_animation where am_no = {am_no}") is { Count: > 0 } rows
            ? RowType<veva_gupen_animation>.Properties.ReadLeniently(rows[^1])
            : null;

    /// <summary>
    /// Each row keeps only the named columns, under their own names; a column named twice would
    /// make ToDictionary throw.
    /// </summary>
    private static List<Dictionary<string, string>> Maps(DbRows rows, params string[] columns) =>
        [.. rows.Select(row => columns.ToDictionary(column => column, column => row[column]))];

    /// <summary>
    /// Needs all columns of veva_file_download that it reads, hence the "select *" of its query. A
    /// file_size that is empty or no whole number becomes 0 instead of failing the list.
    /// </summary>
    private static DownloadFileInfo FileInfo(DbRow row) => new()
    {
        assetName = row["ref_name"],
        fileName = row["file_name"],
        Type = row["file_type"],
        // The sample content doesn't know at which port the server of this computer answers.
        Url = ViewerContext.Current.Servers.Complete(row["down_url"]),
        destPath = row["local_dic"],
        updateTime = row["update_time"],
        Size = long.TryParse(row["file_size"], NumberStyles.Integer, CultureInfo.InvariantCulture, out var size) ? size : 0,
        versionNo = row.Number("version_no"),
    };
}
