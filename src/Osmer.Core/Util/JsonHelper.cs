namespace Osmer.Core.Util;

/// <summary>Reads and writes the envelope in which the server sends lists.</summary>
public static class JsonHelper
{
    public static T[]? FromJson<T>(string json) => FromPageJson<T>(json)?.List;

    public static Wrapper<T>? FromPageJson<T>(string json) => Json.ReadExact<Wrapper<T>>(json);

    public static string ToJson<T>(T[] array, bool prettyPrint = false) => Json.Write(new Wrapper<T> { List = array }, prettyPrint);

    [Offered]
    public static string ToJson<T>(List<T> list) => ToJson(list.ToArray());

    /// <summary>The envelope of a list: the server's answer code, an optional page and the records.</summary>
    public sealed class Wrapper<T>
    {
        public string msg = "";
        public string code = "";
        public string collectMkNosStr = "";

        /// <summary>The member who asked, where the server tells it.</summary>
        public string mbId = "";

        public Page? page;
        public T[] List = [];
    }

    /// <summary>One page of a long list of marks; its numbers come as texts.</summary>
    public sealed class Page
    {
        public string totalCount = "";
        public string pageSize = "";
        public string totalPage = "";
        public string currPage = "";
        public MarkerData[] list = [];
    }
}
