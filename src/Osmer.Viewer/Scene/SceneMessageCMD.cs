using System.Numerics;
using Osmer.Viewer.Models;
using Osmer.Viewer.Requests;

namespace Osmer.Viewer.Scene;

/// <summary>The commands that the views and functions of a scene send each other; the numbers are stored and must not move. Beside each one in use: what it carries, and who sends it. Data of another type than <see cref="CarriesAttribute"/> names is logged.</summary>
public enum SceneMessageCMD
{
    Close, // Nothing; anybody tells a view or function to stop listening.
    Open, // Nothing; anybody tells a view or function to listen again.
    ActiveToBackground, // Nothing; from the scene when another one covers it.
    RestoreToFront, // Nothing; from the scene when it is in front again.
    ExecuteUndoCmd, // Nothing; from an undo button to the record of steps.
    ExecuteRedoCmd, // Nothing; from a redo button to the record of steps.
    [Carries(typeof(int))] UpdateUndoRedoUI, // An int, 1 for "can undo" plus 2 for "can redo"; from the record of steps.
    ClearUndoEventNextPart, // Nothing; tells the record to forget what could be redone.
    AssetpkgLoaded,
    [Carries(typeof(string))] ModelClick, // The part's name; from the click function and the cursor.
    CancelSelect, // Nothing; from the click function at a tap beside the body.
    CancelPreSelelct, // Nothing; from the click function, by way of the view, to the record of steps.
    [Carries(typeof(string))] CusorOverModel, // The name of the part under the cursor, or ""; from the pre-selection.
    [Carries(typeof(OsmerSelectType))] SelectionModelOperator, // An OsmerSelectType; from the information panel to its view.
    ChangeRotationCenter, // The Model to turn about, or nothing for the usual centre; from the selection.
    [Carries(typeof(List<string>))] MoveModelsToCenter, // A List<string> of part names; from the selection after a search.
    InitCompleted,
    ButtnClick,
    OpenXiaoRen, // Nothing; from whoever shows the small figure again.
    CloseXiaoRen, // Nothing; to the small figure, which hides.
    [Carries(typeof(Quaternion))] RefreshXiaoRenRotation, // The body's Quaternion; from the rotation and the view's camera.
    RefreshXiaoRenSelectState, // What is selected, as names or as the SelectionInformation; from the selection.
    [Carries(typeof(string))] AnimationProgress, // "share#name of the stage#time"; from an animation to its bars, each frame.
    [Carries(typeof(string))] ChooseAnimationStage, // The number of the stage; from the list of stages.
    [Carries(typeof(string), IsOptional = true)] UnChooseAnimationStage, // The number of the stage, or nothing for any; from the list of stages, and when the animation is left.
    OnStageClick,
    [Carries(typeof(bool))] AnimationState, // A bool, whether it plays; from an animation to the click function.
    AnimationPause, // Nothing; from the click function at a tap beside the body.
    [Carries(typeof(bool))] SetDyeMenuActive, // Whether the muscles' colours can be switched; from the switches that hide muscles to the animation's bar.
    StageAnimID,
    [Carries(typeof(bool), IsOptional = true)] ShowTeachPanel, // A bool, whether it shows, or nothing; from the tool menu.
    [Carries(typeof(string))] OpenTeach, // "pen#colour#width" as indexes; from the pen panel. Undo now takes back strokes.
    CloseTeach, // Nothing; from the tool menu: undo takes back steps on the body again.
    [Carries(typeof(int))] ChoosePenMode, // The index of the pen; from the pen panel to the pens.
    [Carries(typeof(int))] ChoosePenColor, // The index of the colour; from the pen panel to the pens.
    [Carries(typeof(int))] ChooseThickness, // The index of the width; from the pen panel to the pens.
    ClearPenHandwriting, // Nothing; from the tool menu.
    Clear2DPenHandwriting, // What the record answered for a new step; from the record of steps to the pens.
    Clear3DPenHandwriting,
    [Carries(typeof(bool))] SliderAnim, // Whether the slider shows; to the bar of an animation with stages.
    [Carries(typeof(EventRecord))] UnDo, // The EventRecord; from the record of steps to whoever made it.
    [Carries(typeof(EventRecord))] ReDo, // The EventRecord; from the record of steps to whoever made it.
    [Carries(typeof(EventRecord))] RecordOneEvent, // An EventRecord; from whoever did something that can be undone.
    Reset, // Nothing; from a reset button to everybody.
    ResetCamera, // Nothing; anybody tells a view to take its first pose.
    [Carries(typeof(int))] ChangeColor, // The int index of the pen's colour; from the pens to the tool menu.
    [Carries(typeof(int))] ChangeBurshIcon, // The int index of the pen; from the pens to the tool menu.
    LoadBlueformPost,
    [Carries(typeof(string))] SearchModel, // The text of the host's searchModel.
    [Carries(typeof(string))] SearchACU, // The text of the host's searchACU.
    [Carries(typeof(string), IsOptional = true)] AcuLineSelect, // The number of a meridian; from the search to the view, and from the view to the bottom bar.
    AcuQiuSelect, // The name of an acupoint's ball; from a tap, the search or the list to the view, and from the view to the bottom bar.
    [Carries(typeof(Entity))] AcuPaiSelect, // The Entity of an acupoint's name plate; from a tap to the view.
    [Carries(typeof(Entity), typeof(string))] GDFCSelect, // The Entity of a measure of bones, from a tap to everybody; its name, from the view to the bottom bar.
    [Carries(typeof(Entity), typeof(string))] AcuBJDSelect, // The Entity of a landmark beside the meridians, from a tap to everybody; its name, from the view to the bottom bar.
    [Carries(typeof(string))] SetAcu3DRightMenuState, // JSON text with the flag "state"; shows or hides the right menu.
    ShowAcuQiuList,
    ShowPouMian, // Nothing; a section covers the body, so gestures rest.
    ClosePouMian, // Nothing; the section is gone.
    OpenAcuSearch, // Nothing; from the tool menu to the search for acupoints.
    CloseAcuSearch,
    Model3DAnatomyClickDisable, // Nothing; a module tells the click function to select no parts.
    Model3DAnatomyClickEnable, // Nothing; a module tells the click function to select parts again.
    HomePage,
    Init, // Nothing; a page or view tells its controller or bar to begin anew.
    [Carries(typeof(bool))] SetNeiBuXunXing, // Whether the inner course of the meridian shows; from the view to the bottom bar.
    [Carries(typeof(SelectionInformation), IsOptional = true)] SingleSelectModelRMUpdate, // The SelectionInformation, or nothing when none is selected; from the selection.
    [Carries(typeof(SelectionInformation))] MultiSelectModelRMUpdate, // The SelectionInformation; from the selection.
    [Carries(typeof(string), IsOptional = true)] SimpleSelectModelRMUpdate, // The part's name, or nothing; from the selection.
    [Carries(typeof(SelectionInformation), IsOptional = true)] AcuSelectModelRMUpdate, // The SelectionInformation; from the selection in views of acupoints.
    [Carries(typeof(string))] MediumSelectModelRMUpdate, // The part's name; from the selection.
    [Carries(typeof(string))] TopParentMenuUpdate, // The selected part's name, or ""; from the selection to the levels.
    [Carries(typeof(string))] RemoveMultiSelect, // The part's name; from the information panel to its view.
    SelectionModelOperatorRMUpdate,
    RefreshUIStatus, // Nothing; from an acupuncture view to its menus: they show what is on.
    [Carries(typeof(List<string>))] DisplayModelsInView, // The names of the parts; from a menu to its view.
    [Carries(typeof(List<string>))] HideModelsInView, // The names of the parts; from a menu to its view.
    [Carries(typeof(List<string>))] RefreshRightMenuByModelNames, // The names of all shown parts; to the right menu, from whoever showed or hid some behind its back.
    [Carries(typeof(bool))] SetEnableSearchPanel, // Whether the panel shows; from the search for acupoints to itself.
    [Carries(typeof(RnVexaMessage))] ReactNativeMessage, // An RnVexaMessage; a command of the host for everybody.
    ACURightMenuInited, // Nothing; the list of meridians stands, so the search can begin.
    OpenSplitMode, // Nothing; from the tool menu.
    CloseSplitMode, // Nothing; from the tool menu.
    [Carries(typeof(bool))] SetMultiSelectionMode, // A bool; from the information panel to its view.
    [Carries(typeof(int))] ChangeInfoFontSize, // The int size; to the information panel.
    ClickFontBtn, // Nothing; from the button for the text size to the information panel.
    [Carries(typeof(bool))] IsOpenAR, // A bool; from the tool menu, and from the host when it allows or refuses the camera.
    ParentMenuSelect, // A ModelsSelectBackEvent for the view, a ResModelParentDefinition for the information panel; from the levels.
    CloseOtherFunction, // Nothing; from a tool that needs the screen for itself.
    DynamicModel, // Nothing; the animation plays, so the pen panel has no pens on the body.
    StaticStateModel, // Nothing; the animation rests, so the pen panel has all pens.
    UpdateModelDisplayInformation, // Nothing; from a view to itself after its list of shown parts changed.
    [Carries(typeof(bool))] OpenDoubleClickEventProcess, // A bool; a tool tells the rotation whether double taps count.
    BzJgSelect, // The name of a tapped box, or the colour of a tapped area of the skin, from a tap to the view; its row, from the view to the panel of landmarks.
    [Carries(typeof(string))] CldSelect, // The name of a tapped measuring point; from a tap to the view.
    QzdSelect, // The name of a tapped box, from a tap to the view; its row, from the view to the panel of origins.
    BzjgSelectByUi, // The entry; from the panel of landmarks to the view.
    [Carries(typeof(bool))] SingleQzdMuscleHide, // Whether the muscle hides; from the panel of one muscle's origins to the view.
    [Carries(typeof(bool))] SingleQzdKuangVisible, // Whether the outlines show; from that panel to the view.
    [Carries(typeof(bool))] SingleQzdStartPointVisible, // Whether the origins show; from that panel to the view.
    [Carries(typeof(bool))] SingleQzdStopPointVisible, // Whether the insertions show; from that panel to the view.
    OpenCursorMode, // Nothing; from the tool menu.
    CloseCursorMode, // Nothing; from the tool menu.
    [Carries(typeof(Vector3))] CursorPreSelect, // The Vector3 point of the screen; from the cursor to the pre-selection.
    CursorSelected, // The Vector3 point of the screen; from the cursor when it is let go, and to it when a marker was placed there.
    CursorReset, // Nothing; from the cursor to the pre-selection.
    OpenPaintMap, // Nothing; from the tool menu.
    ClosePaintMap, // Nothing; from the painting to the tool menu.
    OpenCut, // Nothing; from the tool menu to everybody.
    CloseCut, // Nothing; from the tool menu or the cut panel to everybody.
    [Carries(typeof(bool))] IsCanCut, // A bool; from the view to the tool menu.
    [Carries(typeof(bool))] CutDisable, // Whether cutting rests; from the cut panel to the function.
    CutDown, // Nothing; a cut is made, and the tool menu hears of it.
    IntoEditLabelMode, // Nothing; to the labels: they are open for changes.
    IntoShowLabel, // Nothing; to the labels: they are only shown.
    IntoMarkerEdit, // Nothing; to the labels of a saved view: they are open for changes.
    [Carries(typeof(string))] RnHighMarkPoint, // The text of the host's ClickMarkerOnV.
    SaveBookMark, // Nothing; to the paint boards: they are kept and put away.
    [Carries(typeof(string))] gjydSclect, // The name of a tapped joint; from a tap to the view of joints.
    StartShowRNGIFSettingUI, // Nothing; from the tool menu.
    [Carries(typeof(string))] genGif, // The text of the host's genGif.
    [Carries(typeof(string))] PictureShare, // An empty text; at the host's PictureShare.
    ShowDM,
    ShowStructure,
    UpStruct,
    DownStruct,
    ShowDuanCengInfo,
    DuanCengCtSelect,
    DuanCengSelect,
    SearchCurrentModelView,
    OpenLayer, // Nothing; from the right menu to the layer tree.
    RefreshLayerMenuUiState, // Nothing; from the selection to the layer tree.
    [Carries(typeof(ModelsSelectBackEvent))] RecoveryParentModelsMenu, // A ModelsSelectBackEvent; from the selection to the menu whose choice undo brought back.
    ExitWithType,
    ExitCurrentState, // Nothing; from a home button, and at the host's ExitMarkerOnV.
    [Carries(typeof(ExitMode))] IsExitToRN, // An ExitMode; says where the way out of a scene leads.
    ImportImage, // Nothing; from the tool menu.
    [Carries(typeof(string))] OpenImages, // The text of the host's OpenImages.
    UpdateJrRightMenuState, // The bar of the animation; from its panel to the information panel.
    CloseTarkeBtn, // Nothing; from the information panel to augmented reality.
    [Carries(typeof(bool))] OpenPlan, // True; from the tool menu to the list of therapies.
    [Carries(typeof(bool))] OpenPositon, // True; from the tool menu to the list of regions.
    NextPPTScene,
    LastPPTScene,
    ExitPPTPlay,
    CopyToPPT,
    PPTWindowRecovery, // Nothing; from the player of decks: the view goes back into its frame, and its tools are put down.
    PPTFullScreenRecovery,
    SportKfSwitchToMan, // Nothing; from the menu of exercises to the view.
    SportKfSwitchToWoman, // Nothing; from the menu of exercises to the view.
    SportKfSwitchToJirou, // Nothing; from the menu of exercises to the view.
    OralPouMianSwitchToGuanZhuang, // Nothing; from the menu of mouth sections to the view.
    OralPouMianSwitchToShiZhuang, // Nothing; from the menu of mouth sections to the view.
    OralPouMianSwitchToHengDuan, // Nothing; from the menu of mouth sections to the view.
    DownLoadFile,
    DownLoadCompleted,
    CancelDownLoad,
    FirstUpdateAcuQuestion, // Nothing; from the acupuncture view, which stands, to the page of questions.
    InitQuestionUIList, // The PaperList; from the controller of an exercise to its page.
    ShowExamOption, // An array that begins with the ExamRoot; from a list of exercises to the next.
    Show2DOption, // Nothing; to the page of questions, which shows itself.
    BackToChapter, // Nothing; from the page of questions to the controller.
    RedoConfirm, // Nothing; from the page of questions to the controller: all answers go.
    SaveUserSelect, // An OptionChoice; from the page of questions to the controller. Nothing; from the markers to that page: one was placed.
    CheckCorrentAnswer, // Nothing; from page to controller and on to the markers: the answer is judged.
    [Carries(typeof(int))] UpdateCurrentQuestionIndex, // The index of the question; from the page to the controller and the markers.
    UpdateErrorData, // Nothing; from the page to the controller: the book of mistakes is up to date again.
    AcuExamShowCanKaoXian,
    LastGuide,
    NextGuide,
    SkipGuide,
    InitGuideInfo,
    OneRotationEvent,
    OneZoomEvent,
    OnePanEvent,
    OneOperaEventEnd, // Nothing; from a gesture or a tap when it is over.
    OneOperaStart, // Nothing; from a gesture when it begins.
    InOperation,
    OneOperaEnd,
    SetRotationMode, // A RotationEventMode or its name; to the rotation.
    SetSimpleCut,
    SetMultiCut,
    SetMultiLayerCut,
    DisableGCom,
    SetCutDrawLineActive,
    [Carries(typeof(string))] cfdSkinSelect, // The name of a region of the skin; from a tap to the view of trigger points and its panel.
    ShowAreaTrigger, // The relation of a region; from the list of regions to the information panel.
    ShowSchemeTriggerList, // The relation of a therapy; from the list of therapies to the information panel.
    ShowOneCfd, // The trigger_submodel; from the panel or the view of trigger points to everybody.
    [Carries(typeof(bool))] CFDShowMuscle, // Whether the muscles show; from the switches of trigger points to the view.
    [Carries(typeof(bool))] CFDShowSkin, // Whether the skin shows; from those switches.
    [Carries(typeof(bool))] CFDShowTengTongQU, // Whether the regions of pain show; from those switches.
    MultiListUIRefresh, // The row of a marker; from the markers of the scanned specimen to its list.
    [Carries(typeof(List<string>))] ZSMXDisplayPointsOnShiYe, // The names of the markers; from that list to the markers: only these show.
    [Carries(typeof(string))] ZSMXISOPoint, // The name of a marker; from that list to the markers: only this one shows.
    [Carries(typeof(bool))] ZSMXSetAllPointUIState, // Whether all markers show; from that list to the markers.
    [Carries(typeof(string))] ZSMXClickPointUI, // The name of a marker; to the markers: it is chosen.
    [Carries(typeof(SystemLevel))] SetSystemLevel, // A SystemLevel; from the web page to the menu of body systems.
    PressPenButton, // Nothing; at the host's voicePaint, to the menu that switches the pen on.
    TellHostOfPen, // Nothing; after that to the pens: the host hears that they are on, and when they no longer are.
    StopRecordGIF, // Nothing; the user leaves the scene, which may still stand for a while.
    PressARButton, // Nothing; at the host's voiceAR, to the menu that has the AR button.
    [Carries(typeof(OsmerSelectInformation))] AcuPick, // An OsmerSelectInformation. An acupuncture view tells itself what was picked, for a lesson to hear; from others it makes that pick.
}
