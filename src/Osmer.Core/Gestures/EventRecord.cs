namespace Osmer.Core;

/// <summary>One step that can be undone: who recorded it and will restore it, its kind there, and what is needed for that.</summary>
/// <param name="id">The function, or the view, that made the record and alone understands it.</param>
public sealed record EventRecord(int id, string type, object? data)
{
    /// <summary>How all around the parts was at the other side of the step: before it until it is undone, and then after it.</summary>
    public IReadOnlyList<object> Around { get; set; } = [];
}
