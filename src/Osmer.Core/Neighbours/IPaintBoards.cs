namespace Osmer.Core;

/// <summary>The boards on which the user paints over the body.</summary>
public interface IPaintBoards
{
    /// <summary>There is at least one board, which a mark must take along.</summary>
    bool HasBoards => false;

    /// <summary>Sends the boards to the server and writes them into the mark's drawings; false when that failed.</summary>
    Task<bool> UploadBoards(MarkerEntity mark) => Task.FromResult(false);

    /// <summary>Brings the boards of a mark into its view, which has been opened as it always is.</summary>
    void ShowBoardsOf(MarkerEntity mark)
    {
    }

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
