using Osmer.Viewer.Loader;

namespace Osmer.Viewer.Core;

/// <summary>The cover that tells what is being loaded.</summary>
public interface ILoadingCover
{
    void SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst)
    {
    }
}
