using Osmer.Core;
using Osmer.Core.Data;
using Osmer.Core.Util;
using Osmer.Engine;
using Osmer.Ui;
using Osmer.Viewer.Leaving;
using Osmer.Viewer.Models;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>The screens of the host app. F1 and the viewer's requests open them beside the body; while no view is open they fill the window.</summary>
public sealed class HostScreens
{
    /// <summary>Lets an alert about a view that can't be opened come up first.</summary>
    private const double PatienceSeconds = 0.3;

    /// <summary>A view that is there sooner takes the place of the home page at once; after that the cover tells how far it is.</summary>
    private const float LingerSeconds = 0.8f;

    /// <summary>So long a view without a scene may take to leave.</summary>
    private const double LeavingSeconds = 0.7;

    /// <summary>How long the search may take to open.</summary>
    private const double SearchSeconds = 10;

    private const string OpensView = "changeSubmodel";

    private readonly UiSystem ui;
    private readonly World world;
    private readonly UiComponent? handle;
    private HostFrame? frame;
    private HostPageEntry page = HostPages.All[0];
    private bool isForPerson;
    private bool isReady;
    private bool awaitsView = true;
    private HostMessage? asked;
    private bool isHome;
    private double busyAt;

    /// <summary>The home page has opened a view, and stays until this time at most.</summary>
    private double? lingersUntil;

    /// <param name="isForPerson">False for a script, which is the host itself until it opens the screens.</param>
    public HostScreens(UiSystem ui, World world, HostApp host, HostPreferences preferences, bool isForPerson)
    {
        (this.ui, this.world, this.isForPerson) = (ui, world, isForPerson);
        (Host, Preferences) = (host, preferences);
        isReady = host.IsReady;
        world.InputReady += OnFrame;
        host.Log.Added += Hear;
        if (!isForPerson) return;
        handle = HostFrame.AddHandle(ui);
        handle.OnClick.Add(() => Show(page));
    }

    /// <summary>Runs every frame, until the page that is shown now goes.</summary>
    public event Action? EachFrame;

    public HostApp Host { get; }

    public HostPreferences Preferences { get; }

    /// <summary>Somebody sees what other programs of this computer show.</summary>
    public bool ShowsFiles { get; init; }

    /// <summary>The viewer's message that has opened the page; none when the person has.</summary>
    public HostMessage? Request { get; private set; }

    /// <summary>The new name of a lesson that somebody is typing on the page that is open.</summary>
    internal (string Lesson, string Name)? LessonName { get; set; }

    public bool HasView => Courseware.PPTController.Instance is not null || HasScene;

    /// <summary>Going home leaves the last view standing, but behind the cover; one that slides away is as good as gone.</summary>
    private bool HasScene => !(isHome && ProductLoadingManager.Instance.IsShown)
        && SceneManagement.instance is var scenes && (scenes.getCurrentScene() is { IsLeaving: true } ? scenes.getPreScene() : scenes.getCurrentScene()) is { } scene
        && (!scenes.isNullScene(scene) || OlderViews.Current.IsOpen || scenes.CurrentSubScene is not null || ListsJoints);

    /// <summary>The view that was opened has all its parts, each in its place.</summary>
    private bool IsViewThere => !awaitsView && !world.IsLoading && RoomFit.IsStill(world);

    /// <summary>The list of the joints with ultrasound lies over the view, or in its place.</summary>
    internal static bool ListsJoints => UIManager.GetModule(UIManager.IsHorizontal ? UIModuleName.JGCSPanelH : UIModuleName.JGCSPanelV) is { isView: true };

    /// <summary>Makes the page and the buttons anew, as after a change of the language.</summary>
    public void Refresh()
    {
        if (frame is null) return;
        var place = frame.Scrolled;
        Show(page, Request);
        frame.Scrolled = place;
    }

    /// <summary>Makes all of it anew for the other layout.</summary>
    public void Turn()
    {
        if (frame is null) return;
        var (typed, name) = (frame.Typed, LessonName);
        frame.GiveWay();
        frame = null;
        Show(page, Request);
        (frame!.Typed, LessonName) = (typed, name);
    }

    public void Close()
    {
        frame?.Leave();
        (frame, EachFrame, lingersUntil) = (null, null, null);
        if (!page.IsListed(Preferences)) page = HostPages.All[0];
    }

    /// <summary>Gives a command whose effect is worth seeing.</summary>
    public void CloseAndSend(string name, string data)
    {
        if (name == OpensView && frame is { IsAlone: true }) Linger(frame);
        else AwaitView();
        Host.Command(name, data);
    }

    /// <summary>Gives a command that opens another view, once the person has agreed to lose what he has made in this one.</summary>
    public void Leave(string name, string data) => Leave(() => CloseAndSend(name, data));

    /// <summary>Does something that brings another view, or another state of this one, after the same question.</summary>
    public void Leave(Action open)
    {
        // The page would cover the question. At home there is nothing to lose.
        if (frame is not { IsAlone: true } || UnsavedWork.Current.ExistsAnywhere) Close();
        UnsavedWork.Current.AskBefore(open);
    }

    /// <summary>Opens something beside which no recording can go on, after a question if there is one.</summary>
    public void EndRecording(Action open)
    {
        // The page would cover the question.
        if (Module.RecordPanelController.Active) Close();
        UnsavedWork.Current.AskBeforeEndOfRecording(open);
    }

    /// <summary>Asks before the program ends; nothing is asked, and nothing done, when nothing would be lost.</summary>
    public Question? AskToQuit(Action quit)
    {
        if (!UnsavedWork.Current.ExistsAnywhere) return null;
        Close();
        return UnsavedWork.Current.AskBeforeAll(quit);
    }

    /// <summary>Opens the search of everything, and fills its field as a person would who looks for that.</summary>
    public void SearchAll(string text)
    {
        CloseAndSend("OpenNewSearch", "");
        if (text.Length > 0) world.Routines.Start(this, Fill());

        IEnumerator<Step?> Fill()
        {
            var until = world.Clock.RealTime + SearchSeconds;
            UiInput? field = null;
            while (field is null && world.Clock.RealTime < until)
            {
                yield return null;
                field = ui.Pages.Descendants().OfType<UiInput>().LastOrDefault(input => input is { Name: "input", IsShown: true });
            }

            field?.RequestFocus();
            if (field is not null) world.Input.Type(text);
        }
    }

    /// <summary>Shows a file or a folder in the program that the system has for it.</summary>
    public void ShowFile(string path) => Guard.Run(() => PublicTools.OpenFileOrFloder(path, ignore: !ShowsFiles), $"showing '{path}'");

    /// <summary>Makes way for something that is about to fill the window.</summary>
    public void AwaitView()
    {
        Close();
        (isHome, awaitsView, busyAt) = (false, true, world.Clock.RealTime);
    }

    /// <summary>Makes a button the door to one of the viewer's own screens, which need a view to lie over.</summary>
    public void OfferPanel(UiButton door, string panelType)
    {
        door.Visible = HasView;
        door.OnClick.Add(() =>
        {
            Close();
            Viewer.Ui.Stack.UIManager.Instance.PushPanel(panelType);
        });
    }

    private void Linger(HostFrame home)
    {
        home.IsTouchable = false;
        ProductLoadingManager.Instance.StepAside(LingerSeconds);
        (isHome, awaitsView, busyAt) = (false, true, world.Clock.RealTime);
        lingersUntil = busyAt + LingerSeconds;
    }

    private void Show(HostPageEntry wanted, HostMessage? request = null)
    {
        (lingersUntil, LessonName) = (null, null);
        if (frame is null && request is null && ViewerContext.Exists) Question.WithdrawLast();
        (page, Request, EachFrame, isForPerson) = (wanted, request, null, true);
        frame ??= new HostFrame(ui, Close, GoBack, GoHome) { IsAlone = !HasView };
        frame.IsTouchable = true;
        frame.List(HostPages.All.Where(entry => entry.IsListed(Preferences)), page, entry => Show(entry));
        var shown = frame.Show(page);
        page.Fill?.Invoke(shown, this);
    }

    /// <summary>A view that is on its way out would be moved aside first, and gone at once.</summary>
    private IEnumerator<Step?> ShowWhenLeft(HostPageEntry wanted, HostMessage message)
    {
        var until = world.Clock.RealTime + LeavingSeconds;
        if (message.Name is "BackHome" or "ClickModelLibBack") yield return Step.Until(() => !HasView || asked != message || world.Clock.RealTime >= until);
        if (asked != message) yield break;
        // He wants the list, and not the view below the one that he has left.
        if (message.Name == "ClickModelLibBack" && HasView) GoHome();
        else Show(wanted, message);
    }

    private void ShowBrowser()
    {
        Close();
        Marks.RightMainController.Instance.ShowPanel();
    }

    private void GoBack()
    {
        Close();
        Host.Command("back", "");
    }

    private void GoHome()
    {
        if (UnsavedWork.Current.ExistsAnywhere || Module.RecordPanelController.Active) Close();
        UnsavedWork.Current.AskBeforeHome(() =>
        {
            Host.Command("HomeBack", "");
            Show(HostPages.All[0]);
        });
    }

    private void Hear(HostMessage message)
    {
        if (!message.FromViewer)
        {
            if (message.Name == OpensView && lingersUntil is null) AwaitView();
            else if (message.Name == "HomeBack") (isHome, awaitsView) = (true, false);
            else if (message.Name == "SetLanguage") world.MainThread.Post(Refresh);
        }
        else if (message.Name == "ShowProgress")
        {
            if (lingersUntil is null) AwaitView();
        }
        else if (message.Name == "vexaReady")
        {
            isReady = true;
        }
        else if (message.Name == "title")
        {
            (isHome, awaitsView) = (false, false);
        }
        else if (message.Name == "SearchModel")
        {
            world.MainThread.Post(ShowBrowser);
        }
        else if (message.Name == "VelomarOldMarkConvertDone")
        {
            (isHome, awaitsView) = (true, false);
        }
        else if (message.Name == "BackHome" && isForPerson && !isReady)
        {
            // The disk has no room for the content, so there is no home either.
            world.AskToQuit();
        }
        else if (Array.Find(HostPages.All, entry => entry.OpenedBy.Contains(message.Name)) is { } wanted)
        {
            isHome |= message.Name is "BackHome" or "clickHome" or "back" or "ExitGuPenAnim";
            // The viewer is still in the middle of telling it.
            asked = message;
            world.MainThread.Post(() =>
            {
                // He has agreed to lose it, and the next view would ask him again.
                if (message.Name == "BackHome" && isForPerson && UnsavedWork.Current.ExistsAnywhere) Host.Command("HomeBack", "");
                world.Routines.Start(this, ShowWhenLeft(wanted, message));
            });
        }
        else if (message.Name == "closeVexaSearch")
        {
            // Over a view without a scene the search leaves as a view does, but the view stays.
            asked = null;
        }
    }

    private void OnFrame()
    {
        // Escape belongs to whatever is open.
        if (world.Input.KeyPressed(Key.F11)) Set.SaveScreenMode(!ComponentConfig.FullScreen);
        if (world.Input.KeyPressed(Key.F1) && isReady)
        {
            if (frame is null) Show(page);
            else if (!frame.IsAlone) Close();
        }

        if (handle is not null) HostFrame.PlaceHandle(ui, handle);
        if (frame is null) OpenWhenNoViewIs();
        else if (lingersUntil is { } until ? world.Clock.RealTime >= until || IsViewThere : frame.IsAlone && HasView) Close();
        else if (lingersUntil is null) frame.IsAlone = !HasView;
        EachFrame?.Invoke();
    }

    private void OpenWhenNoViewIs()
    {
        var now = world.Clock.RealTime;
        // The loading cover and alerts are modal, and without content the viewer itself says what is wrong.
        if (!isForPerson || !isReady || HasView || (awaitsView && ui.Layers.Modal is not null)) busyAt = now;
        else if (!awaitsView || now - busyAt > PatienceSeconds) Show(HostPages.All[0]);
    }
}
