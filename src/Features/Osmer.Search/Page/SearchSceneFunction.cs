/*
 * Runs the search page: the controller "currentView" holds which view is shown, and searchKey what
 * is asked for. Typing goes through OnTyped, SetKey and StartAssociation to Suggest; submitting or
 * picking a keyword goes to Search, which filters the answer by type and hands it to a callback
 * that shows results or the banner. Both paths keep their routine in request and stop the one
 * before, so a late answer cannot overwrite a newer one. UiInstance has to run before
 * UiInstanceAfter, which fetches the views from the page; UiDispose takes back the listeners added
 * on the way.
 */
using Osmer.Ui;
using static Osmer.Core.ReactMessage;

namespace Osmer.Search;

/// <summary>The search page: takes a keyword, asks the server, and shows history, suggestions, results or that nothing was found.</summary>
public sealed class SearchSceneFunction(SearchScene scene, FunctionID fid, bool defaultEventActive) : BaseSceneFunction(scene, fid, defaultEventActive)
{
    public const string Package = "SearchPackage";

    private const float TypingPause = 0.15f;

    /// <summary>Most answers come sooner, and a notice would only flash up.</summary>
    private const double SilentSeconds = 0.4;

    private const string AcupunctureCombo = "ACU";

    private readonly SearchType currentSearchType = scene.Kind;
    /// <summary>
    /// Empty when the search was not opened from a view; AddCurrentViewData then adds nothing.
    /// </summary>
    private readonly string currentModelView = scene.VevaNoun?.nounNo ?? "";
    private UIGcomponentAgent currentGcomponent = null!;
    private UiInput navInput = null!;
    private UiButton clear = null!;
    private UiButton search = null!;
    private DefaultView defaultView = null!;
    private AssociationView associationView = null!;
    private ResultView resultView = null!;
    /// <summary>
    /// The trimmed text of the field, or the keyword that was picked. Empty stands for the default
    /// view, and is not sent to the server.
    /// </summary>
    private string searchKey = "";

    /// <summary>What the shown view has answered.</summary>
    private string answeredKey = "";

    /// <summary>The last answer has only what another kind of search finds.</summary>
    private bool isElsewhere;

    /// <summary>Waits for the newest request; whatever the user does next gives it up.</summary>
    private Routine? request;

    /// <summary>What stands in the field, and whether its results are shown. Setting it asks for the same again.</summary>
    public override object? Kept
    {
        // Null tells that there is nothing to restore. The text is kept as typed, spaces included,
        // since the setter trims it again.
        get => searchKey.Length == 0 ? null : (navInput.Text, Page.RequireController("currentView").SelectedPage == nameof(SubViewType.ResultView));
        set
        {
            if (value is not (string text, bool hasResults)) return;
            navInput.Text = text;
            // The key has to be set first: both calls below read searchKey.
            SetKey(text.Trim(), canSearch: true);
            if (hasResults) SearchTyped();
            else StartAssociation();
        }
    }

    private UiComponent Page => currentGcomponent.TargetPanel;

    /// <summary>Has the package's items made as the classes of the page.</summary>
    public static void Bind(UiPackages packages)
    {
        Bind<PreSearchView>();
        Bind<AssociationView>();
        Bind<DefaultView>();
        Bind<ResultView>();
        Bind<ScrollTabView>();
        Bind<StSubStructView>();
        Bind<StSubImgTextView>();
        Bind<StSubTextView>();
        Bind<StSubView>();

        void Bind<T>() where T : UiComponent, new() => packages.Register<T>($"ui://{Package}/{typeof(T).Name}");
    }

    public override void Init()
    {
    }

    public override void UiInstance(bool isHorizontal)
    {
        // The classes are registered before the page is created, because UiInstanceAfter requires
        // its parts as these very types.
        Bind(UIManager.Ui.Packages);
        currentGcomponent = CreateGcomponentAgent(Package, "MainCom", true);
    }

    public override void UiInstanceAfter()
    {
        SetUpField(Page.Require<UiComponent>("nav"));
        (defaultView, associationView, resultView) = (
            Page.Require<DefaultView>("DefaultView"), Page.Require<AssociationView>("AssociationView"), Page.Require<ResultView>("ResultView"));
        defaultView.PreSearch += SearchFor;
        defaultView.InstanceData(currentSearchType);
        associationView.ClickAssociationItem += SearchSuggested;
        (resultView.currentSearchType, resultView.currentModelViewName) = (currentSearchType, currentModelView);
        var feedback = Page.Require<UiComponent>("empty").Require<UiButton>("feedback");
        feedback.OnClick.Add(() => Tell(SceneInnerMessage.Feedback, searchKey));
        BannerController(false);
        ResultActions.ShowProgress(false);
        // Taken back in UiDispose, as is the frame listener that WaitForUIInstanceAndDataLoad
        // adds.
        MultiLanguageSystem.Instance.AddUpdateListener(TakeLanguage);
    }

    /// <summary>With a keyboard one can type at once; that of a phone's screen would cover the history.</summary>
    public override void WaitForUIInstanceAndDataLoad()
    {
        if (UiManager.IsHorizontal) navInput.RequestFocus();
        Tick.AddFrameLateInvoke(TakeLetters);
    }

    public override void UiDisplay(bool visible) => currentGcomponent.Display(visible);

    public override void EventRegister(bool enable, bool changeActive)
    {
    }

    public override void UiDispose()
    {
        MultiLanguageSystem.Instance.RemoveUpdateListener(TakeLanguage);
        Tick.RemoveFrameLateInvoke(TakeLetters);
        // A routine left waiting would otherwise go on to fill views of a page that is gone.
        request?.Stop();
    }

    public void updateSubView(SubViewType val)
    {
        // The pages of the controller bear the names of the enum's values, and TakeLanguage parses
        // them back, so renaming a value needs the same change in the package.
        Page.RequireController("currentView").SelectedPage = val.ToString();
        // Refreshed whenever it is shown, so that it takes in searches added to the history
        // meanwhile.
        if (val == SubViewType.DefaultView) defaultView.RefreshData();
    }

    public void BannerController(bool isShow)
    {
        // The wording depends on isElsewhere, so callers set that field before they show the
        // banner. A silent server comes first, then nothing found at all, then finds of another
        // kind only.
        var banner = Page.Find<UiText>("n15/n2")!;
        var text = SearchServer.IsSilent ? SearchTexts.Silent
            : !isElsewhere ? SearchTexts.NothingFound
            : currentSearchType == SearchType.Acu ? SearchTexts.StructuresElsewhere
            : SearchTexts.PointsElsewhere;
        banner.Say(() => banner.Text = SearchTexts.Of(text));
        var empty = Page.Require<UiComponent>("empty");
        empty.Require<UiText>("hint").Visible = !isElsewhere;
        empty.Require<UiButton>("feedback").Visible = !isElsewhere && ViewerContext.Current.HostAnswers(nameof(SceneInnerMessage.Feedback));
        // Page 0 of the controller shows the banner and page 1 hides it; Await uses a third state,
        // "searching".
        Page.RequireController("Banner").SelectedIndex = isShow ? 0 : 1;
    }

    public void StartAssociation()
    {
        // Stopped even when the key is empty, or the answer to letters since deleted would replace
        // the default view.
        request?.Stop();
        if (searchKey.Length == 0) updateSubView(SubViewType.DefaultView);
        else request = Tick.StartTasklingInvoke(Suggest(searchKey));
    }

    /// <summary>The structures of the view below, unless the results have some of it already.</summary>
    public List<SearchResDefinition> AddCurrentViewData(List<SearchResDefinition> resultList, string keyword, SearchType searchType) =>
        currentModelView.Length == 0 || resultList.Exists(row => row.AppId == currentModelView)
            ? []
            : SearchResDefined.GetInstance().GetSearchResultListByNounNo(currentModelView, keyword, searchType, resultList);

    /// <summary>Waits for an answer of the server, and says so when that takes long.</summary>
    private IEnumerator<Step?> Await(Task answer)
    {
        var clock = ViewerContext.Current.World.Clock;
        var patient = clock.RealTime + SilentSeconds;
        // Goes on at whichever comes first, the answer or the end of the silent time. An answer
        // after 0.2 seconds ends the routine below without any notice; one after 2 seconds has the
        // notice from about 0.4 on.
        yield return Step.Until(() => answer.IsCompleted || clock.RealTime >= patient);
        if (answer.IsCompleted) yield break;
        Page.RequireController("Banner").SelectedPage = "searching";
        yield return Step.Of(answer);
        // Removes the notice before the caller goes on to decide what the banner says about the
        // answer.
        BannerController(false);
    }

    private static void Tell(SceneInnerMessage message, string value = "") => VexaMessageManager.Instance?.SendMessageToRn(message, value);

    private void SetUpField(UiComponent nav)
    {
        (navInput, clear, search) = (nav.Find<UiInput>("inputView/input")!, nav.Find<UiButton>("inputView/clear")!, nav.Require<UiButton>("search"));
        navInput.Say(() => navInput.Prompt = SearchTexts.Of(currentSearchType switch
        {
            SearchType.Model => SearchTexts.ModelPrompt,
            SearchType.Acu => SearchTexts.AcuPrompt,
            _ => SearchTexts.AllPrompt,
        }));
        navInput.OnChanged.Add(OnTyped);
        navInput.OnSubmit.Add(SearchTyped);
        navInput.On(EventKind.FocusIn).Add(() => Tell(SceneInnerMessage.OpenVexaSearchInput));
        navInput.On(EventKind.FocusOut).Add(() => Tell(SceneInnerMessage.VexaSearchInputFocusOut));
        clear.OnClick.Add(() =>
        {
            navInput.Text = "";
            navInput.RequestFocus();
            // Called directly, so that the key is emptied and the default view returns whether or
            // not setting the text raises a change.
            OnTyped();
        });
        search.OnClick.Add(SearchTyped);
        nav.Require<UiButton>("cancel").OnClick.Add(Cancel);
    }

    /// <summary>Who types without having tapped the field has a keyboard, and means this one.</summary>
    private void TakeLetters()
    {
        var ui = UIManager.Ui;
        // Runs each frame, and takes the focus only if something was typed, nothing else has the
        // focus, and the field is both shown and reachable through the layers, so that a dialog
        // above keeps its input.
        if (ViewerContext.Current.World.Input.Text.Length > 0 && ui.Focus.Object is null && navInput.IsShown && ui.Layers.Reaches(navInput)) navInput.RequestFocus();
    }

    private void OnTyped()
    {
        // Outer spaces do not count: " knee " asks for "knee". A field of spaces alone gives an
        // empty key and so the default view.
        SetKey(navInput.Text.Trim(), canSearch: true);
        StartAssociation();
    }

    /// <summary>Asks again for what is shown; a word that means nothing in the new language leaves what it has found.</summary>
    private void TakeLanguage()
    {
        switch (Enum.Parse<SubViewType>(Page.RequireController("currentView").SelectedPage))
        {
            case SubViewType.DefaultView:
                defaultView.RefreshData();
                break;
            case SubViewType.ResultView:
                // Repeats the request with the same key. This path adds nothing to the history,
                // and keepsTab has the user stay on the chosen tab.
                Search(found =>
                {
                    if (WithCurrentView(found, searchKey) is [_, ..] results) ShowResults(results, keepsTab: true);
                });
                break;
            // Suggestions and the empty page are both brought about by Suggest, so both are asked
            // for again that way.
            default:
                StartAssociation();
                break;
        }
    }

    private void SetKey(string key, bool canSearch)
    {
        // A picked keyword still has to be written into the field, and before its length is read
        // below; typed text stands there already and is left alone, spaces included. The search
        // button goes away for a picked keyword, as its search starts at once.
        if (!canSearch) navInput.Text = key;
        (searchKey, clear.Visible, search.Visible) = (key, navInput.Text.Length > 0, canSearch);
        BannerController(false);
    }

    private IEnumerator<Step?> Suggest(string key)
    {
        // Each change of the text stops this routine and starts another, so only a pause lets a
        // request out: letters at 0, 0.1 and 0.2 seconds lead to a single request at about 0.35.
        yield return Step.Seconds(TypingPause);
        var names = SearchKeywordDefined.GetInstance().GetAssociativeWordList(key);
        // The inner routine is stepped by hand and its steps are passed on, so stopping this one
        // stops the waiting too.
        using (var wait = Await(names))
            while (wait.MoveNext()) yield return wait.Current;
        answeredKey = key;
        var offered = SearchKeywordDefined.Findable(names.Result, currentSearchType);
        // Names came back, but none that this kind of search can find: with 3 names and 0 offered
        // the banner points to the other search instead of saying that nothing was found.
        isElsewhere = offered.Count == 0 && names.Result.Count > 0;
        associationView.Show(key, offered);
        BannerController(offered.Count == 0);
        updateSubView(offered.Count == 0 ? SubViewType.Empty : SubViewType.AssociationView);
    }

    private void SearchTyped()
    {
        // Submitting an empty field leads back to the default view instead of asking the server
        // for nothing.
        if (searchKey.Length == 0)
        {
            StartAssociation();
            return;
        }

        BannerController(false);
        Search(found =>
        {
            var results = WithCurrentView(found, searchKey);
            BannerController(results.Count == 0);
            // With suggestions for "kn" on show, a fruitless search for "knee" moves to the empty
            // page. Had the suggestions for "knee" come already, they would stay, with the banner
            // added.
            if (results.Count == 0)
            {
                // Whoever types fast has still the answer to fewer letters before him: nothing there is what he asked for.
                if (answeredKey != searchKey) updateSubView(SubViewType.Empty);
                return;
            }

            ShowResults(results);
            // Typed words enter the history only once they have found something.
            SearchHistoryDefined.GetInstance().InsertHistory(searchKey, currentSearchType);
        });
    }

    private void SearchFor(string keyword)
    {
        // Has to come before Search, which takes its keyword from searchKey and not from a
        // parameter.
        SetKey(keyword, canSearch: false);
        Search(found =>
        {
            var results = WithCurrentView(found, keyword);
            BannerController(results.Count == 0);
            if (results.Count == 0) updateSubView(SubViewType.Empty);
            else ShowResults(results);
        });
    }

    private void SearchSuggested(string name)
    {
        SearchFor(name);
        // A suggestion is recorded at once, without waiting for its results, unlike a typed word.
        // SearchFor itself records nothing, so keywords picked in the default view are not
        // inserted again.
        SearchHistoryDefined.GetInstance().InsertHistory(name, currentSearchType);
        // There is no result row behind a suggestion, so an otherwise unfilled one is made to
        // carry the combo code.
        SearchServer.CountUserData(name, new SearchResDefinition { ComboCode = AcupunctureCombo });
    }

    /// <summary>The view from which the search was opened is offered too, and first.</summary>
    private List<SearchResDefinition> WithCurrentView(List<SearchResDefinition> results, string name) => [.. results, .. AddCurrentViewData(results, name, currentSearchType)];

    /// <summary>
    /// Asks for searchKey and calls take with the rows of the fitting types, unless something newer
    /// stops the waiting. Whatever changes the key also stops the running request, so callbacks may
    /// read searchKey and still find the word that was asked for.
    /// </summary>
    private void Search(Action<List<SearchResDefinition>> take)
    {
        request?.Stop();
        request = Tick.StartTasklingInvoke(Wait(SearchResDefined.GetInstance().GetSearchResultOnline(searchKey)));

        IEnumerator<Step?> Wait(Task<List<SearchResDefinition>> results)
        {
            using (var wait = Await(results))
                while (wait.MoveNext()) yield return wait.Current;
            var types = SearchKeywordDefined.GetSearchType(currentSearchType);
            var found = results.Result.FindAll(row => types.Contains(row.ResType));
            // Set before take runs, because the callbacks choose the banner's text by it.
            isElsewhere = found.Count == 0 && results.Result.Count > 0;
            take(found);
        }
    }

    private void ShowResults(List<SearchResDefinition> results, bool keepsTab = false)
    {
        // Remembers which word the rows belong to, so that submitting it again without a find
        // leaves them in place.
        answeredKey = searchKey;
        updateSubView(SubViewType.ResultView);
        resultView.RequestData(results, searchKey, keepsTab);
    }

    private void Cancel()
    {
        // A second tap while the page is leaving must not remove another scene.
        if (Scene.IsLeaving) return;
        var scenes = SceneManagement.instance;
        // There are three ways out. With a scene below, only this page is removed. With no scene
        // at all, the host is told to quit the search and the method returns early. Otherwise the
        // state is left and, for a model search, the main canvas is turned on again. The first and
        // last way end with the closing message.
        if (!scenes.isNullScene(scenes.getPreScene()))
        {
            scenes.RemoveScene();
        }
        else if (scenes is { CurrentMainScene: null, CurrentSubScene: null, CurrentThirdSubScene: null })
        {
            ResultActions.ShowProgress(true);
            SendMessageInScene(FunctionID.ExitSceneFunction, SceneMessageCMD.ExitCurrentState);
            Tell(SceneInnerMessage.QuitSearch);
            return;
        }
        else
        {
            SendMessageInScene(FunctionID.ExitSceneFunction, SceneMessageCMD.ExitCurrentState);
            if (currentSearchType == SearchType.Model) UIFunction.instance?.SetMainCanvasActive(true);
        }

        VexaMessageManager.Instance?.SendMessageToRN(new VexaMessage(nameof(SceneInnerMessage.closeVexaSearch), null, null));
    }
}
