namespace Osmer.Exams;

/// <summary>The bank that the host has asked for, with the title of its page.</summary>
public sealed record ExerciseList(string app_id, string type_name)
{
    /// <summary>The major whose papers are listed.</summary>
    public int Major { get; set; } = 1;
}
