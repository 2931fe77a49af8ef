namespace Osmer.Viewer.Scene;

/// <summary>Something that the back key ends before it leaves the scene.</summary>
public sealed class PhysicalReturnItem(string executeName)
{
    public string ExecuteName { get; } = executeName;

    /// <summary>Whether the next press of the back key may run it.</summary>
    public bool NeedExecute { get; set; }

    public Action? ExecuteAction { get; set; }
}
