/*
 * Builds a mark from the state of an anatomy view and hands it to a callback. GetMarkerData has
 * Describe make the common part, then the scene type decides what is added. Paint boards are
 * uploaded first, so in that case the callback comes after GetMarkerData has returned. Callers
 * must not wait for a callback, since some paths end without one.
 */
using Osmer.Viewer.Marks;

namespace Osmer.Marks;

/// <summary>Fills a mark from its view without asking the user anything.</summary>
public sealed class BaseMarkerFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseModelFunction(mv, fid, defaultEventActive)
{
    public override void Init() { }

    public override void UiInstance(bool isHorizontal) { }

    /// <summary>Calls back with the mark; not at all in a type of view that has none.</summary>
    [Offered]
    public void GetMarkerData(Action<MarkerEntity> callBack)
    {
        if (ModelView is not AnatomyModelView view) return;
        var mark = Describe(view);
        switch (view.vevaNoun.sceneType)
        {
            // The order of these cases matters, as the first match wins: a label view gives its
            // labels even when there are paint boards, and only a view with neither reaches the
            // plain case further down.
            case "MODELS" or "DetailSystem" when view is not FullAnatomyModelView:
                break;
            case "MODELS" or "DetailSystem" when view is LabelModelView:
                if (view.Functions.OfType<LabelFunction>().FirstOrDefault() is not { } labels) return;
                mark.markerViews = labels.Views.GetMarkerViewEntities();
                callBack(mark);
                break;
            case "MODELS" or "DetailSystem" when ViewerContext.Current.Neighbours.PaintBoards is { HasBoards: true } boards:
                Tick.StartTasklingInvoke(AddBoards(boards, mark, callBack));
                break;
            case "MODELS" or "DetailSystem" or "MUSCLE_ANIMATION" or "GUANJIE_ANIMATION" or "ACU" or "AcuSystem":
                callBack(mark);
                break;
            // Such a mark goes by its subject instead of the view's nounNo, and takes the scene
            // type, such as BONE_SIGN, as its btnType. A subject without a note leaves the earlier
            // note in place.
            case "BONE_STRUCTRURE" or "BONE_SIGN" or "BONE_Form" or "START_STOP" when view is IMarkSubject subject:
                (mark.nounNo, mark.note, mark.btnType) = (subject.SubjectName, subject.SubjectNote ?? mark.note, view.vevaNoun.sceneType);
                callBack(mark);
                break;
        }
    }

    private static MarkerEntity Describe(AnatomyModelView view)
    {
        // Works on a copy, so that filling in the mark doesn't change the one that the view is
        // showing. Without a shown mark it starts from an empty bookmark.
        var mark = (view.currentShowMarker ?? new MarkerEntity { mkNo = "", labels = "", title = "", note = "", btnType = MarkKinds.Bookmark }).Copy();
        (mark.nounNo, mark.markData) = (view.vevaNoun.nounNo, Json.Write(view.SaveShot()));

        // Without boxes on the screen, their stored places still count in the pixels of the screen that they came from.
        if (view.Functions.Exists(function => function is LabelFunction { IsH: false })) return mark;
        (mark.width, mark.height) = (ViewerContext.Current.World.Screen.Width, ViewerContext.Current.World.Screen.Height);
        return mark;
    }

    private static IEnumerator<Step?> AddBoards(IPaintBoards boards, MarkerEntity mark, Action<MarkerEntity> callBack)
    {
        // The type is set before the upload, so that UploadBoards already gets the mark as a
        // drawing.
        mark.btnType = MarkKinds.Drawing;
        var sent = boards.UploadBoards(mark);
        yield return Step.Of(sent);
        // Result is read only after the step has waited for the upload; when it is false, no mark
        // is handed over.
        if (sent.Result) callBack(mark);
    }
}
