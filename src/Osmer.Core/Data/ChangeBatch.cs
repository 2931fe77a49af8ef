namespace Osmer.Core.Data;

/// <summary>A reply with change rows. Each becomes a statement only when it is written, for of many the memory would be felt.</summary>
internal sealed class ChangeBatch(WebReply reply, string updateKey, Func<IncrementalDataDefinition, SqlStatement?> makeSql)
{
    private readonly LongReply? changes = LongReply.Successful(reply.Text);

    public WebReply Reply => reply;

    public bool IsSuccess => changes is not null;

    /// <summary>How many rows there are.</summary>
    public int Count => changes?.Count ?? 0;

    public string Failure => reply.HasAnswer ? Json.ParseObject(reply.Text)?["msg"]?.ToString() ?? reply.Text : reply.Error;

    /// <summary>The changes and then their newest time. They may be asked for on any thread.</summary>
    public IEnumerable<SqlStatement> Statements()
    {
        var newest = "";
        foreach (var item in changes?.Objects() ?? [])
        {
            SqlStatement? statement = null;
            Guard.Run(() =>
            {
                var change = new IncrementalDataDefinition(item);
                if (change.UpdateTime.Length > 0) newest = change.UpdateTime;
                statement = makeSql(change);
            }, $"The change {item["id"]} of {item["table"]}");
            if (statement is not null) yield return statement;
        }

        if (newest.Length == 0) yield break;
        foreach (var statement in VevaTabVersionDefined.TimeStatements(updateKey, newest)) yield return statement;
    }
}
