namespace Osmer.Core.Util;

/// <summary>The texts that come with a product. Nothing in this program makes one; it is there for later modules and hosts.</summary>
public sealed record DataClass(string ProductName, List<string> textFile);
