namespace Osmer.Engine;

/// <summary>The design's file has a mistake, without which nothing can be drawn.</summary>
public sealed class DesignException(string message) : Exception(message);
