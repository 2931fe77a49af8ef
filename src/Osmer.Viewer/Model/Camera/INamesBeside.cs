using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Names that stand at both sides of a body. In an upright window the body leaves room for them.</summary>
public interface INamesBeside
{
    /// <summary>How wide that room is at each side, in design units.</summary>
    float SideWidth { get; }

    /// <summary>Where in the world lies what they name. An upright window has no room for more of a close-up.</summary>
    IEnumerable<Vector3> Places { get; }
}
