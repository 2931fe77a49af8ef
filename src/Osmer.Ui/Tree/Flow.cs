namespace Osmer.Ui;

/// <summary>How a component places its children.</summary>
public enum Flow
{
    /// <summary>Each child tells its own place.</summary>
    Free,
    Row,
    Column,

    /// <summary>Side by side in lines, in a set number of columns or as many as fit.</summary>
    Grid,
}
