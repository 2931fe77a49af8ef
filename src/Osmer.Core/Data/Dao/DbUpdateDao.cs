namespace Osmer.Core.Data;

/// <summary>Single questions to the content database.</summary>
public interface DbUpdateDao
{
    /// <summary>Fetches the tables whose version on the resource host has changed.</summary>
    IEnumerator<Step?> updateDB();

    void clearVevaBlueform(string blueformName);

    void insertVevaBlueform(string blueformName, string modelName);

    /// <summary>The views of the older model scenes: "nounNo" and "submodelList" of each.</summary>
    List<Dictionary<string, string>> GetNounList();

    /// <summary>The last asset that contains a part; empty when none does.</summary>
    string GetBlueformNameBySmName(string modelName);

    /// <summary>The file of an asset, or nothing.</summary>
    DownloadFileInfo? getDownloadFileInformation(string assetname);

    /// <summary>All files that the assets need from a server.</summary>
    List<DownloadFileInfo> GetDownloadFileInformations(IReadOnlyList<string> assetNames);

    /// <summary>Where a part stands, in the authoring frame; nothing when that isn't known.</summary>
    string? selectModelPosition(string centerModelName);

    /// <summary>Fetches newer names and descriptions of the parts.</summary>
    IEnumerator<Step?> updateVevaSubmodel();

    /// <summary>The right menu to which a part or its animated twin belongs; 0 for an unknown one.</summary>
    int GetModelType(string modelName);

    /// <summary>Whether there is a view of this number, live or not.</summary>
    bool IsExistAnimOnVevaNoun(string blueformName);

    /// <summary>"sm_name", "sm_ch_name" and "sm_en_name" of the bones, muscles and ligaments of this name.</summary>
    List<Dictionary<string, string>> GetCnAndEnNameByModelName(string ModelName);

    /// <summary>"tempt_book_mkdata", "tempt_book_time" and "tempt_book_nounNo" of a packaged bookmark.</summary>
    List<Dictionary<string, string>> GetTemptBookmarkById(int id);

    /// <summary>A pelvic-floor animation, or nothing.</summary>
    veva_gupen_animation? GetGuPenAnimByAmNo(string am_no);
}
