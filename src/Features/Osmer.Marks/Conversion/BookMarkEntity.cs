namespace Osmer.Marks.Convert3DMark;

/// <summary>A bookmark of the earlier product with its snapshot.</summary>
public sealed record BookMarkEntity(Mark3D Mark3D, bookmark Bookmark);
