/*
 * Adds one entry and one hidden stepper for each system that the view lists. The present level is
 * not kept here but in the system's NowLayerNo, which the buttons, the reset and the tree's notes
 * all share. A click goes through Step, which shows or hides one layer in the view, then through
 * SetLevel and ShowLevel, which store the level and redraw the bar.
 */
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The root of the body's systems: each has a bar that tells how many of its layers show, and folds out minus and plus.</summary>
internal static class SystemsRoot
{
    private const int UsableColour = 15, EndColour = 21;
    private const float TrackWidth = 160;

    public static void AddTo(MenuTree tree, BaseAnimModelView view)
    {
        // Null and an empty list both end here, so no root without entries is added.
        if (view.GetRightMenuDataList() is not [_, ..] systems) return;
        var root = tree.AddRoot("systems", () => MotionText.Get(MotionText.Systems), "layers");
        // Each entry is added just before its stepper, which places the stepper directly below it
        // in the list.
        foreach (var system in systems) AddSystem(tree, tree.AddEntry(root, "system" + system.RmId, () => NameOf(view, system), system.IconUrl), system, view);
    }

    /// <summary>The view gives its rows the words of the present language when it is asked for them.</summary>
    private static string NameOf(BaseAnimModelView view, OsmerRightMenuDefinition system)
    {
        _ = view.GetRightMenuDataList();
        return system.RmName;
    }

    private static void AddSystem(MenuTree tree, UiButton entry, OsmerRightMenuDefinition system, AnatomyModelView view)
    {
        var (foldOut, track) = (tree.AddFoldOut("Stepper"), entry.Require<UiComponent>("track"));
        var (plus, minus) = (foldOut.Require<UiButton>("n55"), foldOut.Require<UiButton>("n59"));
        (foldOut.Name, foldOut.Visible, track.Visible) = ("n44", false, true);
        tree.Unfolds(entry, () => foldOut.Visible = true, () => foldOut.Visible = false);
        // The level is also the index of the next layer to show. At level 2, plus shows index 2
        // and goes to 3, while minus hides index 1 and goes to 1.
        plus.OnClick.Set(() => Step(system.NowLayerNo, true));
        minus.OnClick.Set(() => Step(system.NowLayerNo - 1, false));
        ShowLevel();
        tree.WasReset += () => SetLevel(system.InitLayerNo);
        tree.Note(() => system.NowLayerNo, SetLevel);

        void Step(int layer, bool isShown)
        {
            // At either end the index is -1 or past the last layer, which gives null, and the
            // click does nothing.
            if (system.OsmerRightMenuDataDefinitions.ElementAtOrDefault(layer) is not { } parts) return;
            view.SetModelsVisible(parts.ModelNameList, isShown);
            SetLevel(isShown ? layer + 1 : layer);
        }

        // Changes the number and the bar, not the models; a reset relies on the body having come
        // back by itself.
        void SetLevel(int level)
        {
            system.NowLayerNo = level;
            ShowLevel();
        }

        void ShowLevel()
        {
            // Level 2 of 5 gives 160 * 2 / 5 = 64. Max keeps a system with no layers from dividing
            // by zero.
            track.Require<UiShape>("n67").Width = TrackWidth * system.NowLayerNo / Math.Max(system.TotalLayer, 1);
            GComponentUtil.SetChangeColor(plus.GetChildAt(0), system.NowLayerNo < system.TotalLayer ? UsableColour : EndColour);
            GComponentUtil.SetChangeColor(minus.GetChildAt(0), system.NowLayerNo > 0 ? UsableColour : EndColour);
        }
    }
}
