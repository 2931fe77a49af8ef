namespace Osmer.Viewer.Scene;

/// <summary>A view on which the user can be asked to find acupoints.</summary>
public interface IAcupointView
{
    /// <summary>Those of all points.</summary>
    IEnumerable<Entity> Spheres { get; }

    /// <summary>Takes away what lies over the line of a point, without showing the point. None for a name that no sphere has.</summary>
    Acupoint? Uncover(string sphere);

    /// <summary>Takes measures and landmarks away until the next reset: they would swallow a point that lies on one.</summary>
    void HideAids();

    /// <summary>Lets the body glide to where a camera text says.</summary>
    void GlideTo(string camera);
}
