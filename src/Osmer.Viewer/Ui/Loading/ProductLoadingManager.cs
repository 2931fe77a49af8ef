using System.Numerics;
using Newtonsoft.Json;
using Osmer.Ui;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Ui;

/// <summary>The cover over the whole screen while views load, files come and the content is brought up to date.</summary>
public sealed class ProductLoadingManager : ILoadingCover
{
    private const string PanelName = "LoadingBg";
    private static readonly float FadeSeconds = Design.Seconds("cover");
    private const float PatienceSeconds = 0.4f;
    private const float Half = 0.5f;

    /// <summary>So much of a wait for files is their download; what is left is for loading them.</summary>
    private const float Downloaded = 0.9f;

    /// <summary>Leaves bar and status line as they are.</summary>
    private const float Unchanged = -1f;

    private LoadingStyle _curLoadingStyle = LoadingStyle.Default;
    private Entity? loadingBg;
    private LoadPanelItem? _currentLoadPanelItem;
    private bool isTrouble;

    /// <summary>So many seconds something else has the screen, unless the next view stands before.</summary>
    private float? aside;

    /// <summary>Trouble that came while the cover is kept out of sight; those who wait for the view must learn of it all the same.</summary>
    private bool isUnseenTrouble;
    private LOAD_STATE currentLoadState;
    private (float From, float To) span = (0f, 1f);

    /// <summary>How far the rod was when the content was ready and its files had come; what is loaded after that never takes it back.</summary>
    private float prepared;

    /// <summary>What the server has answered. It waits for the next cover, for nobody likes a text that changes while he reads it.</summary>
    private AdvertiseTxt? nextSaying;

    public static ProductLoadingManager Instance => ViewerContext.Current.Shared<ProductLoadingManager>();

    /// <summary>Any other style than the default keeps the cover out of sight, as while the screen is recorded.</summary>
    public LoadingStyle CurrentLoadingStyle
    {
        get => _curLoadingStyle;
        set
        {
            (_curLoadingStyle, isUnseenTrouble) = (value, false);
            Cover.Get<PanelRect>()!.Scale = value == LoadingStyle.Default ? Vector2.One : Vector2.Zero;
        }
    }

    public bool ShowsTrouble => isUnseenTrouble || (isTrouble && IsShown);

    /// <summary>It covers the screen and hasn't begun to fade.</summary>
    public bool IsShown => loadingBg is { ActiveSelf: true } && loadingBg.Get<PanelRect>()!.Node.Touchable;

    /// <summary>What is behind it can't be seen, or hardly yet; while a view may come in a moment, the cover still waits unseen.</summary>
    public bool HidesBody => loadingBg is { ActiveSelf: true } && loadingBg.Get<PanelRect>()!.Node.Alpha > Half;

    /// <summary>Nothing of it is left over the picture.</summary>
    public bool HasGone => loadingBg is not { ActiveSelf: true };

    /// <summary>There is something to look at while the next view comes.</summary>
    private bool HasView => Cover.World.FindComponent<SceneManagement>() is { } scenes
        && (OlderViews.Current.IsOpen || (scenes.getCurrentScene() is { } scene && !scenes.isNullScene(scene)));

    private Entity Cover => loadingBg.IsGone() ? loadingBg = Make() : loadingBg!;

    public void SetProgressPanelState(bool isH, bool isShow, float percent, LOAD_STATE loadState, bool isLoadAdvertiseFirst)
    {
        osmer_log.osmer_write_log(
            $"进度条状态-----{isShow}----{percent}----{loadState}----isLoadAdvertiseFirst-----{isLoadAdvertiseFirst}------CurrentLoadingStyle-----{CurrentLoadingStyle}");
        var isError = loadState is LOAD_STATE.LOADERROR or LOAD_STATE.DOWNLOADERROR1 or LOAD_STATE.DOWNLOADERROR2 or LOAD_STATE.DEVICEFULL;
        if (CurrentLoadingStyle != LoadingStyle.Default)
        {
            isUnseenTrouble = isShow && isError;
            return;
        }

        var panel = _currentLoadPanelItem = ChooseLayout(isH);
        panel.SetLogoByAppType(InitConfigHandler.currApp);
        if (isShow)
        {
            currentLoadState = loadState;
            isTrouble = isError;
            panel.SetTrouble(isTrouble, ViewSwitch.Current.CanRetry);
        }

        if (isShow && percent != Unchanged) panel.SetProgress(Count(percent, loadState), loadState, isDone: percent == 1f);
        if (isLoadAdvertiseFirst && MultiLanguageSystem.Instance.CurrentLanguage != Language.Language_EN)
        {
            if (!IsShown && nextSaying is { } saying) panel.SetAdvertiseText(saying.maintitle, saying.subtitle);
            Tick.StartTasklingInvoke(LoadTjTitle(NetInterface.TjTitles));
        }
        if (isShow) Show();
        else Hide();
    }

    /// <summary>What is reported from now on fills only this part of the rod, until the cover has gone: one wait is counted once.</summary>
    public void CountBetween(float from, float to)
    {
        span = (from, to);
        SetProgressPanelState(UIManager.IsHorizontal, true, 0, LOAD_STATE.INIT, false);
    }

    /// <summary>Replaces the status line while a file comes.</summary>
    public void ShowDownloadStatus(string text)
    {
        if (currentLoadState == LOAD_STATE.DOWNLOADING) _currentLoadPanelItem?.SetUserTipTxt(text);
    }

    /// <summary>A page of the host stays until the view that it opens is there: only one that takes longer is worth a cover.</summary>
    public void StepAside(float seconds)
    {
        aside = seconds;
        if (IsShown && !isTrouble) WaitUnseen(Cover.Get<PanelRect>()!.Node);
    }

    /// <summary>Goes home: the cover stays, with nothing to wait for.</summary>
    public void RevertInit() => SetProgressPanelState(UIManager.IsHorizontal, true, 1, LOAD_STATE.NULL, false);

    private float Count(float percent, LOAD_STATE state)
    {
        var filled = float.Lerp(span.From, span.To, percent);
        if (state == LOAD_STATE.WAIT) prepared = 0f;
        if (state == LOAD_STATE.DOWNLOADING) filled *= Downloaded;
        if (state is LOAD_STATE.INIT or LOAD_STATE.DOWNLOADING) prepared = MathF.Max(prepared, filled);
        // Keeps what is not a number.
        return filled < prepared ? prepared : filled;
    }

    private Entity Make()
    {
        var cover = UIManager.Ui.Panels.Create(PanelName);
        cover.Get<PanelCanvas>()!.SortingOrder = PanelCanvas.LoadingCoverOrder;
        foreach (var layout in cover.Children)
        {
            var panel = layout.AddComponent<LoadPanelItem>();
            panel.GoOn += Hide;
            panel.Retry += TryAgain;
        }
        cover.SetActive(false);
        SystemManager.SetSingleHomeBackEvent(RevertInit, true);
        return cover;
    }

    private LoadPanelItem ChooseLayout(bool isH)
    {
        var (landscape, portrait) = (Cover.Find("H")!, Cover.Find("V")!);
        landscape.SetActive(isH);
        portrait.SetActive(!isH);
        return (isH ? landscape : portrait).Get<LoadPanelItem>()!;
    }

    private void Show()
    {
        var node = Cover.Get<PanelRect>()!.Node;
        if (Cover.ActiveSelf && node.Touchable) return;
        Cover.World.Tweens.Stop(node);
        // Many views come within a few frames, and the last picture stays until then; at home the host's own page comes at once. The cover would only flash.
        var mayBeBrief = !isTrouble && (aside is not null || HasView || currentLoadState == LOAD_STATE.NULL);
        (node.Alpha, node.Touchable) = (1f, true);
        if (mayBeBrief) WaitUnseen(node);
        Cover.SetActive(true);
    }

    private void WaitUnseen(UiObject node)
    {
        Cover.World.Tweens.Stop(node);
        node.Alpha = 0f;
        Cover.World.Tweens.Call(node, aside ?? PatienceSeconds, () => node.Alpha = 1f);
    }

    private void TryAgain()
    {
        Hide();
        ViewSwitch.Current.Retry();
    }

    private void Hide()
    {
        (span, prepared, aside) = ((0f, 1f), 0f, null);
        var node = Cover.Get<PanelRect>()!.Node;
        if (!Cover.ActiveSelf || !node.Touchable) return;
        node.Touchable = false;
        Cover.World.Tweens.Stop(node);
        Cover.World.Tweens.Value(node, node.Alpha, 0f, FadeSeconds, alpha => node.Alpha = alpha).With(Ease.Linear).OnCompleted(() => Cover.SetActive(false));
    }

    /// <summary>Fetches the server's sayings and keeps one of them; without any the present one stays.</summary>
    private IEnumerator<Step?> LoadTjTitle(string url)
    {
        var loading = HttpHelper.ListAt(url, ReadTitles).Load();
        yield return Step.Of(loading);
        if (loading.Result.File is not { Count: > 0 } titles)
        {
            EngineLog.Error($"LoadTjTitle ----{loading.Result.Error}---------url-{HttpHelper.HideToken(url)}");
            yield break;
        }

        // The last entry closes the list and is no saying, unless it is the only one.
        nextSaying = titles[Random.Shared.Next(Math.Max(1, titles.Count - 1))];
    }

    private static IReadOnlyList<AdvertiseTxt>? ReadTitles(string answer)
    {
        try
        {
            return Json.Read<AdvertiseData>(answer)?.data?.Where(title => title is { maintitle: not null, subtitle: not null }).ToList();
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
