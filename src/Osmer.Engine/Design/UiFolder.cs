namespace Osmer.Engine;

/// <summary>Finds the folder of panels, content/ui, at or above the place where the program runs.</summary>
public static class UiFolder
{
    public static string Find()
    {
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            var candidate = Path.Combine(folder, "content", "ui");
            if (File.Exists(Path.Combine(candidate, "theme.json"))) return candidate;
        }

        throw new DirectoryNotFoundException($"There is no folder content/ui at or above {AppContext.BaseDirectory}.");
    }
}
