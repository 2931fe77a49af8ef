namespace Osmer.Exams;

/// <summary>A field of study, which has papers of its own.</summary>
public sealed class MajorList
{
    public string? major_name;
    public int major_id;
}
