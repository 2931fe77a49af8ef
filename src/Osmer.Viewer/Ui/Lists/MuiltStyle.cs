namespace Osmer.Viewer.Ui;

/// <summary>Whether a two-level menu has one group, of which it shows only the entries, or several.</summary>
public enum MuiltStyle
{
    SINGLE,
    MULT,
}
