/*
 * Wires the controls of one page to the authoring tools: opening a view, landmark or signal by its
 * number, stepping between views, running trials and recording a camera. The constructor does all
 * the wiring once, so what is enabled reflects the view in front at that moment. Most actions pass
 * through the private Leave, which lets HostScreens close the page before the action runs.
 * Recording a camera leaves the page open, because the result is shown on it.
 */
using Osmer.Authoring;
using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;

namespace Osmer.Desktop.Host;

/// <summary>The one door to the tools of those who make the content.</summary>
internal sealed class AuthorsPage
{
    private readonly KeyCodeTestOpera opera = KeyCodeTestOpera.Place();
    private readonly UiComponent page;
    private readonly HostScreens screens;

    public AuthorsPage(UiComponent page, HostScreens screens)
    {
        (this.page, this.screens) = (page, screens);
        AddOpeners();
        page.Require<UiButton>("writeCamera").Enabled = screens.HasView && CameraRecorder.CanRecord;
        page.Require<UiButton>("writeCamera").OnClick.Add(WriteCamera);
        // The position among the children is the number given to CheckModel.Open, the first being
        // 0, so reordering the buttons in the layout changes what they open.
        foreach (var (system, button) in page.Require<UiComponent>("systems").Children.Index()) Opens(button, () => CheckModel.Open(system));
        // This goes through HostScreens.Leave, which puts the question about unsaved work before
        // it sends the command.
        page.Require<UiButton>("modelFile").OnClick.Add(() => screens.Leave("changeSubmodel", FBXToolTest.View));
        AddTrials();
    }

    /// <summary>
    /// Looked up at each use, so the instance must exist when a button is pressed, not yet when the
    /// page is built.
    /// </summary>
    private static CameraTables Tables => CameraParamsOpera.instance!.Tables;

    private void AddOpeners()
    {
        // Without a view the fields and the neighbours below start from the numbers that opera
        // holds.
        var front = screens.HasView ? FrontView.Current?.Row : null;
        AddField("viewNumber", "openView", front?.nounNo ?? opera.shituNO, OpenView);
        AddField("landmarkId", "openLandmark", $"{opera.VevaBzjg?.id}", OpenLandmark);
        AddField("signalId", "openSignal", opera.id, OpenSignal);
        // A sceneType that is null passes this filter; the text "NULL" does not.
        var views = DBUtils._DBInstance()
            .SelectTableDataByProperty<veva_noun>("veva_noun")
            .FindAll(view => view is { is_delete: "n", sceneType: not ("NULL" or SceneTYPE.FBX_TOOL) });
        // With ids 3, 7 and 9 and 7 present, the neighbours are 3 and 9. That holds only while the
        // rows come in ascending id.
        var present = front?.id ?? opera.shituId;
        OfferView("previousView", views.FindLast(view => view.id < present));
        OfferView("nextView", views.Find(view => view.id > present));
    }

    private void AddTrials()
    {
        Opens(page.Require<UiButton>("GameUIShow"), opera.GameUIShow);
        Opens(page.Require<UiButton>("TestShowJGCS"), opera.TestShowJGCS);
        (string Name, Action Run)[] inFront = [("ChangeZTR", opera.ChangeZTR), ("ChangeTJ", opera.ChangeTJ), ("Back", opera.Back), ("ExitGame", opera.ExitGame)];
        foreach (var (name, run) in inFront) Opens(page.Require<UiButton>(name), run);
        // These work on the base scene, which a scene of its own would cover.
        foreach (var name in (string[])["ChangeZTR", "ChangeTJ", "Back", "TestShowJGCS"]) page.Require<UiButton>(name).Enabled = FrontView.OwnScene is null;
        // Must follow the loop above, which would otherwise enable the button again; Back needs
        // both a view and no scene of its own.
        if (!screens.HasView) page.Require<UiButton>("Back").Enabled = false;
        page.Require<UiButton>("ExitGame").Enabled = FrontView.OwnScene is Challenge.ChallengeGameScene;
        var picks = page.Require<UiComponent>("partPicks");
        AddField("partNames", "selectParts", "", SelectParts, picks);
        // The registry has only the parts of views without a scene.
        picks.Visible = FrontView.OwnScene is null;
        AddField("testMember", "TestConvertMark", KeyCodeTestOpera.TestMember, member =>
        {
            // Kept statically, so a page built later starts with this name in its field.
            KeyCodeTestOpera.TestMember = member;
            Leave(opera.TestConvertMark);
        });
    }

    /// <param name="place">The named row that holds both, if any.</param>
    private void AddField(string name, string button, string text, Action<string> take, UiComponent? place = null)
    {
        place ??= page;
        var (field, go) = (place.Require<UiInput>(name), place.Require<UiButton>(button));
        (field.Text, go.Enabled) = (text, text.Length > 0);
        field.OnChanged.Add(() => go.Enabled = field.Text.Trim().Length > 0);
        field.OnSubmit.Add(Take);
        go.OnClick.Add(Take);

        void Take()
        {
            // Submitting from the field doesn't pass through the button, so blank text is refused
            // here too; " 12 " arrives as "12".
            if (field.Text.Trim() is { Length: > 0 } typed) take(typed);
        }
    }

    private void OfferView(string button, veva_noun? view)
    {
        page.Require<UiButton>(button).Enabled = view is not null;
        Opens(page.Require<UiButton>(button), () => Tables.LoadShiTu(view!));
    }

    private void OpenView(string number) => opera.TestLoadNounInfo(number, screens.AwaitView);

    private void OpenLandmark(string id)
    {
        // Only exactly one row counts as found. The lookup precedes Leave, so an unknown id keeps
        // the page open under the toast.
        if (DBUtils._DBInstance().GetDataByProperty<veva_bzjg>($"select * from veva_bzjg where id = {id} and type in ('BZ', 'JG', 'XT')") is [var row])
            Leave(() => Tables.Loadjg(row));
        else AuthorWords.Toast(AuthorText.UnknownLandmark.With(id), ToastKind.Trouble);
    }

    private void OpenSignal(string id)
    {
        if (DBUtils._DBInstance().ExecuteQuery($"select 1 from nerve_conduction_relation where nerveConductionId = {id}").Count > 0)
            Leave(() => opera.TestNerveConductionShiTu(id));
        else AuthorWords.Toast(AuthorText.UnknownSignal.With(id), ToastKind.Trouble);
    }

    private void SelectParts(string names)
    {
        screens.Close();
        // Reuses the component once it has been added, so repeated selections don't pile up more
        // of them.
        var panel = opera.Entity.Get<SelectModelInPanel>() ?? opera.Entity.AddComponent<SelectModelInPanel>();
        panel.OnInputEditEnd(names);
        panel.Confirm();
    }

    private void WriteCamera()
    {
        var camera = CameraRecorder.Record(opera);
        page.RequireController("Camera").SelectedPage = camera is null ? "rowless" : "written";
        page.Require<UiText>("place").Text = $"content/tables/{camera?.File} · {camera?.Row} · {camera?.Column}";
        page.Require<UiText>("cell").Text = camera?.Cell ?? "";
    }

    private void Opens(UiObject button, Action open) => button.OnClick.Add(() => Leave(open));

    private void Leave(Action open)
    {
        // Has to come first: it restarts the wait for a view, without which the home page could
        // come up while the new one is loading.
        screens.AwaitView();
        open();
    }
}
