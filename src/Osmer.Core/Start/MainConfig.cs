namespace Osmer.Core;

/// <summary>The editions of the viewer.</summary>
public enum MainConfig
{
    Null,

    /// <summary>Embedded in a web page, which drives the viewer over a local socket.</summary>
    WebInterface,
}
