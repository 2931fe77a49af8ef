using Osmer.BodyTools;
using Osmer.Information;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>What the person has opened beside the body: the tab of the information panel, and the layer tree.</summary>
internal sealed class OpenPanels
{
    private readonly int? tab = Find<ModelMessageFunction>()?.OpenTab;
    private readonly bool hasTree = Find<LayerFunction>() is { IsOpen: true };

    /// <summary>Opens the same in the view that is in front now.</summary>
    public void OpenAgain()
    {
        if (tab is { } open) Find<ModelMessageFunction>()?.OpenTab = open;
        if (hasTree) Find<LayerFunction>()?.EnterPanel(null);
    }

    private static T? Find<T>() where T : BaseFunction => FrontView.Current?.Anatomy?.Functions.OfType<T>().FirstOrDefault();
}
