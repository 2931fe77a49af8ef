namespace Osmer.AugmentedReality;

/// <summary>What a server has recognised in a picture. It is for a server that recognises pictures or keeps levels.</summary>
public sealed record CloudResult(string VideoUrl, string Name, string Metadata, int Code, int Width, int Height);
