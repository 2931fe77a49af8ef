namespace Osmer.Core.Data;

/// <summary>The paths of the server's services; each is put directly behind a base address. Values in them are escaped here.</summary>
public static partial class NetInterface
{
    public const string GetNounInfo = "/v5/app/ydjpnoun/info?";
    public const string GetLatestUpdateData = "/v5/app/quarrowdata/list?";
    public const string SearchKeyWord = "/v5/app/search/searchStatistics";
    public const string SearchKeyList = "/v5/app/search/searchSuggestV5";
    public const string GetOcrShitu = "/v5/app/search/ocr?";
    public const string GetChapter = "/v2/app/exam/getChapterMajorList?typeId=1&";
    public const string GetQuestionList = "/v2/app/exam/getQuestionList?paperId=";

    public static string ApiLanguage => MultiLanguageSystem.Instance.GetApiLanguage();

    public static string business => InitConfigHandler.currAppInfo.business;

    public static int AppVersion => InitConfigHandler.currAppInfo.VersionNumber;

    public static string SearchToken => string.IsNullOrWhiteSpace(HttpHelper.getToken()) ? "1" : HttpHelper.getToken();

    public static string SearchHotList =>
        $"/v2/app/punctara/hotKeyword?token={Escape(HttpHelper.getToken())}&business={Escape(business)}&appVersion={AppVersion}";

    /// <summary>The classes of the search, in the language of the viewer.</summary>
    public static string SearchClassify =>
        $"/v2/app/kwtm/moudleClassify?lang={ApiLanguage}&business={Escape(business)}&module=搜索&appVersion={AppVersion}";

    public static string SearchAssociative => $"/v2/app/punctara/suggest?{SearchPage}";

    public static string SearchResult => $"/v2/app/punctara/search?{SearchPage}";

    public static string SearchAddCount =>
        $"/v2/app/punctara/addhotKeyword?lang={ApiLanguage}&token={Escape(HttpHelper.getToken())}&business={Escape(business)}&appVersion={AppVersion}";

    /// <summary>The loading tips for a language other than English.</summary>
    public static string TjTitles => ViewerContext.Current.Servers.Resources + "/title/kwtm_titles.json";

    private static string SearchPage =>
        $"page=1&size=10000&token={Escape(SearchToken)}&appVersion={AppVersion}&business={Escape(business)}";

    /// <summary>A value as it may stand in an address.</summary>
    public static string Escape(string value) => Uri.EscapeDataString(value);
}
