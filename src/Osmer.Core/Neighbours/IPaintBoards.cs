namespace Osmer.Core;

/// <summary>The boards on which the user paints over the body.</summary>
public interface IPaintBoards
{
    /// <summary>Hides the list of boards, or shows it again if it has any.</summary>
    void ShowDropdown(bool visible)
    {
    }

    /// <summary>The list of boards has opened, or is gone.</summary>
    void IsOpenHistory(bool isOpen)
    {
    }

    void HideMaps(bool visible)
    {
    }

    /// <summary>Leaves a panel out of the pictures that are taken to paint on, or no longer.</summary>
    void SetHiddenInShots(Entity panel, bool isHidden)
    {
    }
}
