namespace Osmer.Engine;

/// <summary>A moment at which a picture may be left half finished: whatever is drawn elsewhere meanwhile, painting goes on from here.</summary>
internal readonly struct Pause;
