using Osmer.Module;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The panels and components on the screen, as the core knows them.</summary>
public sealed class UserInterface : IUserInterface
{
    private const int RetryText = 1201;
    private const int LeaveText = 1202;

    private UiComponent? noModel;

    public bool IsHorizontal => UIManager.IsHorizontal;

    /// <summary>Registers the panels and commands that every viewer has.</summary>
    public static void PlugIn(Neighbours neighbours)
    {
        neighbours.Ui = new UserInterface();
        neighbours.LoadingCover = ProductLoadingManager.Instance;
        InterfaceCommands.Register(HostCommands.Current);
        var classes = PanelClasses.Current;
        classes.AddStacked<Stack.SetPanel>(Stack.UIPanelType.Set_PC);
        classes.Add<TipDialogPanel>();
        classes.Add<UserTipPanel>();
        classes.Add<UserTipTextPanel>();
        classes.Add<SceneCanvas>();
        classes.Add<TouchControlParamChange>();
    }

    public void SetPagesTouchable(bool isTouchable) => UIManager.Ui.Pages.Touchable = isTouchable;

    public void SetThemeData(string name) => ThemeController.instance.SetThemeData(name);

    public void SetRoot(Entity root) => UIManager.UIParent = root;

    public void Initialize()
    {
        UIManager.Initialize();
        var languages = MultiLanguageSystem.Instance;
        // The database changes over first: what is said on the screen comes from its rows.
        _ = DBUtils._DBInstance();
        languages.AddUpdateListener(TakeLanguage);
        TakeLanguage();
    }

    public void InitExtension()
    {
        var ui = UIManager.Ui;
        ui.Pictures = Loader.IconManager.inst;
        UIManager.LeaveRoomToDevice();
        ViewerContext.Current.World.Screen.Resized += UIManager.LeaveRoomToDevice;
        ui.Packages.Add(TopMenuInfoCom.Package);
        ui.Packages.Register<TopMenuInfoCom>(TopMenuInfoCom.ItemAddress);
        ui.Panels.Register(nameof(LanguageItem), (entity, number) => entity.AddComponent(new LanguageItem { ID = int.Parse(number) }));
        PanelWidgets.Register(ui.Panels);
    }

    public void Clear() => UIManager.Clear();

    public void AskToRetry(string text, Action retry)
    {
        // The cover lies over all questions, and what it waits for doesn't come.
        ProductLoadingManager.Instance.SetProgressPanelState(IsHorizontal, false, 0, LOAD_STATE.NULL, false);
        var texts = MultiLanguageSystem.Instance;
        UIManager.ShowAlertModule(IsHorizontal, text, null, texts.GetTxtContent(RetryText), texts.GetTxtContent(LeaveText), retry, () =>
        {
            VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.FrameWorkMessage.BackHome, "");
            // Whoever comes back to the viewer finds the question, not an empty screen.
            AskToRetry(text, retry);
        });
    }

    public void ShowAlert(string text) => UIManager.ShowAlertModule(IsHorizontal, text);

    public void ResetCursorMode() => UIFunction.instance?.ResetCursorMode();

    public void EnableBackStep(bool isPossible) => UIFunction.instance?.Canvas.RecoverBtn.Interactable = isPossible;

    public void ShowNoModelImage(bool isShown)
    {
        if (isShown == noModel is not null) return;
        noModel?.Dispose();
        noModel = null;
        if (!isShown) return;
        noModel = UIManager.Ui.Packages.Create(TopMenuInfoCom.Package, "NoModel");
        noModel.Stretch();
        noModel.RequireController("Reason").SelectedPage = ViewerContext.Current.Neighbours.Loader.LacksFiles ? "missing" : "hidden";
        UIManager.Ui.Pages.AddChildAt(noModel, 0);
    }

    public void CreatToast(string text, float fadeTime, ToastKind kind) => ToastManager.Instance.CreatToast(text, fadeTime, kind);

    /// <summary>What is written in the files of panels and components speaks the present language.</summary>
    private static void TakeLanguage() =>
        UIManager.Ui.Packages.Branch = MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? "en" : "ch";
}
