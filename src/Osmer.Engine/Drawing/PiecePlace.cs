namespace Osmer.Engine;

/// <summary>How far something is that is painted piece by piece: in which pass, and where in it.</summary>
internal record struct PiecePlace(int Pass, int Next);
