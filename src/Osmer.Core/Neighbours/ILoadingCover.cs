namespace Osmer.Core;

/// <summary>The cover that tells what is being loaded.</summary>
public interface ILoadingCover
{
    /// <summary>It tells what went wrong, and nobody has left that behind yet.</summary>
    bool ShowsTrouble => false;

    void SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst)
    {
    }
}
