using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>A reply with change rows, made into statements. That takes long, and may be done on any thread.</summary>
/// <param name="Reply">As it came.</param>
/// <param name="Statements">The changes and then their newest time; none when the reply tells of a failure.</param>
internal sealed record ChangeBatch(WebReply Reply, List<SqlStatement>? Statements)
{
    public string Failure => Reply.HasAnswer ? Json.ParseObject(Reply.Text)?["msg"]?.ToString() ?? Reply.Text : Reply.Error;

    public static ChangeBatch Read(WebReply reply, string updateKey, Func<IncrementalDataDefinition, SqlStatement?> makeSql)
    {
        if (ServerReply.Successful(reply.Text) is not { } answer) return new ChangeBatch(reply, null);
        var statements = new List<SqlStatement>();
        var newest = "";
        foreach (var item in (answer["list"] as JArray ?? []).OfType<JObject>())
        {
            Guard.Run(() =>
            {
                var change = new IncrementalDataDefinition(item);
                if (change.UpdateTime.Length > 0) newest = change.UpdateTime;
                change.ExecuteSql = makeSql(change);
                if (change.ExecuteSql is not null) statements.Add(change.ExecuteSql);
            }, $"The change {item["id"]} of {item["table"]}");
        }

        if (newest.Length > 0) statements.AddRange(VevaTabVersionDefined.TimeStatements(updateKey, newest));
        return new ChangeBatch(reply, statements);
    }
}
