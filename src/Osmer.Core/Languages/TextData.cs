namespace Osmer.Core.Languages;

/// <summary>A text of the interface and the style in which it is shown.</summary>
public readonly record struct TextData(int ID, string StyleName, string Content);
