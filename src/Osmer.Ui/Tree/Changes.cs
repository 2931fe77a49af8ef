namespace Osmer.Ui;

/// <summary>What has changed in an object since it was drawn last.</summary>
[Flags]
internal enum Changes
{
    None = 0,

    /// <summary>Its own picture.</summary>
    Look = 1,

    /// <summary>Its place, so that all below it moves too.</summary>
    Place = 2,

    /// <summary>The picture of all below it, which stays where it is.</summary>
    Whole = 4,

    /// <summary>Something further down.</summary>
    Below = 8,

    /// <summary>Nothing that can be seen, but what pointers find.</summary>
    Touch = 16,
}
