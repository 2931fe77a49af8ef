namespace Osmer.Core.Data;

/// <summary>A content table held as a list of records. What a look-up hands out is the caller's own and may be changed.</summary>
public abstract class RecordTable<T>(string table) : DefinitionTable(table) where T : class
{
    private List<T> list = [];

    /// <summary>The records that are kept, in the order of the table; they must not leave the table's class.</summary>
    protected IReadOnlyList<T> Kept
    {
        get
        {
            Initialize();
            return list;
        }
    }

    protected static bool IsLive(DbRow row) => row["is_delete"] is "n" or "N";

    protected T? First(Func<T, bool> matches) => Kept.FirstOrDefault(matches) is { } record ? Own(record) : null;

    protected List<T> All(Func<T, bool> matches) => [.. Kept.Where(matches).Select(Own)];

    protected sealed override void Read(DbRows rows) => list = [.. Counting(rows).Select(Record)];

    protected virtual IEnumerable<DbRow> Counting(DbRows rows) => rows;

    protected abstract T Record(DbRow row);

    /// <summary>A copy that shares nothing that can be changed, with what it names in other tables as they are now.</summary>
    protected abstract T Own(T record);
}
