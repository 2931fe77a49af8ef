namespace Osmer.Authoring;

/// <summary>The Chinese content database with its English twin attached, so that one transaction holds both.</summary>
internal sealed class TwinDatabases
{
    public static readonly SqlNames Chinese = Sql.Name("main"), English = Sql.Name("english");

    private DatabaseFile? joined;

    public static TwinDatabases Current => ViewerContext.Current.Shared<TwinDatabases>();

    private static string ChinesePath => PublicData.instance!.dbPath;

    /// <summary>The English tables are there only within <see cref="Together"/>.</summary>
    /// <exception cref="InvalidDataException">The statement has failed.</exception>
    public DbRows Run(SqlStatement statement)
    {
        var rows = (joined ?? DatabaseFiles.Current[ChinesePath]).Run(statement);
        return rows.Failed ? throw new InvalidDataException(rows.Failure) : rows;
    }

    /// <summary>Keeps all that the work writes, or nothing when it throws. Work within work belongs to the outer one.</summary>
    public void Together(Action work)
    {
        if (joined is not null)
        {
            work();
            return;
        }

        var englishPath = ContentDatabases.EnglishTwin(ChinesePath);
        joined = new DatabaseFile(ChinesePath);
        try
        {
            Run($"attach {englishPath} as {English}");
            Run($"begin immediate");
            work();
            Run($"commit");
            DatabaseFiles.Current[ChinesePath].NoteForeignWrite();
            DatabaseFiles.Current[englishPath].NoteForeignWrite();
        }
        finally
        {
            // Closing takes back whatever wasn't committed, and the cached views may hold some of that.
            joined.Close();
            joined = null;
            FbxToolAddModelToVevaNoun.Forget();
        }
    }
}
