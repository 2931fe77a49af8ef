namespace Osmer.Viewer.Scene;

/// <summary>Brings the tables that a view needs up to date before it opens.</summary>
internal static class SceneUpdates
{
    private static readonly string[] MotionTables = ["osmer_anim_info", "veva_yoga_description", "res_relation", "res_web"];
    private static readonly string[] BodyTables = ["res_relation", "res_web"];

    /// <summary>Asks the server for the changes of some tables, then calls back, also when there is no server.</summary>
    public static void Run(string updateKey, string[] tables, Action callback) =>
        Tick.StartTasklingInvoke(new DbUpdater { updateKey = updateKey }.DbUpdate(tables, callback));

    /// <summary>The same for the side tables of a type of scene; most have none.</summary>
    public static void RunFor(string sceneType, Action callback)
    {
        switch (sceneType)
        {
            case "YOGA_ANIMATION" or "SPORT_ANIMATION" or "KF_ANIMATION":
                Run("yoga_kf_sport_update", MotionTables, callback);
                break;
            case "MODELS" or "Oral":
                Run("bottom_data_update", BodyTables, callback);
                break;
            default:
                callback();
                break;
        }
    }
}
