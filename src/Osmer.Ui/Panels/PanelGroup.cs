namespace Osmer.Ui;

/// <summary>Fades an object with all below it, and lets pointers see it or not.</summary>
public class PanelGroup : PanelPart
{
    public float Alpha
    {
        get => Node.Alpha;
        set => Node.Alpha = value;
    }

    /// <summary>Whether the controls inside can be used.</summary>
    public bool Interactable
    {
        get => Node.Enabled;
        set => Node.Enabled = value;
    }

    /// <summary>Whether pointers see anything of it; if not, they reach what lies behind.</summary>
    public bool BlocksPointers
    {
        get => Node.Touchable;
        set => Node.Touchable = value;
    }
}
