/*
 * Gathers request paths and the places of JSON files. Paths with a fixed text are constants; those
 * that depend on the token, the business or a folder are properties, put together anew at each
 * read, so they follow a change of token. Some constants are only beginnings or endings to which
 * the caller joins a value, so their last character matters. The file places at the end hang on
 * three private roots, one on the server and two on the disk.
 */
namespace Osmer.Core.Data;

/// <summary>Lists and menus that the server keeps for the app around the viewer, and the files in which they are kept.</summary>
public static partial class NetInterface
{
    public const string WKTabList = "/v5/app/wkcourse/getWkTypeList";
    public const string WKList = "/v5/app/wkcourse/pageList";
    public const string WKHistory = "/v5/app/wkmbhistory/historyPlayback";
    public const string WKRecommend = "/v5/app/wkcourse/sysRecommendList";
    public const string WKHotList = "/v5/app/wkcourse/hotRecommendPageList";
    /// <summary>
    /// Ends with a slash because the last segment is appended by the caller.
    /// </summary>
    public const string WKDetail = "/v5/app/wkcourse/info/";
    public const string WKMyList = "/v5/app/wkcourse/myWkList";

    /// <summary>
    /// Starts without a slash, like getmbconfig below and unlike the paths above, which matters
    /// when it is joined to a base address.
    /// </summary>
    public const string addOrUpdate = "v1/app/mbconfig/addOrUpdate";

    public const string vevaTabMenu = "/somatrix/app/moudleclassify/treeList?module=运动解剖&business=somatrix&appVersion=340";
    /// <summary>
    /// Incomplete until a value follows the equals sign, so partClassify has to stay last. The
    /// caller escapes that value, for instance with Escape.
    /// </summary>
    public const string vevaBaseSubTabUrl = "/somatrix/app/vevaAnimation/treeList?business=somatrix&appVersion=340&partClassify=";
    public const string DZFX = "/somatrix/app/vevaAnimation/treeList?partClassify=动作分析&business=somatrix&appVersion=340";
    public const string medicalTabMenu = "/somatrix/app/moudleclassify/treeList?module=医学&business=somatrix&appVersion=330";
    public const string medicalBaseSubTabUrl = "/somatrix/app/vevaAnimation/treeList?business=somatrix&appVersion=330&partClassify=";
    /// <summary>
    /// Another name for the same text: a change to medicalBaseSubTabUrl changes this one as well.
    /// </summary>
    public const string jgcsTreeList = medicalBaseSubTabUrl;
    /// <summary>
    /// Has no query yet, so the first parameter added needs a question mark and not an ampersand.
    /// </summary>
    public const string KfTabMenu = "/somatrix/app/moudleclassify/treeList";
    public const string KfTabContent = "somatrix/app/vevaAnimation/treeList";
    public const string JLTabMenu = "zorbel/app/struct/acuCategory?appVersion=310&business=somatrix";
    public const string JLTabContent = "zorbel/app/struct/structList?appVersion=310&business=somatrix";
    public const string GetJPTabMenu = "/v5/app/home/categoryList?appVersion=570&business=anatomy";
    public const string GetJPChildTabMenu = "/v5/app/home//structList?cateId=";
    /// <summary>
    /// Begins with an ampersand, so it fits only behind an address that already has a query. With
    /// the path above and the value 12 it gives "cateId=12&amp;appVersion=570".
    /// </summary>
    public const string GetJPPathCombineStr = "&appVersion=570";
    public const string GetAnimVideoTabMenu = "/v5/app/home/3dAnimationVideo?appType=video&appVersion=550";

    /// <summary>
    /// A property, since the business comes from the current app's configuration and can't be a
    /// constant.
    /// </summary>
    public static string getmbconfig => "v1/app/mbconfig/info?business=" + Escape(business);

    /// <summary>
    /// Carries the user token in the address, so it must go through HttpHelper.HideToken before it
    /// is logged. Without a token the parameter stays, but empty.
    /// </summary>
    public static string yogaAnimationList =>
        $"/somatrix/app/ygasana/pageList?page=1&limit=1000&posture=&difficulty=&token={Escape(HttpHelper.getToken())}&appVersion=340";

    /// <summary>
    /// The value for amType is appended by the caller, which is why it comes after the token.
    /// </summary>
    public static string SportAnimationList => $"/somatrix/app/kfanimation/list?limit=1000&token={Escape(HttpHelper.getToken())}&amType=";

    public static string TopParentJson => Resources + "/ResModelParent.json";

    public static string getVevaDataJsonPath => Resources + "/getVevaData.json";

    /// <summary>
    /// Lies beside the file of TjTitles, which holds the tips for the other languages.
    /// </summary>
    public static string TjEnTitles => Resources + "/title/kwtm_titles_en.json";

    public static string KfTabMenuLocalPath => Desktop + "/KfTabMenu.json";

    public static string KfTiTaiYiChangLocalPath => Desktop + "/KfTiTaiYiChang.json";

    public static string KfHuXiLocalPath => Desktop + "/KfHuXi.json";

    public static string KfBuTaiLocalPath => Desktop + "/KfBuTai.json";

    public static string KfYunChanLocalPath => Desktop + "/KfYunChan.json";

    public static string JLTabMenuLocalPath => Desktop + "/JLTabMenu.json";

    /// <summary>
    /// Only a folder with its closing slash; the caller adds the file name.
    /// </summary>
    public static string JLCateIdDataPath => Desktop + "/";

    public static string GetJPChildTabMenuLocalPath => Kept + "/JPTabMenu3D.json";

    public static string GetAnimVideoTabMenuLocalPath => Kept + "/3dAnimationVideo.json";

    public static string GetZJJLTabMenuLocalPath => Kept + "/3dZJJL.json";

    /// <summary>
    /// The root on the server: what is built on it is fetched, while the two roots below lead to
    /// local files.
    /// </summary>
    private static string Resources => ViewerContext.Current.Servers.Resources;

    /// <summary>
    /// PublicData.instance must be set before a local path is read; the exclamation mark only
    /// quiets the compiler, and a null would throw here.
    /// </summary>
    private static string Desktop => PublicData.instance!.ZentorPcPath;

    private static string Kept => PublicData.instance!.filePath;
}
