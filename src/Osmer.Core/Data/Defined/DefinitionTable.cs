namespace Osmer.Core.Data;

/// <summary>
/// A content table held in memory. It is read when it is first needed, and again after the language, its rows or its mark in
/// <see cref="DefinedManager"/> changed; one that can't be read waits for the next such change.
/// </summary>
public abstract class DefinitionTable(string table)
{
    private DatabaseFile? source;
    private long version;
    private bool failed;

    public string TableName => table;

    /// <summary>Reads the table unless it is in memory and up to date. Every look-up begins with this.</summary>
    public void Initialize()
    {
        var file = DBUtils._DBInstance().File;
        if (file == source && (failed ? version == file.Writes : version == file.VersionOf(table) && DefinedManager.IsParsed(table)))
            return;

        var rows = file.Run($"select * from {Sql.Name(table)}");
        Read(rows);
        (source, failed) = (file, rows.Failed);
        version = failed ? file.Writes : file.VersionOf(table);
        if (failed)
            DefinedManager.RemoveText(table);
        else
            DefinedManager.AddText(table);
    }

    /// <summary>Drops the rows; the next look-up reads them again.</summary>
    [Offered]
    public void UpdateData()
    {
        source = null;
        DefinedManager.RemoveText(table);
    }

    /// <summary>The one table of a type, ready for look-ups.</summary>
    protected static T Loaded<T>() where T : DefinitionTable, new()
    {
        var definitions = ViewerContext.Current.Shared<T>();
        definitions.Initialize();
        return definitions;
    }

    /// <summary>Replaces what is in memory by these rows.</summary>
    protected abstract void Read(DbRows rows);
}
