using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A file that can be downloaded, for one asset and one platform.</summary>
public sealed class VevaFileDownLoadDefinition
{
    public int Id;
    public string RefName = "";
    public string FileName = "";
    public string FileType = "";
    public string DownUrl = "";
    public string Platform = "";
    public string LocalDic = "";
    public string FileSize = "";
    public string VersionNo = "";
    public string UpdateTime = "";
    public string DbVersions = "";

    public VevaFileDownLoadDefinition()
    {
    }

    /// <summary>Reads a change row's values; what is missing stays empty.</summary>
    public VevaFileDownLoadDefinition(JObject data)
    {
        Id = ChangeRowJson.Number(data, "id");
        RefName = ChangeRowJson.Text(data, "ref_name");
        FileName = ChangeRowJson.Text(data, "file_name");
        FileType = ChangeRowJson.Text(data, "file_type");
        DownUrl = ChangeRowJson.Text(data, "down_url");
        Platform = ChangeRowJson.Text(data, "platform");
        LocalDic = ChangeRowJson.Text(data, "local_dic");
        FileSize = ChangeRowJson.Text(data, "file_size");
        VersionNo = ChangeRowJson.Text(data, "version_no");
        UpdateTime = ChangeRowJson.Text(data, "update_time");
        DbVersions = ChangeRowJson.Text(data, "db_versions");
    }
}
