/*
 * Turns a tapped result into an action: opening a landmark scene, switching to another view, going
 * back to the view below, or handing the row to the host. Run chooses by result type, kind of
 * search and whether the row belongs to the view below. Steps that leave a view are passed to
 * UnsavedWork as a callback, so the code after such a call must not count on their having run.
 */
using Osmer.Information;
using Osmer.Viewer.Leaving;
using static Osmer.Core.ReactMessage;

namespace Osmer.Search;

/// <summary>What a tap on a result does, by its type and the kind of search.</summary>
public static class ResultActions
{
    private const int NoLandmarksText = 2804;
    private const float ToastSeconds = 2;

    /// <summary>
    /// Decides two things: these types leave the search page open when the host gets them, and in
    /// the narrower searches they go to the host by message too.
    /// </summary>
    private static readonly string[] videoType = ["pathology_video", "dingwei_video", "jinzhen_video", "gdfc_video", "gdbz_video"];

    /// <summary>A second tap while the page slides away must not remove the view below too.</summary>
    internal static bool IsPageLeaving => Scenes.isPageChanging;

    private static SceneManagement Scenes => SceneManagement.instance;

    /// <param name="islocalView">It was tapped among the rows of the view below.</param>
    /// <param name="keyMode">With which a landmark's scene opens.</param>
    public static void Run(SearchResDefinition item, SearchType searchType, bool islocalView, PPTRkeyMode keyMode = PPTRkeyMode.None)
    {
        if (IsPageLeaving) return;
        // The order of the cases matters. Landmarks open here in every kind of search; after them
        // a search of all kinds gives everything to the host, so the cases further down see only
        // the narrower searches.
        switch (item.ResType)
        {
            case "BZ" or "JG" or "XT":
                OpenLandmark(item, keyMode);
                break;
            case var type when searchType == SearchType.All:
                HandToHost(item, leavesPage: !videoType.Contains(type));
                break;
            case var type when type is "xtjp_yljj" or "xtjp_sjcd" || videoType.Contains(type):
                VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.InVexaSearch, item.ToHostData());
                break;
            case "acu_single":
                // If the search was opened from a view, the jump table is asked first. An empty
                // answer falls back to view and number joined by a comma: AppId "A1" and ResNo
                // "12" give "A1,12".
                var inGroup = FrontView.OwnScene is SearchScene { VevaNoun: { } view } ? SearchJumpSceneDefined.JumpAcuSceneJudgment(view.nounNo, item.ResNo) : "";
                OpenView(item, "searchAcu", inGroup.Length > 0 ? inGroup : $"{item.AppId},{item.ResNo}");
                break;
            case var type when !islocalView:
                // Only a single model needs to be pointed out in the opened view; for other types
                // the value is null and OpenView sends no parameter.
                OpenView(item, ModelSearchFunction.Parameter, type == "model_single" ? item : null);
                break;
            default:
                // The view is already open below, so removing the search page is enough. The
                // parameter is sent first, while that scene is still the next one.
                if (item.ResType == "model_single") Scenes.SendParaToNextScene(ModelSearchFunction.Parameter, item);
                Scenes.RemoveScene();
                break;
        }
    }

    internal static void HandToHost(SearchResDefinition item, bool leavesPage)
    {
        if (!leavesPage)
        {
            Tell();
            return;
        }

        // The host opens the view in place of the one below.
        UnsavedWork.Current.AskBefore(() =>
        {
            // The progress cover goes up before the scene is removed, and the host is told last.
            ShowProgress(true);
            Scenes.RemoveScene();
            Tell();
        }, Scenes.getPreScene() is { } below ? [below] : []);

        void Tell() => VexaMessageManager.Instance?.SendMessageToRn(SceneInnerMessage.ExitSearch, item.ToHostData());
    }

    internal static void ShowProgress(bool isShown)
    {
        var neighbours = ViewerContext.Current.Neighbours;
        neighbours.LoadingCover.SetProgressPanelState(neighbours.Ui.IsHorizontal, isShown, 1, LOAD_STATE.NULL, false);
    }

    /// <summary>Opens the view of a result in place of all scenes.</summary>
    private static void OpenView(SearchResDefinition item, string parameter, object? value) => UnsavedWork.Current.AskBeforeAll(() =>
    {
        if (value is not null) Scenes.SendParaToNextScene(parameter, value);
        ShowProgress(true);
        ViewSwitch.Current.changeSubmodel(item.AppId, AddScentType.ExittoNull);
    });

    private static void OpenLandmark(SearchResDefinition item, PPTRkeyMode keyMode)
    {
        // Stops with a toast if the menu is missing, has content of another kind, or lists no
        // entries.
        if (ModelMessageDefined.GetInstance().getMenuWithType(item.AppName, item.ResType)?.content is not BZJGXTContent { BZJGXTList: { Count: > 0 } entries })
        {
            ViewerContext.Current.Neighbours.Ui.CreatToast(SearchTexts.Of(NoLandmarksText), ToastSeconds);
            return;
        }

        // The parameter and the progress cover are set only if the request can be opened; Open is
        // called either way.
        if (SceneFeatures.Current.CanOpen<LandmarkRequest>())
        {
            Scenes.SendParaToNextScene("chooseBZJGData", item.ResNo);
            ShowProgress(true);
        }

        // Run lets only three types through to here, so the last arm stands for "XT".
        var sceneType = item.ResType switch { "BZ" => "BONE_SIGN", "JG" => "BONE_STRUCTRURE", _ => "BONE_Form" };
        SceneFeatures.Current.Open(new LandmarkRequest(sceneType, null, item.AppName, item.ResNo, entries, keyMode));
    }
}
