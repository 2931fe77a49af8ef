/*
 * Turns a content entry or an animation into a request for another scene, opened through
 * SceneFeatures or, for animations, through toAnimScene. OpenLandmark and OpenAnimation also leave
 * values with SceneManagement under fixed keys, and do so before the scene is opened. The parent
 * view may be null and is passed on as it is.
 */
using Osmer.Viewer.Relations;

namespace Osmer.Information;

/// <summary>Asks for the scenes that show more of the current structure.</summary>
public sealed class RelatedScenes(AnatomyModelView? parentView, CurrentStructures current, Action<string, string> toAnimScene)
{
    public void SetSSPContent(SSPContent data) => OpenOrigin(data, parentView);

    /// <summary>
    /// Static, with the parent passed in, so it can be used without a RelatedScenes. A null
    /// mod_name is looked up as empty text.
    /// </summary>
    public static void OpenOrigin(SSPContent data, AnatomyModelView? parent) =>
        SceneFeatures.Current.Open(new OriginRequest("START_STOP", parent, data, PartGroups.FindText(data.mod_name ?? ""), PPTRkeyMode.CopyPTT));

    public void SetGongxueContent(XGSJContent supply) =>
        SceneFeatures.Current.Open(new SupplyRequest("ARTERY_SUPPORT", parentView, supply, PartGroups.FindText(supply.highModelName)));

    public static void SetOralContent(string modelName) => SceneFeatures.Current.Open(new SectionRequest("OralPouMian", modelName));

    public void OpenLandmark(BZJGXT entry, List<BZJGXT> entries)
    {
        // Another kind gets an empty scene type, and the request is still opened.
        var sceneType = entry.type switch
        {
            MenuType.BZ => "BONE_SIGN",
            MenuType.JG => "BONE_STRUCTRURE",
            MenuType.XT => "BONE_Form",
            _ => "",
        };
        // Parts 255, 128 and 0 give "255,128,0"; the same text goes to SceneManagement and into
        // the request.
        var rgb = $"{entry.r},{entry.g},{entry.b}";
        SceneManagement.instance.SendParaToNextScene("chooseBZJGData", rgb);
        SceneFeatures.Current.Open(new LandmarkRequest(sceneType, parentView, entry.sm_name, rgb, entries, PPTRkeyMode.CopyPTT));
    }

    public void OpenAnimation(Animation animation, List<Animation> all)
    {
        SceneManagement.instance.SendParaToNextScene("animListData", all);
        var modelName = "";
        // Only the first entry counts. With none, modelName stays empty and no chooseModelData is
        // sent.
        if (current.current_model_message_data_list is [var known, ..])
        {
            modelName = (string?)known["ModelName"] ?? "";
            // Added before the entry is sent, so that it travels along; Arm_L gives Arm_R.
            known["MirrorModelName"] = modelName.Replace("_L", "_R");
            SceneManagement.instance.SendParaToNextScene("chooseModelData", known);
        }
        toAnimScene(animation.am_no, modelName);
    }

    /// <summary>Goes back to the scene before this one, unless that is the empty base scene.</summary>
    public static void BackBtnAction()
    {
        var scenes = SceneManagement.instance;
        if (!scenes.isNullScene(scenes.getPreScene())) scenes.RemoveScene();
    }
}
