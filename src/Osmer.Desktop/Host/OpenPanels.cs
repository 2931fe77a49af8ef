using Osmer.Acupuncture;
using Osmer.BodyTools;
using Osmer.Information;
using Osmer.Motion;
using Osmer.Search;
using Osmer.Special;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>
/// What the person has open beside the body, or in its place:
/// what he searches, the tool in use, the tab of the information panel, the layer tree,
/// the choice of acupoints, the chosen landmark of a bone, and the player of a movement.
/// </summary>
internal sealed class OpenPanels
{
    private readonly (string Key, bool HasResults)? search = Search?.Asked;
    private readonly LeftMenuType? tool = Find<LeftMenuFunction>()?.ToolInUse;
    private readonly int? tab = Find<ModelMessageFunction>()?.OpenTab, tabWithoutScene = FrontView.OwnScene is null ? ModelMessageController.Instance.OpenTab : null;
    private readonly (float Time, bool IsPlaying)? movement = Movement is { } view ? (view.Time, view.currentPlayState) : null;
    private readonly string? landmark = Find<BZJGMenuFunction>()?.ChosenRgb;
    private readonly bool hasTree = Find<LayerFunction>() is { IsOpen: true }, hasPoints = Find<AcuSearchFunction>() is { IsOpen: true };

    private static BaseAnimModelView? Movement => FrontView.Current?.Anatomy as BaseAnimModelView;

    private static SearchSceneFunction? Search => FrontView.OwnScene?.Functions.OfType<SearchSceneFunction>().FirstOrDefault();

    /// <summary>Opens the same in the view that is in front now.</summary>
    public void OpenAgain()
    {
        if (search is { Key.Length: > 0 } asked) Search?.Asked = asked;
        if (tab is { } open) Find<ModelMessageFunction>()?.OpenTab = open;
        if (tabWithoutScene is { } other && FrontView.OwnScene is null) ModelMessageController.Instance.OpenTab = other;
        if (landmark is not null) Find<BZJGMenuFunction>()?.ChooseBZJGList(landmark);
        if (movement is var (time, isPlaying)) Movement?.GoOnFrom(time, isPlaying);
        if (tool is { } used) Find<LeftMenuFunction>()?.ToolInUse = used;
        if (hasTree) Find<LayerFunction>()?.EnterPanel(null);
        if (hasPoints) Find<AcuSearchFunction>()?.UiDisplay(true);
    }

    private static T? Find<T>() where T : BaseFunction => FrontView.Current?.Anatomy?.Functions.OfType<T>().FirstOrDefault();
}
