namespace Osmer.Engine;

/// <summary>When the picture gets smooth edges and soft shades, which cost time.</summary>
public enum Refinement
{
    Never,

    /// <summary>As soon as nothing has changed for a moment.</summary>
    WhenStill,

    /// <summary>Also while it changes; a still one gets finer yet.</summary>
    Always,
}
