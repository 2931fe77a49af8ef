using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Leaves a view without a scene: for another of its kind, for a scene, or for home.</summary>
public static class OlderViewExit
{
    /// <summary>Its module outlives the way home.</summary>
    private const string JointMotions = "GJYD0001";

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    extension(SceneManagement scenes)
    {
        /// <summary>Leaves the modules of the main and the sub scene; their records stay.</summary>
        public void ExitOLdScene(string newSceneType)
        {
            Neighbours.Toolbar.LeaveBrushMode();
            Neighbours.Landmarks.RestoreBoneMaterials();
            OlderViews.Current.TellLeaving();
            if (scenes.CurrentMainScene is { } main)
            {
                osmer_log.osmer_write_log($"主场景====={main.SceneType}======三级场景====={scenes.CurrentThirdSubScene?.SceneType ?? SceneManagement.NullType}");
                ExitModule(main, newSceneType);
            }
            else
            {
                osmer_log.osmer_write_log("清除上一次场景的数据时，主场景为空;或者首次加载");
            }

            if (scenes.CurrentSubScene is { } sub)
            {
                ExitModule(sub, newSceneType);
                osmer_log.osmer_write_log("清除上一次场景====二级场景======" + sub.SceneType);
            }

            ModelControll.instance?.ResetHideOther();
        }

        public void ExitOldSceneOnHomeBack()
        {
            if (PublicData.instance?.vevaNoun is not { } current) return;
            osmer_log.osmer_write_log($"退出旧的场景类型======{current.sceneType}====编号==={current.nounNo}");
            if (current.nounNo != JointMotions) scenes.ExitOLdScene(current.sceneType);
            TakeAway(scenes);
        }

        /// <summary>Lets modules give their memory back.</summary>
        public void Unload() => OlderViews.Current.TellUnload();

        /// <summary>A view with a scene of its own comes: no panel of a module may stay over it.</summary>
        internal void CloseOlderView(string newSceneType)
        {
            if (!OlderViews.Current.IsOpen) return;
            scenes.ExitOLdScene(newSceneType);
            TakeAway(scenes);
        }
    }

    private static void ExitModule(OsmerScene view, string newSceneType) =>
        Guard.Run(() => OlderViews.Current.LineOf(view.SceneType).Exit?.Invoke(newSceneType), $"leaving the view '{view.Secen_Noun}'");

    /// <summary>Nothing of the view stays, and what is still loading for it doesn't bring it back.</summary>
    private static void TakeAway(SceneManagement scenes)
    {
        if (!OlderViews.Current.IsOpen) return;
        OlderViews.Current.Change = null;
        scenes.ClearCurrentMainScene();
        scenes.ClearCurrentSubScene();
        OlderViews.Current.Uncover();
        if (ModelControll.instance is { } registry)
        {
            registry.CancleSelect();
            registry.SetMultiSelection(false);
            registry.HideAllModel();
            registry.GetCurrentModelData("{}");
        }

        OlderViewMenus.Close();
    }
}
