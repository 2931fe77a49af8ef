namespace Osmer.Content;

/// <summary>Tells the authors of the content what is wrong in their files, a line for each fault: file, line, character, what was expected.</summary>
public sealed class ContentException(IReadOnlyList<string> faults) : Exception(string.Join(Environment.NewLine, faults))
{
    public ContentException(string fault) : this([fault])
    {
    }

    public IReadOnlyList<string> Faults { get; } = faults;
}
