namespace Osmer.Acupuncture;

/// <summary>Puts up the bar of the views without a scene, and passes on to it what the viewer tells the host.</summary>
public sealed class ListeningBar : IMeridianBar
{
    private const string Listening = "true", Deaf = "false";

    public static ListeningBar Current => ViewerContext.Current.Shared<ListeningBar>();

    /// <summary>The bar, while a view has one.</summary>
    public KWTMBottomManager? Instance { get; private set; }

    /// <summary>The host can change it too.</summary>
    public string KWTMKAYABottomState { get; set; } = Listening;

    /// <summary>Leaves the meridians; it outlasts the bars.</summary>
    public Action ExitProduct { get; set; } = KWTMBottomManager.ExitJmProduct;

    public BarChoice? Choice
    {
        get => Instance is not { } bar ? null
            : bar is { currSence: BarPage.Structure, ChosenText: null, Last.InOtherLayout: { } turned } ? turned
            : new(bar.currSence, bar.listContent.Count == 0, bar.ChosenText, bar.OpenSection, bar.IsHorizontal);
        set
        {
            if (value is not null) Instance?.GoOnWith(value);
        }
    }

    /// <summary>Each view gets a new one, in the layout of the moment.</summary>
    public void Show()
    {
        Hide();
        Instance = UIManager.Ui.Panels.Create(nameof(CanvasKWTMBottom), UIManager.UIParent).AddComponent<KWTMBottomManager>();
        KWTMKAYABottomState = Listening;
    }

    public void Hide()
    {
        Instance?.Entity.DestroyNow();
        (Instance, KWTMKAYABottomState) = (null, Deaf);
    }

    /// <summary>What is picked in a scene over the view is that scene's own.</summary>
    public void getVexaMsg(VexaMessage message)
    {
        if (!OlderViews.Current.IsCovered) Instance?.getVexaMsg(message);
    }

    /// <summary>The device's back key, which a scene over the view or an open search of points has first.</summary>
    public void PressBack()
    {
        if (Instance is null || OlderViews.Current.IsCovered) return;
        if (JLSearchControler.Instance.IsSearching) JLSearchControler.Instance.HideJlSearchPanel();
        else Instance.clickBack();
    }

    public void GetPickerMsg(VexaMessage message) => AcuController.Instance?.GetVexaMsg(message.name);

    /// <summary>The host says whether the bar listens; when it does, the picker makes way.</summary>
    public void SetState(string state)
    {
        if (state == Listening) KWTMBottomManager.handerKWTMKAYABottomStateTrue();
        KWTMKAYABottomState = state;
    }

    public void hideShowUI(bool active) => Instance?.hideShowUI(active);

    public void clearAllData() => Instance?.clearAllData();

    public void Forget(IReadOnlyCollection<string> parts) => Instance?.Forget(parts);
}
