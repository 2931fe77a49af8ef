namespace Osmer.Core.Util;

/// <summary>An entry that is told apart by its number and its time.</summary>
public sealed class timeCount
{
    public int id;
    public DateTime time;
}
