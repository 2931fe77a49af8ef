using System.Numerics;

namespace Osmer.Core;

/// <summary>The menu of body parts and their layers in the views without a scene.</summary>
public interface IRightMenu
{
    void InitNewRightMenu(string nounNo)
    {
    }

    void ClearRightMenu()
    {
    }

    /// <summary>Closes the open item; a finger has come down on the body's window.</summary>
    void CancelRightMenuAnim(Vector3 position)
    {
    }

    /// <summary>Takes the skeleton's stepper back to its start.</summary>
    void GugeViewChange()
    {
    }
}
