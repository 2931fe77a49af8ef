using System.Security.Cryptography;
using System.Text;

namespace Osmer.Core.Util;

/// <summary>The paths and the user data that everybody shares.</summary>
public sealed class PublicData : Component
{
    /// <summary>The data version in the names of cached downloads.</summary>
    public const string version = "2.3.0";

    public static PublicData? instance => ViewerContext.Current.SceneSingleton<PublicData>();

    /// <summary>The address to which the bookmark calls append their paths.</summary>
    public static string server_ip => ViewerContext.Current.Servers.Bookmarks + "/osmer-jiepao-prod/";

    /// <summary>The view row of the scene that the user is looking at.</summary>
    public veva_noun? vevaNoun { get; set; }

    public string dbPath { get; private set; } = "";
    public string filePath { get; private set; } = "";
    public string PermitPath { get; private set; } = "";
    public string tempPath { get; private set; } = "";
    public string cutMeshPath { get; private set; } = "";
    public string streamPath { get; private set; } = "";
    public string GXBZMapsPath { get; private set; } = "";
    public string GXJGMapsPath { get; private set; } = "";
    public string QZDMapsPath { get; private set; } = "";

    /// <summary>The folder of the current user's exam files; see <see cref="RefreshExamPath"/>.</summary>
    public string ExamPath { get; private set; } = "";

    /// <summary>The folder of the desktop edition's own files.</summary>
    public string ZentorPcPath { get; private set; } = "";

    public string MainSearchSceneName { get; } = "MainSearchScene";

    /// <summary>Cut parts that must be loaded with the next view.</summary>
    public MarkerCutEntity? needToLoadCutMeshModel { get; set; }

    /// <summary>The user of the bookmark calls: whom the host named, and the configured one while that is nobody.</summary>
    public string UserToken { get => field is { Length: > 0 } ? field : ViewerContext.Current.Servers.DefaultUserToken; set; }

    public void DefinePath()
    {
        var files = ViewerContext.Current.Files;
        filePath = files.Data + "/";
        tempPath = filePath + "temp/";
        PermitPath = filePath;
        streamPath = "jar:file://" + files.Packaged + "!/assets/";
        dbPath = files.Data + "/" + Api.DbPath;
        GXBZMapsPath = files.Data + "/GXBZ_Maps/";
        GXJGMapsPath = files.Data + "/GXJG_Maps/";
        QZDMapsPath = files.Data + "/QZD_Maps/";
        ZentorPcPath = files.Data;
        cutMeshPath = files.Data + "/Cut/";
        CreateFolder(cutMeshPath);
    }

    /// <summary>Finds the folder of the user whose token is stored now.</summary>
    public void RefreshExamPath()
    {
        var token = StringUtils.ToStr(ViewerContext.Current.Settings.GetString("token"));
        ExamPath = ViewerContext.Current.Files.Data + "/Exam/" + UserFolder(token) + "/";
        CreateFolder(ExamPath);
    }

    // The token is a secret and comes from outside: a hash of it neither shows it nor leads out of the folder.
    private static string UserFolder(string token) =>
        string.IsNullOrWhiteSpace(token) ? "1" : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)))[..32];

    private static void CreateFolder(string path)
    {
        try { SafeFile.MakeFolder(path); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(error, $"creating the folder '{path}'");
        }
    }
}
