namespace Osmer.Viewer.Scene;

/// <summary>One function in the scene table. <paramref name="Setting"/> is a word that the function's feature understands.</summary>
public sealed record FunctionLine(string Class, FunctionID Id, bool IsOn = true, string Setting = "")
{
    /// <summary>For functions that only some scenes of a kind have.</summary>
    public Func<ViewScene, bool>? When { get; init; }
}
