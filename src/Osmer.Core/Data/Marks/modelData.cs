namespace Osmer.Core.Data;

/// <summary>One part in a snapshot of the full form.</summary>
public sealed class modelData
{
    public string? name;
    public bool isselect;
    public bool isTrans;
    public bool isActive;
    public bool isSignShow;

    /// <summary>The state that the view gives the part at first.</summary>
    public int indexState;
}
