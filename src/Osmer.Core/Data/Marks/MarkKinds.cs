namespace Osmer.Core.Data;

/// <summary>The kinds of marks, as they travel in every language.</summary>
public static class MarkKinds
{
    public const string Drawing = "绘图";
    public const string Labels = "标记";
    public const string Images = "插图";
    public const string Bookmark = "书签";
}
