/*
 * Turns one earlier bookmark into a saved mark, in a fixed order: open its view, wait for it and
 * for the snapshot's parts, apply pose and state, send the picture, save. Picture and mark are
 * both taken from the world as it stands then, so the state must be applied before them. Run ends
 * early and saves nothing when the view can't be had or another is in front by then.
 */
using Osmer.Viewer.Marks;

namespace Osmer.Marks.Convert3DMark;

/// <summary>Makes a mark of one earlier bookmark: opens its view, applies its state, takes the picture and saves both.</summary>
/// <param name="rig">Without one the view keeps its own camera.</param>
internal sealed class BookmarkConversion(BookMarkEntity entity, EarlierRig? rig)
{
    private const string WholeBody = "全身结构";

    private static World World => ViewerContext.Current.World;

    private string Number => entity.Bookmark.appid;

    public IEnumerator<Step?> Run()
    {
        if (!RightMenuRmListDefined.GetInstance().IsHaveCurrentNoun(Number) || VexaMessageManager.Instance is not { } bridge) yield break;
        var stands = false;
        ChangeViewUseInConvert3DMark(bridge, _ => stands = true);
        // Ends on the callback, or once ViewSwitch owes no title any more, so that an opening
        // without a callback doesn't hold up the conversion; stands tells the two apart below.
        yield return Step.Until(() => stands || !ViewSwitch.Current.OwesTitle);
        var shot = ToSnapshot();
        yield return ShotManager.instance.WhenLoaded(shot);
        yield return null;
        if (!stands || FrontView.Current is not { } view || view.Row?.nounNo != Number) yield break;

        RevertShot(view, shot);
        yield return null;
        var (thumbnail, mark) = (new MarkThumbnail(World), ToMark());
        yield return thumbnail.Send();
        mark.iconUrl = thumbnail.IconUrl;
        // An empty iconUrl skips saveLabel; the finished task lets the wait and the check below
        // run alike in both cases.
        var saved = mark.iconUrl.Length > 0 ? LabelCtrl.Instance.labelDao.saveLabel(mark) : Task.FromResult("no picture");
        yield return Step.Of(saved);
        if (saved.Result == LabelDaoImpl.Saved) osmer_log.osmer_write_log("保存成功");
        else EngineLog.Error("保存失敗====" + saved.Result);
    }

    /// <summary>Opens the view anew even if it is the last one's: the camera counts from how a view begins.</summary>
    private void ChangeViewUseInConvert3DMark(VexaMessageManager bridge, Action<object?> callback)
    {
        (bridge.bookConvertTitleCallBack, bridge.convert3dMark) = (callback, entity);
        // Comes last, so that the bridge already has its callback and entity when the view opens.
        ViewSwitch.Current.OpenAnew(Number);
    }

    private allMarkCompress ToSnapshot()
    {
        // One state may name several parts: "a,b" becomes two entries with the same flags. Null
        // states are passed over.
        var states = (entity.Mark3D.mms ?? []).OfType<mm>().SelectMany(state => state.name.Split(',').Select(name => (Name: name, State: state))).ToList();
        return new allMarkCompress
        {
            mdatas = states.ConvertAll(part => new modelState { N = part.Name, T = modelState.Flags(part.State.isActive, part.State.isselect, false, part.State.isTrans) }),
            selection = [.. states.Where(part => part.State.isselect).Select(part => part.Name).Distinct()],
        };
    }

    private void RevertShot(FrontView view, allMarkCompress shot)
    {
        if (entity.Mark3D.camera_Params is { } pose) rig?.ConvertCamera(pose, view.Body);
        // Comes after ConvertCamera, so that the shot gets the position the body was moved to and
        // not the one before.
        shot.touch_Params = ShotManager.instance.GetModelPosition();
        ShotManager.instance.RevertShot(shot);
    }

    private MarkerEntity ToMark() => new()
    {
        mkNo = "",
        title = entity.Bookmark.name,
        note = "",
        labels = WholeBody,
        nounNo = Number,
        width = World.Screen.Width,
        height = World.Screen.Height,
        markData = Json.Write(ShotManager.instance.SaveShot()),
        btnType = "",
    };
}
