using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Assets that a view wants before the rest, and what follows when they are all there.</summary>
public sealed class PriorityLoadTask(BaseModelView modelView, IEnumerable<string> assetList, Action? callBackMothed)
{
    public List<string> AssetList { get; } = [.. assetList];

    public BaseModelView ModelView { get; } = modelView;

    public Action? CallBackMothed { get; } = callBackMothed;

    public void Remove(string asset)
    {
        if (AssetList.Remove(asset) && AssetList.Count == 0) CallBackMothed?.Invoke();
    }
}
