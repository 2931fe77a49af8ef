namespace Osmer.Core;

/// <summary>
/// What the viewer tells the host under names that stand only where they are sent.
/// The list is for whoever writes a host; a test finds a name that is missing here.
/// </summary>
public enum FreeMessage
{
    alert, // Never sent: the host shows it to the user.
    back, // Nothing; the user leaves the view of trapped nerves.
    ChallengeRemind, // Nothing; the player takes a hint.
    ChallengeTopic, // Nothing; the player goes back a question.
    clickBack, // Never sent: the back button of the meridians beside the nerves.
    ClickBackLast, // Nothing; one step was undone.
    ClickMark, // {"ClickMark": its mvlId}; a chosen label of a saved view or a lesson, in the upright layout. A lesson may have labels that were never saved: theirs is empty.
    ClickSearchBack, // Nothing; the user has left the search for acupoints.
    CloseCursorMode, // Nothing; the pointer for large screens is off, in a view without a scene.
    CloseQuickHide, // Nothing; a tap selects again.
    CloseSubScene, // Nothing; a tap selects one part again.
    EmptyJM, // Nothing; no meridian is shown.
    enterGXBZ, // Nothing; the skeleton shows its landmarks, at the wish of a web page (--web).
    enterGXXT, // Nothing; the skeleton shows its forms, at the wish of a web page (--web).
    ExitGuPenAnim, // Nothing; the movements of the pelvic floor have closed. No view stands behind them, so the host offers the next one.
    ExitLabel, // Nothing; a saved view with labels was left by its button.
    ExitPaintMap, // Nothing; the paint board is put away.
    exitSubScene, // Nothing; the single structure has closed.
    gifFailed, // Nothing; genGif has ended without a file: the view was left before it was done, the settings or the view can't be used, or the disk has no room.
    gifOk, // {"saveUrl": a path as JSON text (in quotes), coded}; the moving picture of genGif is written.
    guanjie, // Nothing; the user wants the host's list of joints, in a product that has one.
    help, // Nothing; the help button of views without a scene.
    inKaYaDian, // Nothing; the bar tells of the points where a nerve is trapped.
    Info, // Nothing; the user wants to know about trigger points.
    IntoPaintMap, // Nothing; a paint board is open.
    LessonBack, // Nothing; the user has left the lesson.
    NoSuchView, // {"nounNo"}; nothing opens: no view has the number that changeSubmodel named, the data of MarkerData, MarkerEdit or OpenChallengeGame can't be used, or the body has none of the bones that chooseGXBZ and its like name. The user has been told.
    OpenCursorMode, // Nothing; the pointer for large screens is on, in a view without a scene.
    OpenImages, // {"CurrImgLen": how many there are}; the host lets the user choose pictures and sends OpenImages.
    OpenQuickHide, // Nothing; from now on a tap hides.
    OpenTools, // Nothing; the toolbar has unfolded.
    openVexaSearch, // Nothing; the search is about to open.
    outKaYaDian, // Nothing; no longer.
    outPouMian, // Nothing; the section of the limb has closed.
    PellamSuccess, // {"nounNo", "nounName", coded}; the view whose card the camera has seen.
    SaveBookMark, // Nothing; a view is saved.
    SaveLabel, // Nothing; the labels are saved.
    share, // {"PicturePath"}; the picture to share.
    showSkin, // Nothing; muscles have made way for the skin.
    StageModeLose, // {"questions": the level's questions as JSON, coded}; a game against the clock is lost.
    StageModeSussess, // {"TotalTime": seconds}; it is won.
    StageModeUserReturn, // Nothing; the player has left it.
    TrainingModeSussess, // {"nullNum", "trueNum", "falseNum"}; a training is over: unanswered, right and wrong.
    TrainingModeUserReturn, // Nothing; the player has left it.
    VelomarOldMarkConvertDone, // Nothing; VelomarOldMarkConvert is over.
}
