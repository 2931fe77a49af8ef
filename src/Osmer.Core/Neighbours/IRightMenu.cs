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

    /// <summary>The levels of the items as a snapshot stores them.</summary>
    string GetRMState() => "";

    /// <summary>Brings stored levels back; no part is shown or hidden.</summary>
    void ReciveRMState(string? listState, bool needLoadRightMenu, string noun)
    {
    }

    /// <summary>The rings tell which layers have parts on show, whatever has shown or hidden them.</summary>
    /// <param name="shown">The names of all parts that are shown.</param>
    void FollowParts(IReadOnlyCollection<string> shown)
    {
    }

    /// <summary>Raises the items so far that these parts are covered.</summary>
    void RefreshRightMenuByModelNames(IEnumerable<string> names)
    {
    }

    /// <summary>Steps the item of a body system to a level.</summary>
    void SetModelLayer(string btnName, int layer)
    {
    }

    /// <summary>The same for the n-th item, from 1.</summary>
    void SetModelLayer(int index, int layer)
    {
    }
}
