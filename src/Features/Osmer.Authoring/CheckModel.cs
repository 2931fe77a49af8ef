/*
 * Steps through a checklist of parts and lights the current one in the check's view. The checklist
 * holds the position: Choose and Move change it, then handerModel writes the texts and calls
 * Light. OnUpdate watches which view is in front, shows the bar only over the check's view, and
 * lights the part when that view first appears. Open may therefore run before the view is ready.
 * Remarks go through the checklist to a request, whose answer TellAnswer shows as a toast.
 */
using Osmer.Ui;

namespace Osmer.Authoring;

/// <summary>Lights the parts of a body system one after another, by the arrow keys or its bar, and takes remarks about faulty ones.</summary>
public sealed class CheckModel : Component
{
    /// <summary>It lists every part; all but the skeleton begin hidden, so that none covers the one that is lit.</summary>
    public const string View = "JIANCHA";

    /// <summary>Above the pages of the scenes.</summary>
    private const int Order = 1000;

    /// <summary>Metres of the body around a part: enough to tell where it lies, and no more, for its faults may be small.</summary>
    private const float Surroundings = 0.1f;

    private readonly ModelChecklist list = new();
    private UiComponent bar = null!;
    private UiComponent RemarkPanel = null!;
    private UiInput RemarkInput = null!;
    /// <summary>
    /// The check view last seen in front. It is kept while another view covers it, so that coming
    /// back to it doesn't light the part again.
    /// </summary>
    private AnatomyModelView? view;

    public bool RemarkPanelActive => RemarkPanel.Visible;

    public string reamrk => RemarkInput.Text;

    /// <summary>
    /// Null also while the loading screen is shown, which hides the bar and rests the keys.
    /// </summary>
    private static AnatomyModelView? ViewInFront =>
        FrontView.Current is { Row.nounNo: View, Anatomy: { } anatomy } && !ProductLoadingManager.Instance.IsShown ? anatomy : null;

    /// <summary>Opens the check's view unless it is in front, and begins with the first part of a system.</summary>
    public static void Open(int system)
    {
        var world = ViewerContext.Current.World;
        // A component made here has no view yet, so onChgange only fills in the texts; OnUpdate
        // lights the part later.
        if (ViewInFront is null) ViewSwitch.Current.changeSubmodel(View);
        (world.FindComponent<CheckModel>() ?? new Entity(world, nameof(CheckModel)).AddComponent<CheckModel>()).onChangge(system);
    }

    public void onChangge(int i)
    {
        list.Choose(i);
        handerModel();
    }

    public void handerModel()
    {
        bar.Require<UiText>("smName").Text = list.Name;
        bar.Require<UiText>("chName").Text = list.ChineseName;
        // The index counts from zero, so the first of 12 parts reads "1 / 12". The minimum makes
        // an empty list read "0 / 0".
        bar.Require<UiText>("count").Text = $"{Math.Min(list.currIndexModel + 1, list.maxIndexModel)} / {list.maxIndexModel}";
        RemarkPanel.Require<UiText>("RemarkChName").Text = $"{list.Name}   {list.ChineseName}";
        osmer_log.osmer_write_log("currIndexModel----" + list.currIndexModel);
        if (view is not null && view == ViewInFront && list.Name.Length > 0) Light(view, list.Name);
    }

    public void saveErrData()
    {
        // A refused remark leaves the panel open with its text, so the author can go on writing.
        if (!ModelChecklist.IsRemark(reamrk))
        {
            AuthorWords.Toast(AuthorText.RemarkNeeded.With(), ToastKind.Trouble);
            return;
        }

        if (list.Name.Length > 0) Tick.StartTasklingInvoke(TellAnswer(list.Report(reamrk)));
        RemarkPanel.Visible = false;
    }

    public void copy()
    {
        osmer_log.osmer_write_log("复制----" + list.Name);
        if (list.Name.Length == 0) return;
        PublicTools.CopyStringToClipBoard(list.Name);
        AuthorWords.Toast(AuthorText.Copied.With(), ToastKind.Done);
    }

    public void clearInput() => RemarkInput.Text = "";

    protected override void OnCreated()
    {
        (bar, RemarkPanel) = (UIManager.Ui.Packages.Create("ModelCheck", "Bar"), UIManager.Ui.Packages.Create("ModelCheck", "RemarkPanel"));
        (bar.SortingOrder, bar.Visible, RemarkPanel.Visible) = (Order, false, false);
        RemarkPanel.Stretch();
        UIManager.Ui.Pages.AddChild(bar);
        UIManager.Ui.Panels.Root.AddChild(RemarkPanel).SortingOrder = PanelCanvas.AlertOrder;
        RemarkInput = RemarkPanel.Require<UiInput>("RemarkInput");
        bar.Require<UiButton>("previousPart").OnClick.Add(() => Move(-1));
        bar.Require<UiButton>("nextPart").OnClick.Add(() => Move(1));
        bar.Require<UiButton>("copyName").OnClick.Add(copy);
        bar.Require<UiButton>("RemarkBtn").OnClick.Add(OpenRemark);
        RemarkPanel.Require<UiButton>("Save").OnClick.Add(saveErrData);
        RemarkPanel.Require<UiButton>("Cancel").OnClick.Add(() => RemarkPanel.Visible = false);
        RemarkPanel.Require<UiButton>("Clear").OnClick.Add(clearInput);
        list.Choose(0);
    }

    protected override void OnUpdate()
    {
        var inFront = ViewInFront;
        bar.Visible = inFront is not null;
        if (inFront is null)
        {
            // A covered view is still in the queue, so the check outlives it being hidden and goes
            // only when its scene has left. While view is null, the check still waits for its
            // first view.
            if (view is not null && !SceneManagement.instance.SystemSceneQueue.Contains(view.Scene)) Entity.Destroy();
        }
        else if (inFront != view)
        {
            // Must be set before handerModel, which lights a part only if view is the one in
            // front.
            view = inFront;
            handerModel();
        }
        else if (!RemarkPanelActive && UIManager.Ui is { Layers.Modal: null, Focus.WantsText: false })
        {
            InputListener();
        }
    }

    protected override void OnDestroyed()
    {
        bar.Dispose();
        RemarkPanel.Dispose();
    }

    private static IEnumerator<Step?> TellAnswer(Task<string> request)
    {
        yield return Step.Of(request);
        // A failed request counts as no answer. Without a message from the server, the toast falls
        // back to ReportOnlyHere.
        var answer = request.IsCompletedSuccessfully ? request.Result : null;
        if (ServerReply.Successful(answer) is not null) AuthorWords.Toast(AuthorText.ReportSaved.With(), ToastKind.Done);
        else AuthorWords.Toast(Json.TextOf(Json.ParseObject(answer)?["msg"]) is { Length: > 0 } message ? message : AuthorText.ReportOnlyHere.With(), ToastKind.Trouble);
    }

    private void InputListener()
    {
        if (World.Input.KeyPressed(Key.Up)) Move(-1);
        else if (World.Input.KeyPressed(Key.Down)) Move(1);
    }

    private void Move(int steps)
    {
        // False means that there is no part in that direction, so the texts and the lit part stay.
        if (list.Move(steps)) handerModel();
        else AuthorWords.Toast((steps < 0 ? AuthorText.FirstModel : AuthorText.LastModel).With());
    }

    private void OpenRemark()
    {
        RemarkPanel.Visible = true;
        RemarkInput.RequestFocus();
    }

    /// <summary>Selecting resets the view first, which hides the part before again.</summary>
    private void Light(AnatomyModelView anatomy, string name)
    {
        if (FrontView.Current is { } front && front.Parts.TryGetValue(name, out var part))
        {
            // Comes before the see-through toggle and the close look, which are to act on the view
            // after its reset.
            AuthoringEntry.Rooms.ModelSelectEvent(name);
            // The skeleton is see-through for the sake of all others, and would hide its own faults.
            if (part.isTranslucent) front.Toggle(OsmerSelectType.Transparent);
            new CloseLook(anatomy).Find([name], Surroundings);
        }
        else if (anatomy.IsBelongInModelView(name))
        {
            anatomy.PriorityAssetLoad([name], () =>
            {
                // Loading takes time, in which the author may have moved on or closed the check.
                // The last condition also prevents a circle: if the part were still missing, Light
                // would ask for it again.
                if (!IsDestroyed && list.Name == name && FrontView.Current?.Parts.ContainsKey(name) == true) handerModel();
            });
        }
        else
        {
            AuthorWords.Toast(AuthorText.NotInView.With(), ToastKind.Trouble);
        }
    }
}
