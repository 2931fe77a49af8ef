namespace Osmer.Core.Util;

/// <summary>An entry that is told apart by its number and its time. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed class timeCount
{
    public int id;
    public DateTime time;
}
