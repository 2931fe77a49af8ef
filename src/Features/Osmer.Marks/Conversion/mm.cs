namespace Osmer.Marks.Convert3DMark;

/// <summary>The state of parts in a snapshot of the earlier product.</summary>
#pragma warning disable CS8981 // The name is the earlier product's.
public sealed class mm
#pragma warning restore CS8981
{
    /// <summary>One name, or several with commas.</summary>
    public string name = "";
    public vector3? pos;
    public bool isselect;
    public bool isTrans;
    public bool isActive;
    public bool isSignShow;
}
