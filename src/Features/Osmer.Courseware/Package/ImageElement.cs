namespace Osmer.Courseware;

/// <summary>A picture on a page.</summary>
public sealed class ImageElement : ElementBaseClass
{
    /// <summary>It stands for a mark, and the living body is shown in its place.</summary>
    public bool isModelImg => IsMark(fileName);

    public string MarkId => (fileName ?? "").ToLowerInvariant().Replace(".png", "").Replace(".jpg", "").Replace(".jpeg", "");

    public static bool IsMark(string? fileName) => fileName?.StartsWith(CopyBookMark.MarkPrefix, StringComparison.Ordinal) == true;
}
