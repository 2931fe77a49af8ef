namespace Osmer.Engine;

/// <summary>The system's own dialog for files.</summary>
public interface ISystemFileDialog
{
    /// <summary>The task ends on any thread: with the chosen paths, with none when the person gave up, with null when the system has no dialog.</summary>
    Task<IReadOnlyList<string>?> Show(FileDlg asked, bool saves);
}
