namespace Osmer.Engine;

/// <summary>What a close look finds on a surface. The part shader knows these numbers.</summary>
internal enum Make
{
    Even,
    Fibrous,
    Uneven,
}
