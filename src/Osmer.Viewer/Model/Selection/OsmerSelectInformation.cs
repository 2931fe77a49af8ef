namespace Osmer.Viewer.Models;

/// <summary>One entry in the history of a view's selection.</summary>
/// <param name="ObjectData">What the step was about; its type decides what it is.</param>
public sealed record OsmerSelectInformation(OsmerSelectType SelectType, object? ObjectData)
{
    /// <summary>Nothing was ever selected.</summary>
    public static OsmerSelectInformation Nothing => new(OsmerSelectType.None, "");
}
