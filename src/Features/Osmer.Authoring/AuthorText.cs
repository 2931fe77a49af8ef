/*
 * Numbers the texts onward from 5700 in the order of declaration, so PickSheet is 5727; a name
 * inserted or moved shifts those after it to other rows of the table.
 */
namespace Osmer.Authoring;

/// <summary>The tools' texts, by their numbers in the language table.</summary>
public enum AuthorText
{
    FirstModel = 5700,
    LastModel,
    RemarkNeeded,
    ReportSaved,
    ReportOnlyHere,
    Copied,
    NotInView,
    PathsNeeded,
    WrongFile,
    NoMeshes,
    NotUnicode,
    NoColumn,
    Nameless,
    EmptyCell,
    RegionCorrected,
    UnknownRegion,
    MenuByName,
    UnknownMenu,
    WrongLayer,
    UnknownView,
    WrongList,
    FileCompared,
    NewFile,
    FinishFailed,
    UnknownLandmark,
    CameraNotKept,
    PickModel,
    PickSheet,
}
