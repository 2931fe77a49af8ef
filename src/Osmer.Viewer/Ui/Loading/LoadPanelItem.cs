/*
 * Drives one loading cover from the outside: callers push in texts, progress and trouble, and the
 * two buttons come back as the events GoOn and Retry. OnCreated looks up the panel's nodes, so the
 * setters work only after it has run. It then listens for language changes until OnDestroyed.
 * Progress is reported as a load state, which is turned into a text id; that id is remembered so
 * that the status can be written again in another language.
 */
using System.Globalization;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>The loading cover in one layout: logo, saying, and how far the work is.</summary>
public sealed class LoadPanelItem : Component
{
    private const int TitleId = 210;
    private const int SubTitleId = 211;
    private const int AnatomyName = 212;
    private const int MeridiansName = 213;

    private PanelText loadingTitleTxt = null!;
    private PanelText loadingSubTitleTxt = null!;
    private PanelText productTxt = null!;
    private PanelText percentTxt = null!;
    private PanelText loadTipTxt = null!;
    private UiProgress percentFillImg = null!;
    private UiController logo = null!;
    private UiController state = null!;
    private Entity progressBar = null!;
    /// <summary>
    /// Text id of the status last set by SetProgress; 0 means that there is none.
    /// </summary>
    private int statusId;

    /// <summary>The person has read what went wrong.</summary>
    public event Action? GoOn;

    /// <summary>The person wants the view once more.</summary>
    public event Action? Retry;

    private static MultiLanguageSystem Languages => MultiLanguageSystem.Instance;

    public void SetAdvertiseText(string title, string subTitle)
    {
        loadingTitleTxt.Text = title;
        loadingSubTitleTxt.Text = subTitle;
    }

    /// <summary>Shows the logo of a product; an unknown one leaves it.</summary>
    public void SetLogoByAppType(string bus)
    {
        logo.SelectedIndex = bus switch
        {
            business.somatrix => 0,
            business.anatomy => 1,
            business.kwtmInternational or business.kwtmInland => 2,
            _ => logo.SelectedIndex,
        };
        // Goes by the logo now showing, so an unknown product keeps its logo and still gets the
        // name in the current language.
        productTxt.Text = Languages.GetTxtContent(logo.SelectedIndex == 2 ? MeridiansName : AnatomyName);
    }

    /// <summary>Tells what is going on, and how far it is from 0 to 1. Where nothing is measured there is no bar either.</summary>
    public void SetProgress(float percent, LOAD_STATE loadState, bool isDone)
    {
        ShowProgressBar(loadState != LOAD_STATE.NULL);
        statusId = StatusOf(loadState, isDone);
        SetUserTipTxt(statusId == 0 ? "" : Languages.GetTxtContent(statusId));
        // Put as a negation so that NaN is turned away too. Outside 0 to 1 the status text has
        // already changed, while the percentage and the bar keep their last values.
        if (!(percent is >= 0f and <= 1f)) return;
        // The cast cuts off the fraction: 0.999 shows as 99%, and 1 as 100%.
        percentTxt.Text = ((int)(percent * 100f)).ToString(CultureInfo.InvariantCulture) + "%";
        percentFillImg.Value = percent;
    }

    /// <summary>Lets the person go on to what is there, or try again, when something went wrong.</summary>
    public void SetTrouble(bool isTrouble, bool canRetry) => state.SelectedIndex = !isTrouble ? 0 : canRetry ? 2 : 1;

    public void SetUserTipTxt(string content) => loadTipTxt.Text = content;

    public void ShowProgressBar(bool shown) => progressBar.SetActive(shown);

    protected override void OnCreated()
    {
        loadingTitleTxt = Text("Title/Text");
        loadingSubTitleTxt = Text("Title/SubText");
        productTxt = Text("Logo/Name");
        progressBar = Entity.Find("Progress")!;
        percentTxt = Text("Progress/Line/Percent");
        loadTipTxt = Text("Progress/Line/Status");
        percentFillImg = (UiProgress)progressBar.Find("Rod")!.Get<PanelRect>()!.Node;
        var node = (UiComponent)Entity.Get<PanelRect>()!.Node;
        logo = node.GetController("Product")!;
        state = node.GetController("State")!;
        Entity.Find("Progress/Line/GoOn")!.Get<PanelButton>()!.OnClick.Add(() => GoOn?.Invoke());
        Entity.Find("Progress/Line/Retry")!.Get<PanelButton>()!.OnClick.Add(() => Retry?.Invoke());
        // Comes after the lookups because TakeLanguage writes to the text nodes and reads the logo
        // controller. The direct call fills in the texts at once, without waiting for a change of
        // language.
        Languages.AddUpdateListener(TakeLanguage);
        TakeLanguage();
    }

    /// <summary>
    /// The language system is shared, and would go on calling a destroyed cover if this stayed
    /// registered.
    /// </summary>
    protected override void OnDestroyed() => Languages.RemoveUpdateListener(TakeLanguage);

    /// <summary>
    /// Only downloading and loading have a second text for being done; states not listed give 0,
    /// which SetProgress shows as an empty status.
    /// </summary>
    private static int StatusOf(LOAD_STATE state, bool isDone) => state switch
    {
        LOAD_STATE.INIT => 75,
        LOAD_STATE.WAIT => 76,
        LOAD_STATE.UPLOAD => 77,
        LOAD_STATE.DOWNLOADING => isDone ? 79 : 78,
        LOAD_STATE.LOADING => isDone ? 81 : 80,
        LOAD_STATE.LOADERROR => 82,
        LOAD_STATE.DOWNLOADERROR1 => 83,
        LOAD_STATE.DOWNLOADERROR2 => 84,
        LOAD_STATE.DEVICEFULL => 95,
        _ => 0,
    };

    private PanelText Text(string path) => Entity.Find(path)!.Get<PanelText>()!;

    private void TakeLanguage()
    {
        SetAdvertiseText(Languages.GetTxtContent(TitleId), Languages.GetTxtContent(SubTitleId));
        SetLogoByAppType(InitConfigHandler.currApp);
        // With id 0 there is nothing to translate, so the tip is left as it stands.
        if (statusId != 0) SetUserTipTxt(Languages.GetTxtContent(statusId));
    }
}
