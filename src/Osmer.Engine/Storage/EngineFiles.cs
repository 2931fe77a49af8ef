namespace Osmer.Engine;

/// <summary>The two folders that the program knows: what came with it, and what it keeps.</summary>
public sealed record EngineFiles(string Packaged, string Data);
