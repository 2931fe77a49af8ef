namespace Osmer.ContentServer;

/// <summary>What became of the folders that others have handed on.</summary>
/// <param name="LeftOut">Of how many something was left out.</param>
/// <param name="HasTriedAgain">An earlier start had ended while it took one in.</param>
public readonly record struct ReceivedFolders(int LeftOut, bool HasTriedAgain);
