using System.Numerics;

namespace Osmer.Viewer.Scene;

/// <summary>One model view in the scene table, with its functions in the order in which they are made.</summary>
public sealed record ViewLine(string Class, FunctionID Id, IReadOnlyList<FunctionLine> Functions)
{
    /// <summary>Where the body stands: in front of the camera, whole.</summary>
    public Vector3 Position { get; init; } = new(0, 0, -4.5f);

    /// <summary>The number of the view's row; without one it is the scene's.</summary>
    public string? Noun { get; init; }

    /// <summary>Which of its load lists it loads, when not as its class says.</summary>
    public AssetLoadMode? LoadMode { get; init; }
}
