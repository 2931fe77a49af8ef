namespace Osmer.Viewer.Ui;

/// <summary>What the information bar at the top of a page shows.</summary>
public enum TopInfoType
{
    /// <summary>The title.</summary>
    simple,

    /// <summary>The message on its ground.</summary>
    bg,

    /// <summary>Both.</summary>
    all,
}
