using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Loader;

/// <summary>Decides which assets nobody needs any more, after a change of view and where memory is short.</summary>
internal sealed class AssetSweep(LoadedAssets assets)
{
    private const int MAXBlueformTimes = 3;

    private readonly BlueformUnload blueformUnloadList = new();
    private List<string> blueform_resident_list2 = [];
    private int checkIndex;

    /// <summary>Set while courseware is open, which comes back to its views again and again.</summary>
    public bool isIgnoreUnloadAssets { get; set; }

    /// <summary>One step of the sweep for machines with little memory: an asset that three checks in a row found unused goes.</summary>
    public void CheckNext()
    {
        var loadedList = assets.Names;
        while (checkIndex < loadedList.Count && (assets.Resident.Contains(loadedList[checkIndex]) || blueform_resident_list2.Contains(loadedList[checkIndex])))
            checkIndex++;
        if (checkIndex >= loadedList.Count)
        {
            checkIndex = 0;
            return;
        }

        var name = loadedList[checkIndex];
        if (checkBlueformIsUsing(name))
        {
            blueformUnloadList.clearBlueform(name);
        }
        else if (blueformUnloadList.addBlueform(name) >= MAXBlueformTimes)
        {
            assets.Unload(name);
            blueformUnloadList.clearBlueform(name);
            return;
        }

        checkIndex++;
    }

    public bool checkBlueformIsUsing(string blueformName)
    {
        // A view gives its assets back itself; what it hides may be shown again at any time.
        if (assets.ByName.TryGetValue(blueformName, out var asset) && asset.workLoadList.Exists(user => user.modelView is not null)) return true;
        var rows = VevaBlueformDefined.GetInstance().GetModelsByBlueformName(blueformName);
        return rows is null || rows.Exists(row => ModelControll.AllParts.TryGetValue(row.model_name, out var part) && part.isActive);
    }

    /// <summary>Unloads what the new view doesn't name, when the old one was of a kind that leaves much behind.</summary>
    public void UnloadAfterViewChange(List<string> emergency, IEnumerable<string> others)
    {
        var (main, sub) = (SceneManagement.instance.CurrentMainScene, SceneManagement.instance.CurrentSubScene);
        if (isIgnoreUnloadAssets || (main ?? sub) is not { } view || Keeps(view) != false || (sub is not null && Keeps(sub) == true)) return;
        assets.UnloadAllBut(emergency.Concat(others));
        blueform_resident_list2 = [.. emergency];
        blueformUnloadList.clear();
    }

    /// <summary>A muscle's movement comes back to the view below, unless that is the analysis of a whole one.</summary>
    private static bool? Keeps(OsmerScene view) => view.SceneType == SceneTYPE.MUSCLE_ANIMATION
        ? SceneManagement.instance.CurrentMainScene?.SceneType != SceneTYPE.DZFX
        : OlderViews.Current.LineOf(view.SceneType).KeepsAssets;
}
