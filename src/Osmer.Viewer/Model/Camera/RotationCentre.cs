using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>The point about which a drag turns the body: a given object, else the chosen part, else the touched point, else none.</summary>
public sealed class RotationCentre
{
    private Entity? target;
    private Entity? part;
    private Vector3? storedPoint;
    private Entity? touchedPart;
    private Vector3 touchedPoint;

    /// <summary>A given object is the centre, not a part.</summary>
    public bool IsObject { get; private set; }

    public bool IsPart => part is not null;

    public void SetObject(Entity? centre)
    {
        IsObject = true;
        target = centre;
    }

    public void ClearObject()
    {
        IsObject = false;
        target = null;
    }

    /// <param name="point">The part's own centre among the models; without one its origin is the centre.</param>
    public void SetPart(Entity centre, Vector3? point = null)
    {
        part = centre;
        storedPoint = point;
    }

    public void ClearPart() => (part, storedPoint) = (null, null);

    /// <summary>Keeps the touched point, wherever the body goes.</summary>
    public void SetTouched(RayHit? hit, Transform models)
    {
        touchedPart = hit?.Entity;
        if (hit is { } touched) touchedPoint = models.ToLocal(touched.Point);
    }

    public void ClearTouched() => touchedPart = null;

    /// <summary>Finds the centre in the world.</summary>
    /// <param name="mayBeTouched">The view lets a touch choose the centre.</param>
    /// <param name="centre">None when the body turns about its own origin.</param>
    /// <returns>False when the centre was an object that is gone.</returns>
    public bool TryFind(Transform models, bool mayBeTouched, out Vector3? centre)
    {
        centre = null;
        if (!IsObject && part is not null && storedPoint is { } stored)
        {
            centre = models.ToWorld(stored);
        }
        else if (IsObject || part is not null)
        {
            var chosen = IsObject ? target : part;
            if (chosen.IsGone()) return false;
            centre = chosen!.Transform.Position;
        }
        else if (mayBeTouched && !touchedPart.IsGone())
        {
            centre = models.ToWorld(touchedPoint);
        }
        return true;
    }
}
