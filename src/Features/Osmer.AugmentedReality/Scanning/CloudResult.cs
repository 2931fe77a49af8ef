namespace Osmer.AugmentedReality;

/// <summary>What a server has recognised in a picture.</summary>
public sealed record CloudResult(string VideoUrl, string Name, string Metadata, int Code, int Width, int Height);
