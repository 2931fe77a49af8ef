namespace Osmer.Core.Util;

/// <summary>For the pickers and lists of the viewer. The content server, which doesn't use its core, has the rest for itself.</summary>
public static partial class TypedLetters;
