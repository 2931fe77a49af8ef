namespace Osmer.Core.Data;

/// <summary>Hands out one <see cref="DatabaseFile"/> for each path, so that everyone shares its connection.</summary>
public sealed class DatabaseFiles
{
    private readonly Dictionary<string, DatabaseFile> files = [];

    public static DatabaseFiles Current => ViewerContext.Current.Shared<DatabaseFiles>();

    public DatabaseFile this[string path]
    {
        get
        {
            if (!files.TryGetValue(path, out var file)) files[path] = file = new DatabaseFile(path);
            return file;
        }
    }

    public void Close()
    {
        foreach (var file in files.Values) file.Close();
    }
}
