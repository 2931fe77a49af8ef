namespace Osmer.Viewer.Scene;

/// <summary>The commands that the views and functions of a scene send each other; the numbers are stored and must not move. Beside each one in use: what it carries, and who sends it.</summary>
public enum SceneMessageCMD
{
    Close, // Nothing; anybody tells a view or function to stop listening.
    Open, // Nothing; anybody tells a view or function to listen again.
    ActiveToBackground, // Nothing; from the scene when another one covers it.
    RestoreToFront, // Nothing; from the scene when it is in front again.
    ExecuteUndoCmd, // Nothing; from an undo button to the record of steps.
    ExecuteRedoCmd, // Nothing; from a redo button to the record of steps.
    UpdateUndoRedoUI, // An int, 1 for "can undo" plus 2 for "can redo"; from the record of steps.
    ClearUndoEventNextPart, // Nothing; tells the record to forget what could be redone.
    AssetpkgLoaded,
    ModelClick, // The part's name; from the click function and the cursor.
    CancelSelect, // Nothing; from the click function at a tap beside the body.
    CancelPreSelelct, // Nothing; from the click function, by way of the view, to the record of steps.
    CusorOverModel, // The name of the part under the cursor, or ""; from the pre-selection.
    SelectionModelOperator, // An OsmerSelectType; from the information panel to its view.
    ChangeRotationCenter, // The Model to turn about, or nothing for the usual centre; from the selection.
    MoveModelsToCenter, // A List<string> of part names; from the selection after a search.
    InitCompleted,
    ButtnClick,
    OpenXiaoRen,
    CloseXiaoRen,
    RefreshXiaoRenRotation, // The body's Quaternion; from the rotation and the view's camera.
    RefreshXiaoRenSelectState, // What is selected, as names or as the SelectionInformation; from the selection.
    AnimationProgress,
    ChooseAnimationStage,
    UnChooseAnimationStage,
    OnStageClick,
    AnimationState, // A bool, whether it plays; from an animation to the click function.
    AnimationPause, // Nothing; from the click function at a tap beside the body.
    SetDyeMenuActive,
    StageAnimID,
    ShowTeachPanel, // A bool, whether it shows, or nothing; from the tool menu.
    OpenTeach, // "pen#colour#width" as indexes; from the pen panel. Undo now takes back strokes.
    CloseTeach, // Nothing; from the tool menu: undo takes back steps on the body again.
    ChoosePenMode,
    ChoosePenColor,
    ChooseThickness,
    ClearPenHandwriting, // Nothing; from the tool menu.
    Clear2DPenHandwriting, // What the record answered for a new step; from the record of steps to the pens.
    Clear3DPenHandwriting,
    SliderAnim,
    UnDo, // The EventRecord; from the record of steps to whoever made it.
    ReDo, // The EventRecord; from the record of steps to whoever made it.
    RecordOneEvent, // An EventRecord; from whoever did something that can be undone.
    Reset, // Nothing; from a reset button to everybody.
    ResetCamera, // Nothing; anybody tells a view to take its first pose.
    ChangeColor, // The int index of the pen's colour; from the pens to the tool menu.
    ChangeBurshIcon, // The int index of the pen; from the pens to the tool menu.
    LoadBlueformPost,
    SearchModel, // The text of the host's searchModel.
    SearchACU, // The text of the host's searchACU.
    AcuLineSelect,
    AcuQiuSelect,
    AcuPaiSelect,
    GDFCSelect,
    AcuBJDSelect,
    SetAcu3DRightMenuState, // JSON text with the flag "state"; shows or hides the right menu.
    ShowAcuQiuList,
    ShowPouMian, // Nothing; a section covers the body, so gestures rest.
    ClosePouMian, // Nothing; the section is gone.
    OpenAcuSearch,
    CloseAcuSearch,
    Model3DAnatomyClickDisable, // Nothing; a module tells the click function to select no parts.
    Model3DAnatomyClickEnable, // Nothing; a module tells the click function to select parts again.
    HomePage,
    Init,
    SetNeiBuXunXing,
    SingleSelectModelRMUpdate, // The SelectionInformation, or nothing when none is selected; from the selection.
    MultiSelectModelRMUpdate, // The SelectionInformation; from the selection.
    SimpleSelectModelRMUpdate, // The part's name, or nothing; from the selection.
    AcuSelectModelRMUpdate, // The SelectionInformation; from the selection in views of acupoints.
    MediumSelectModelRMUpdate, // The part's name; from the selection.
    TopParentMenuUpdate, // The selected part's name, or ""; from the selection to the levels.
    RemoveMultiSelect, // The part's name; from the information panel to its view.
    SelectionModelOperatorRMUpdate,
    RefreshUIStatus,
    DisplayModelsInView, // The names of the parts; from a menu to its view.
    HideModelsInView, // The names of the parts; from a menu to its view.
    RefreshRightMenuByModelNames, // The names of all shown parts; to the right menu, from whoever showed or hid some behind its back.
    SetEnableSearchPanel,
    ReactNativeMessage, // An RnVexaMessage; a command of the host for everybody.
    ACURightMenuInited,
    OpenSplitMode, // Nothing; from the tool menu.
    CloseSplitMode, // Nothing; from the tool menu.
    SetMultiSelectionMode, // A bool; from the information panel to its view.
    ChangeInfoFontSize, // The int size; to the information panel.
    ClickFontBtn, // Nothing; from the button for the text size to the information panel.
    IsOpenAR, // A bool; from the tool menu, and from the host when it allows or refuses the camera.
    ParentMenuSelect, // A ModelsSelectBackEvent for the view, a ResModelParentDefinition for the information panel; from the levels.
    CloseOtherFunction, // Nothing; from a tool that needs the screen for itself.
    DynamicModel,
    StaticStateModel,
    UpdateModelDisplayInformation, // Nothing; from a view to itself after its list of shown parts changed.
    OpenDoubleClickEventProcess, // A bool; a tool tells the rotation whether double taps count.
    BzJgSelect,
    CldSelect,
    QzdSelect,
    BzjgSelectByUi,
    SingleQzdMuscleHide,
    SingleQzdKuangVisible,
    SingleQzdStartPointVisible,
    SingleQzdStopPointVisible,
    OpenCursorMode, // Nothing; from the tool menu.
    CloseCursorMode, // Nothing; from the tool menu.
    CursorPreSelect, // The Vector3 point of the screen; from the cursor to the pre-selection.
    CursorSelected, // Nothing; from the cursor when it is let go.
    CursorReset, // Nothing; from the cursor to the pre-selection.
    OpenPaintMap, // Nothing; from the tool menu.
    ClosePaintMap, // Nothing; from the painting to the tool menu.
    OpenCut, // Nothing; from the tool menu to everybody.
    CloseCut, // Nothing; from the tool menu or the cut panel to everybody.
    IsCanCut, // A bool; from the view to the tool menu.
    CutDisable,
    CutDown,
    IntoEditLabelMode,
    IntoShowLabel,
    IntoMarkerEdit,
    RnHighMarkPoint, // The text of the host's ClickMarkerOnV.
    SaveBookMark,
    gjydSclect,
    StartShowRNGIFSettingUI, // Nothing; from the tool menu.
    genGif, // The text of the host's genGif.
    PictureShare, // An empty text; at the host's PictureShare.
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
    RecoveryParentModelsMenu, // A ModelsSelectBackEvent; from the selection to the menu whose choice undo brought back.
    ExitWithType,
    ExitCurrentState, // Nothing; from a home button, and at the host's ExitMarkerOnV.
    IsExitToRN,
    ImportImage, // Nothing; from the tool menu.
    OpenImages, // The text of the host's OpenImages.
    UpdateJrRightMenuState,
    CloseTarkeBtn, // Nothing; from the information panel to augmented reality.
    OpenPlan,
    OpenPositon,
    NextPPTScene,
    LastPPTScene,
    ExitPPTPlay,
    CopyToPPT,
    PPTWindowRecovery, // Nothing; from the player of decks: the view goes back into its frame, and its tools are put down.
    PPTFullScreenRecovery,
    SportKfSwitchToMan,
    SportKfSwitchToWoman,
    SportKfSwitchToJirou,
    OralPouMianSwitchToGuanZhuang,
    OralPouMianSwitchToShiZhuang,
    OralPouMianSwitchToHengDuan,
    DownLoadFile,
    DownLoadCompleted,
    CancelDownLoad,
    FirstUpdateAcuQuestion,
    InitQuestionUIList,
    ShowExamOption,
    Show2DOption,
    BackToChapter,
    RedoConfirm,
    SaveUserSelect,
    CheckCorrentAnswer,
    UpdateCurrentQuestionIndex,
    UpdateErrorData,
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
    cfdSkinSelect,
    ShowAreaTrigger,
    ShowSchemeTriggerList,
    ShowOneCfd,
    CFDShowMuscle,
    CFDShowSkin,
    CFDShowTengTongQU,
    MultiListUIRefresh,
    ZSMXDisplayPointsOnShiYe,
    ZSMXISOPoint,
    ZSMXSetAllPointUIState,
    ZSMXClickPointUI,
    SetSystemLevel, // A SystemLevel; from the web page to the menu of body systems.
    PressPenButton, // Nothing; at the host's voicePaint, to the menu that switches the pen on.
    TellHostOfPen, // Nothing; after that to the pens: the host hears that they are on, and when they no longer are.
    StopRecordGIF, // Nothing; the user leaves the scene, which may still stand for a while.
    PressARButton, // Nothing; at the host's voiceAR, to the menu that has the AR button.
    AcuPick, // An OsmerSelectInformation. An acupuncture view tells itself what was picked, for a lesson to hear; from others it makes that pick.
}
