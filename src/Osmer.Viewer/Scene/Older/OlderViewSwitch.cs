using Osmer.Viewer.Loader;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Opens a view without building a scene: its parts load into the base scene, and its type says which module runs.</summary>
public static class OlderViewSwitch
{
    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    extension(SceneManagement scenes)
    {
        /// <summary>Leaves the present module and opens the view of this number. A change that a later one overtakes never ends.</summary>
        public void ChangeView(
            string noun, bool isSetCamera = true, bool isNeedXiaoRen = true, bool isNeedRightMenu = true, bool isNeedLeftMenu = true,
            bool isNeedShot = true, bool isNeedBookMark = false, Action? afterLoaded = null)
        {
            scenes.enterState(SceneState.Working);
            CopyAssets.IsLoadModelDone = false;
            scenes.ChangeView(
                scenes.OldSceneExitAndSetNewSceneType(noun), isSetCamera, isNeedXiaoRen, isNeedRightMenu, isNeedLeftMenu, isNeedShot, isNeedBookMark, afterLoaded);
        }

        /// <summary>The same with a row that the caller has made; the present module stays.</summary>
        public void ChangeView(
            veva_noun? veva_Noun, bool isSetCamera = true, bool isNeedXiaoRen = true, bool isNeedRightMenu = true, bool isNeedLeftMenu = true,
            bool isNeedShot = true, bool isNeedBookMark = false, Action? afterLoaded = null)
        {
            Neighbours.Toolbar.ShowCutResult(false);
            ModelControll.instance?.ClearCutModelList();
            if (veva_Noun is not null) Load(new(veva_Noun, isSetCamera, isNeedXiaoRen, isNeedRightMenu, isNeedLeftMenu, isNeedShot, afterLoaded));
        }

        public veva_noun? OldSceneExitAndSetNewSceneType(string noun)
        {
            if (FindRow(scenes, noun) is not { } row) return null;
            osmer_log.osmer_write_log("切换的场景类型======" + row.sceneType);
            scenes.ExitOLdScene(row.sceneType);
            scenes.SetSceneType(row);
            return row;
        }

        /// <summary>Records a view as the main or the sub scene, and takes the body back to its own size.</summary>
        public void SetSceneType(veva_noun row)
        {
            if (TouchController.instance.mMoveObject is { IsDestroyed: false } root) root.Transform.LocalScale = System.Numerics.Vector3.One;
            Record(scenes, row, OlderViews.Current.LineOf(row.sceneType).Place);
        }

        /// <summary>Records the view of a courseware page, whose body keeps its size.</summary>
        public veva_noun? SetSceneType(string noun)
        {
            if (FindRow(scenes, noun) is not { } row) return null;
            Record(scenes, row, row.sceneType == SceneTYPE.CLD ? OlderViewPlace.None : OlderViews.Current.LineOf(row.sceneType).Place);
            return row;
        }

        /// <summary>Tells the host that the view stands, and takes the cover away unless it tells of trouble.</summary>
        public void SendEndTitleMsg()
        {
            osmer_log.osmer_write_log("title");
            VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.title, "");
            if (!Neighbours.LoadingCover.ShowsTrouble) Neighbours.LoadingCover.SetProgressPanelState(Neighbours.Ui.IsHorizontal, false, 1, LOAD_STATE.NULL, false);
        }

        /// <summary>What the host's switch does for a type without a scene class.</summary>
        internal void OpenInBaseScene(string noun)
        {
            scenes.RemoveAllScene();
            Neighbours.RightMenu.GugeViewChange();
            Neighbours.Models.SetClickActive(true);
            // Before the change: with all parts in memory the new module fills the bar inside it.
            Neighbours.MeridianBar.clearAllData();
            osmer_log.osmer_write_log("changeSubmodel=" + noun);
            var main = scenes.GetNounDBData(noun) is { } row ? OlderViews.Current.LineOf(row.sceneType).FindMain?.Invoke(noun) : null;
            scenes.ChangeView(main ?? noun);
        }
    }

    private static veva_noun? FindRow(SceneManagement scenes, string noun)
    {
        var row = scenes.GetNounDBData(noun);
        if (row is null) osmer_log.error_log("not found  noun : " + noun);
        return row;
    }

    private static void Record(SceneManagement scenes, veva_noun row, OlderViewPlace place)
    {
        osmer_log.osmer_write_log("noun type : " + row.sceneType);
        if (place == OlderViewPlace.Sub) scenes.SetCurrentSubScene(row.nounNo, row.sceneType);
        else if (place == OlderViewPlace.Main) scenes.SetCurrentMainScene(row.nounNo, row.sceneType);
        else osmer_log.error_log("changeview scenetype error");
    }

    private static void Load(OlderViewChange change)
    {
        var views = OlderViews.Current;
        views.Change = change;
        if (PublicData.instance is { } shared) shared.vevaNoun = change.Row;
        var lists = change.Row.secondLoad.Split(':');
        LoadBlueform.instance?.LoadModelforView(change.Row.nounNo, Names(0), Names(1), Start, isUnload: true, stime: -1);

        List<string> Names(int place) => place < lists.Length && lists[place].Length > 0 ? [.. lists[place].Split(',', StringSplitOptions.TrimEntries)] : [];

        void Start()
        {
            if (ReferenceEquals(views.Change, change)) OlderViewStart.InitSubmodel(change);
        }
    }
}
