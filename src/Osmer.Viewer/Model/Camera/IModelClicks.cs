/*
 * Empty default bodies let a class implement only those callbacks it reacts to.
 */
using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>Picks parts by taps.</summary>
public interface IModelClicks
{
    void modelSelect(Vector3 position)
    {
    }

    void doubleClickCallback(Vector3 position)
    {
    }

    void SetClickActive(bool active)
    {
    }
}
