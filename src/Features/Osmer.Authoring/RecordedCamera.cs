namespace Osmer.Authoring;

/// <summary>A camera as the cell that makes it last beyond the next build of the content.</summary>
/// <param name="File">The file in content/tables.</param>
/// <param name="Row">What its row is known by.</param>
/// <param name="Column">Its column.</param>
/// <param name="Pose">The camera text.</param>
public sealed record RecordedCamera(string File, string Row, string Column, string Pose)
{
    public string Cell => '"' + Pose.Replace("\"", "\"\"") + '"';
}
