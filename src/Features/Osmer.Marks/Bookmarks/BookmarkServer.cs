using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Osmer.Marks;

/// <summary>The four requests about the panel's bookmarks. Their addresses hold the user's token, so none is logged.</summary>
internal static class BookmarkServer
{
    private static readonly TimeSpan Time = TimeSpan.FromSeconds(10);

    private static string Token => PublicData.instance?.UserToken ?? "";

    public static Task<WebReply> Save(veva_bookmark mark) => Post("save", mark);

    public static Task<WebReply> Update(veva_bookmark mark) => Post("update", mark);

    public static Task<WebReply> List(string token) => Get($"list?token={NetInterface.Escape(token)}");

    public static Task<WebReply> Delete(string id) => Get($"delete?id={NetInterface.Escape(id)}&token={NetInterface.Escape(Token)}");

    public static Task<WebReply> Fetch(string address) => WebLink.Current.Get(address, Time);

    /// <summary>The object in a reply, or nothing; some servers write it with single quotes.</summary>
    public static JObject? Read(WebReply reply) => reply.IsSuccess ? Json.ParseObject(reply.Text) ?? Json.ParseObject(reply.Text.Replace('\'', '"')) : null;

    /// <summary>Nothing when the member is no bookmark with a number.</summary>
    public static veva_bookmark? ReadBookmark(JToken? member)
    {
        try
        {
            return MarkText.Open(member) is JObject row && Json.Read<veva_bookmark>(Json.TextOf(row)) is { id.Length: > 0 } read ? read : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string Address(string rest) => $"{PublicData.server_ip}/zorbel/app/bookmark/{rest}";

    private static Task<WebReply> Get(string rest) =>
        WebLink.Current.Send(System.Net.Http.HttpMethod.Get, Address(rest), null, Time, ("User-Agent", "headertest"));

    private static Task<WebReply> Post(string name, veva_bookmark mark) => WebLink.Current.Send(
        System.Net.Http.HttpMethod.Post, Address($"{name}?token={NetInterface.Escape(Token)}"), new StringContent(Json.Write(mark), Encoding.UTF8, "application/json"), Time);
}
