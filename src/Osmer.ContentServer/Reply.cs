using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Osmer.ContentServer;

/// <summary>Writes the object in which the services answer.</summary>
public static class Reply
{
    /// <summary>The code of a refusal because nothing more can be stored.</summary>
    public const int DiskFull = 507;

    /// <summary>The code of a refusal because one list holds as much as it can.</summary>
    public const int ListFull = 413;

    /// <summary>Adds the code 0 and the message of a success to the members.</summary>
    public static IResult Success(JObject members) =>
        Json(new JObject(new JProperty("msg", "success"), new JProperty("code", 0), members.Properties()));

    public static IResult Failure(int code, string message) => Json(new JObject { ["msg"] = message, ["code"] = code });

    private static IResult Json(JObject reply) =>
        Results.Text(reply.ToString(Newtonsoft.Json.Formatting.None), "application/json", System.Text.Encoding.UTF8);
}
