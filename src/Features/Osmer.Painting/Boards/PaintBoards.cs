namespace Osmer.Painting;

/// <summary>Knows the controllers of all living views, and answers the core for the one in front.</summary>
internal sealed class PaintBoards : IPaintBoards
{
    public static PaintBoards Current => ViewerContext.Current.Shared<PaintBoards>();

    public List<PaintMap3DCtrl> Controllers { get; } = [];

    public PaintMap3DCtrl? InFront => Controllers.Find(controller => controller.IsInFront);

    /// <summary>The base scene has that of the view without one.</summary>
    public PaintMap3DCtrl? Of(BaseOsmerScene scene) =>
        Controllers.Find(controller => controller.anatomyModelView is { } view ? view.Scene == scene : SceneManagement.instance.isNullScene(scene));

    public bool HasBoards => InFront?.Store.HasDrawings == true;

    /// <summary>A view without a scene gets its controller when that is first needed.</summary>
    public PaintMap3DCtrl? OpenInFront() =>
        InFront ?? (FrontView.OwnScene is null && FrontView.Current is { } view ? PaintMap3DCtrl.Create(null, view.Models.Entity, UIManager.Ui.Pages) : null);

    public void LeaveOlderView() => Controllers.Find(controller => controller.anatomyModelView is null)?.Entity.DestroyNow();

    public Task<bool> UploadBoards(MarkerEntity mark)
    {
        if (InFront is not { } controller) return Task.FromResult(false);
        var sent = new TaskCompletionSource<bool>();
        Tick.StartTasklingInvoke(Send());
        return sent.Task;

        IEnumerator<Step?> Send()
        {
            yield return Tick.StartTasklingInvoke(controller.Store.handleImgUpload(sent.SetResult, mark));
            // A routine that throws calls nobody back, and the dialog that saves would wait for ever.
            sent.TrySetResult(false);
        }
    }

    public void ShowBoardsOf(MarkerEntity mark)
    {
        if (FrontView.Current?.Row?.nounNo == mark.nounNo) OpenInFront()?.OnloadData(mark);
    }

    public void ShowDropdown(bool visible) => InFront?.OffersList = visible;

    public void IsOpenHistory(bool isOpen) => Controllers.ForEach(controller => controller.MakeRoom());

    /// <summary>The message may be sent before or after another scene has come to the front, so it counts for all.</summary>
    public void HideMaps(bool visible) => Controllers.ForEach(controller => controller.HideMaps(visible));
}
