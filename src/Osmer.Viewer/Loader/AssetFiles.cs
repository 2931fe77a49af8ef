/*
 * Maps asset names to files, using the download records that the database holds for them. Find
 * must come first: it replaces the remembered list, and checkIsAssetBundle and GetAbPathByFileName
 * answer from that list alone, so names from an earlier call are forgotten.
 */
namespace Osmer.Viewer.Loader;

/// <summary>Which file stands behind an asset's name on this machine.</summary>
internal sealed class AssetFiles
{
    /// <summary>Left out where memory is short.</summary>
    private static readonly Dictionary<string, string> assetName_ailas = new[]
    {
        "lymphatic_1", "lymphatic_2", "integumentary_1", "integumentary_2", "integumentary_3", "integumentary_4",
    }.ToDictionary(name => name, _ => "");

    private readonly DbUpdateDao _dbUpdateDao = new DbUpdateDaoImpl();
    private List<DownloadFileInfo> theFileInfolist = [];

    public LOAD_MEMORY_SIZE loadMemorySize { get; set; } = LOAD_MEMORY_SIZE.HIIGH;

    /// <summary>Looks up those of the assets that come from the server.</summary>
    public List<DownloadFileInfo> Find(List<string> names)
    {
        theFileInfolist = _dbUpdateDao.GetDownloadFileInformations(names);
        foreach (var file in theFileInfolist) file.destPath = Osmer_DirFiles.GetAbPathByDownLoadFileInfo(file);
        return theFileInfolist;
    }

    /// <summary>
    /// Only at the LOW setting is a listed name replaced; other names come back unchanged.
    /// </summary>
    public string ReturnLoadAssetName(string name) =>
        loadMemorySize == LOAD_MEMORY_SIZE.LOW && assetName_ailas.TryGetValue(name, out var other) ? other : name;

    public bool checkIsAssetBundle(string name) => theFileInfolist.Exists(file => file.assetName == name);

    /// <summary>
    /// Works the path out anew from the record instead of reading destPath; a name that the last
    /// Find didn't return gives an empty path.
    /// </summary>
    public string GetAbPathByFileName(string name) =>
        theFileInfolist.Find(file => file.assetName == name) is { } file ? Osmer_DirFiles.GetAbPathByDownLoadFileInfo(file) : "";
}
