using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Marks;

/// <summary>The dialog in which a view is saved as a mark, with a title, a note, categories and a picture of the body.</summary>
public sealed class MarkSaveDialog
{
    public const string Package = "Marks";
    public const int NoTitleText = 3604;
    public const int LongTitleText = 3605;

    private const int NoCutsOfflineText = 2504;
    private const int NoPictureText = 3603;
    private const int NoNoteText = 3606;
    private const int SavedText = 3607;
    private const int WaitText = 3608;
    private const int SavingText = 3609;
    private const int NoBoardsText = 3610;
    private const int DiscardText = 3618;
    private const int NoticeText = 12;

    /// <summary>The numbers of marks that are gone, though a view may still be open that shows one.</summary>
    private readonly HashSet<string> deleted = [];

    private Opening? open;
    private Question? discarding;

    public static MarkSaveDialog Instance => ViewerContext.Current.Shared<MarkSaveDialog>();

    /// <summary>Only the anatomy product saves marks; buttons that lead here stay away in others.</summary>
    public static bool IsOffered => business.IsAnatomy(InitConfigHandler.currApp);

    public bool IsOpen => open is not null;

    private bool HasNewTexts => open is { } opening && (opening.Form.Title.Text, opening.Form.Note.Text) != (opening.Marker.title ?? "", opening.Marker.note ?? "");

    private static World World => ViewerContext.Current.World;

    /// <param name="dialogTitleStr">The heading.</param>
    /// <param name="tipTitleStr">Stands above the title.</param>
    /// <param name="tipNoteStr">Stands above the note.</param>
    /// <param name="classifyTipStr">Stands above the categories.</param>
    /// <param name="tipStr">Says what saving will do; it may hold markup.</param>
    /// <param name="btnStr">On the save button.</param>
    /// <param name="confirmAction">Runs when the mark has been saved.</param>
    /// <param name="closeAction">Runs when the user closes the dialog instead.</param>
    /// <param name="markerEntity">Gives number, texts and all that the dialog doesn't touch.</param>
    /// <param name="anatomyModelView">Whose state is saved; none in a view without a scene.</param>
    public void ShowMarkSaveDialog(
        string dialogTitleStr, string tipTitleStr, string tipNoteStr, string classifyTipStr, string tipStr, string btnStr,
        Action? confirmAction, Action? closeAction, MarkerEntity markerEntity, AnatomyModelView? anatomyModelView)
    {
        if (!IsOffered) return;
        HideMarkSaveDialog();
        // While the dialog stands, it takes the room in which the body is seen.
        var shot = anatomyModelView?.SaveShot() ?? ShotManager.instance.SavePPTShot();
        var thumbnail = new MarkThumbnail(World);
        var form = new MarkForm(thumbnail.Picture, hasScene: anatomyModelView is not null) { HasStrokes = PenInk.HasStrokes };
        open = new Opening(form, thumbnail, shot, markerEntity, anatomyModelView, confirmAction, closeAction);
        form.SetTexts(dialogTitleStr, tipTitleStr, tipNoteStr, classifyTipStr, tipStr, btnStr);
        (form.Title.Text, form.Note.Text) = (markerEntity.title ?? "", markerEntity.note ?? "");
        form.Save.OnClick.Add(ClickConfirm);
        form.Close.OnClick.Add(() => ShutBefore(null));
        form.Title.RequestFocus();
        thumbnail.Send();
        Tick.StartTasklingInvoke(WhileHostWaits(WaitText, OfferCategories(open)));
        Tick.AddFrameLateInvoke(FollowScene);
    }

    /// <summary>The same with texts that follow the language.</summary>
    public void ShowMarkSaveDialog(MarkWording wording, Action? confirmAction, Action? closeAction, MarkerEntity markerEntity, AnatomyModelView? anatomyModelView)
    {
        ShowMarkSaveDialog("", "", "", "", "", "", confirmAction, closeAction, markerEntity, anatomyModelView);
        if (open is { } opening) opening.Form.Follow(() => wording.ShowOn(opening.Form, opening.Replaces(opening.Form.Title.Text)));
    }

    /// <summary>Something was typed that isn't saved, and would go with this scene.</summary>
    public bool HasNewText(BaseOsmerScene scene) => HasNewTexts && scene == SceneOf(open!.View);

    /// <summary>A mark was deleted. Whatever view shows it still can be saved, as a new one.</summary>
    public void NoteDeleted(string mkNo)
    {
        deleted.Add(mkNo);
        open?.Form.TakeLanguage();
    }

    public void ClickConfirm()
    {
        if (open is { Form.IsBusy: false } opening) Tick.StartTasklingInvoke(Confirm(opening));
    }

    public void ClickShut()
    {
        var shut = open?.ShutAction;
        HideMarkSaveDialog();
        shut?.Invoke();
    }

    /// <summary>Closes the dialog for something that needs the view itself. Escape is soon pressed, and a note soon lost: what was typed is asked about first.</summary>
    public void ShutBefore(Action? next)
    {
        if (!HasNewTexts)
        {
            Shut();
            return;
        }

        discarding = new Question(Tell.Text(NoticeText), Tell.Text(DiscardText), Tell.Text(Answers.Discard), Tell.Text(Answers.Keep), Shut, null);
        discarding.Ask(FrontView.IsHorizontal);

        void Shut()
        {
            ClickShut();
            next?.Invoke();
        }
    }

    public void HideMarkSaveDialog()
    {
        Tick.RemoveFrameLateInvoke(FollowScene);
        // A host may open another view meanwhile: then there is nothing left to discard.
        discarding?.Withdraw();
        discarding = null;
        open?.Form.Dispose();
        open = null;
    }

    /// <summary>A view without a scene stands in the base scene.</summary>
    private static BaseOsmerScene SceneOf(AnatomyModelView? view) => view?.Scene ?? SceneManagement.instance.SystemSceneQueue[0];

    private static IEnumerator<Step?> WhileHostWaits(int text, IEnumerator<Step?> work)
    {
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.Loading, HexText.Encode(Tell.Text(text)));
        yield return Tick.StartTasklingInvoke(work);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.CloseLoading, "");
    }

    private static IEnumerator<Step?> OfferCategories(Opening opening)
    {
        var categories = MarkSaveDialogOffLine.isOffLine ? Task.FromResult(MarkerClassifyEntity.BodyParts) : LabelCtrl.Instance.labelDao.getAllMarkerClassify();
        yield return Step.Of(categories);
        opening.Form.Offer(categories.Result, opening.Marker.labels);
    }

    /// <summary>What is wrong with the fields, and in which.</summary>
    private static (UiInput Field, int Text)? FindFault(Opening opening) => (opening.Form.Title, opening.Form.Note) switch
    {
        var (title, _) when string.IsNullOrWhiteSpace(title.Text) => (title, NoTitleText),
        var (title, _) when MarkTitle.IsTooLong(title.Text) && title.Text != opening.Marker.title => (title, LongTitleText),
        var (_, note) when string.IsNullOrWhiteSpace(note.Text) => (note, NoNoteText),
        _ => null,
    };

    private static MarkerEntity Build(Opening opening, veva_noun row)
    {
        var (form, came) = (opening.Form, opening.Marker);
        var replaces = opening.Replaces(form.Title.Text);
        return new MarkerEntity
        {
            SaveKey = opening.SaveKey,
            mkNo = MarkSaveDialogOffLine.isOffLine ? opening.Thumbnail.Name : replaces ? came.mkNo : "",
            title = form.Title.Text,
            note = form.Note.Text,
            labels = form.HasCategories ? string.Join(',', form.ClassifySelectedItems) : came.labels ?? "",
            iconUrl = opening.Thumbnail.IconUrl,
            nounNo = row.nounNo,
            width = World.Screen.Width,
            height = World.Screen.Height,
            markData = Json.Write(opening.Shot),
            btnType = came.markerDraws.Count > 0 ? MarkKinds.Drawing : came.markerViews.Count > 0 ? MarkKinds.Labels : MarkKinds.Bookmark,
            markerViews = replaces ? came.markerViews : came.markerViews.ConvertAll(view => view.WithoutNumbers()),
            markerDraws = came.markerDraws,
            markerImgs = came.markerImgs,
            markerCuts = came.markerCuts,
        };
    }

    /// <summary>The host may open another view meanwhile, or only the search: behind that the dialog waits with what was typed.</summary>
    private void FollowScene()
    {
        if (open?.View?.Scene is not { } scene) return;
        if (scene.IsLeaving || !SceneManagement.instance.SystemSceneQueue.Contains(scene)) HideMarkSaveDialog();
        else open.Form.IsShown = scene == SceneManagement.instance.getCurrentScene();
    }

    private IEnumerator<Step?> Confirm(Opening opening)
    {
        var form = opening.Form;
        form.IsBusy = true;
        yield return opening.Thumbnail.Send();
        if (open != opening) yield break;
        if (opening.Thumbnail.IconUrl.Length == 0)
        {
            Tell.Trouble(opening.Thumbnail.HasNoRoom ? MarkSaveDialogOffLine.NotKeptText : NoPictureText);
            form.SayUnsaved();
        }
        else if (FindFault(opening) is var (field, text))
        {
            field.IsWrong = true;
            field.RequestFocus();
            Tell.Trouble(text);
        }
        else if ((opening.View?.vevaNoun ?? FrontView.Current?.Row) is { } row)
        {
            var (mark, isStored) = (Build(opening, row), false);
            yield return Tick.StartTasklingInvoke(WhileHostWaits(SavingText, Store(opening, mark, () => isStored = true)));
            // The host no longer waits when it hears of it.
            if (isStored) Finish(opening, mark);
        }
        if (open != opening) yield break;
        form.IsBusy = false;
        if (!form.HasCategories) Tick.StartTasklingInvoke(OfferCategories(opening));
    }

    private static IEnumerator<Step?> Store(Opening opening, MarkerEntity mark, Action stored)
    {
        if (ViewerContext.Current.Neighbours.PaintBoards is { HasBoards: true } boards)
        {
            mark.btnType = MarkKinds.Drawing;
            var sent = MarkSaveDialogOffLine.isOffLine ? Task.FromResult(false) : boards.UploadBoards(mark);
            yield return Step.Of(sent);
            if (!sent.Result)
            {
                Tell.Trouble(MarkSaveDialogOffLine.isOffLine ? MarkSaveDialogOffLine.OnlyOnServerText : NoBoardsText);
                yield break;
            }
        }
        if (opening.View is FullAnatomyModelView { CutModelManager.Export: { Pieces.Count: > 0 } export })
        {
            if (MarkSaveDialogOffLine.isOffLine)
            {
                Tell.Trouble(NoCutsOfflineText);
                yield break;
            }
            mark.markerCuts = null;
            yield return Tick.StartTasklingInvoke(export.UploadFbxs(() => mark.markerCuts = export.cutEntityList));
            if (mark.markerCuts is null) yield break;
        }
        var saved = MarkSaveDialogOffLine.isOffLine ? Task.FromResult(MarkSaveDialogOffLine.Instance.saveLabelOffline(mark)) : LabelCtrl.Instance.labelDao.saveLabel(mark);
        yield return Step.Of(saved);
        if (saved.Result == LabelDaoImpl.Saved)
        {
            stored();
            yield break;
        }
        EngineLog.Error("保存失敗====" + saved.Result);
        Tell.Trouble(saved.Result);
        opening.Form.SayUnsaved();
    }

    private void Finish(Opening opening, MarkerEntity mark)
    {
        if (MarkSaveDialogOffLine.isOffLine && opening.Replaces(mark.title!))
        {
            MarkSaveDialogOffLine.Instance.RemoveLabelFromDb(opening.Marker.mkNo!);
            MarkThumbnail.DeleteUnused();
        }

        UnsavedWork.Current.NoteSaved(SceneOf(opening.View));
        // The next save in this view begins from what is stored now. Without a scene the dialog is given the shown mark itself.
        if ((opening.View is { } view ? view.currentShowMarker : opening.Marker) is { } shown && shown.mkNo == opening.Marker.mkNo)
            (shown.mkNo, shown.title, shown.note, shown.labels, shown.markerDraws) = (mark.mkNo, mark.title, mark.note, mark.labels, mark.markerDraws);
        // Over a dialog the notice would stand lower, where the bar of layers is.
        if (open == opening) HideMarkSaveDialog();
        Tell.Done(SavedText);
        opening.ConfirmAction?.Invoke();
    }

    /// <summary>All that belongs to one opening of the dialog, and begins anew with the next.</summary>
    private sealed record Opening(
        MarkForm Form, MarkThumbnail Thumbnail, allMarkCompress Shot, MarkerEntity Marker, AnatomyModelView? View, Action? ConfirmAction,
        Action? ShutAction)
    {
        /// <summary>The dialog stays open until its mark is stored, so whatever it sends is one mark.</summary>
        public string SaveKey { get; } = Guid.NewGuid().ToString("N");

        /// <summary>Under another title, what was saved before stays beside the new mark. Spaces around it can't be seen, so they make no other title.</summary>
        public bool Replaces(string title) => Marker.mkNo is { Length: > 0 } number && !Instance.deleted.Contains(number) && title.Trim() == (Marker.title ?? "").Trim();
    }
}
