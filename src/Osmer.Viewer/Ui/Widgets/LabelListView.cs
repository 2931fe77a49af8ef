/*
 * ConstructFromResource finds the parts and must run before ShowCfdList, which stores the titles
 * and sets the length of a virtual list. The list calls RenderLabelItem to fill a row from
 * LabelItemTitle by its index. Clicks on rows leave through onClickTriggerItem, changes of folding
 * through ListUpDownAciton. Whether the list is open is kept in PopupControl alone.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>A titled list of labels that folds up; it tells which one was clicked.</summary>
public class LabelListView : UiComponent
{
    private const int Folded = 0;
    private const int Open = 1;

    private UiController PopupControl = null!;
    private UiText title = null!;
    private UiList labelList = null!;

    /// <summary>A label was clicked; its index.</summary>
    public event Action<int>? onClickTriggerItem;

    public event Action? CloseView;

    /// <summary>Hears true when the list folds up, false when it opens.</summary>
    public Action<bool>? ListUpDownAciton { get; set; }

    /// <summary>Nobody has asked for the list yet.</summary>
    public bool isInstanceAction { get; private set; } = true;

    public IReadOnlyList<string> LabelItemTitle { get; private set; } = [];

    public override void ConstructFromResource()
    {
        base.ConstructFromResource();
        PopupControl = GetController(nameof(PopupControl)) ?? throw Missing(nameof(PopupControl));
        title = GetChild<UiText>(nameof(title)) ?? throw Missing(nameof(title));
        labelList = GetChild<UiList>("List") ?? throw Missing("List");
        labelList.ItemRenderer = RenderLabelItem;
        labelList.MakeVirtual();
        PopupControl.OnChanged.Add(() => ListUpDownAciton?.Invoke(PopupControl.SelectedIndex == Folded));
        RefreshColor();
    }

    /// <summary>Shows the labels with one of them chosen; -1 chooses none.</summary>
    public void ShowCfdList(string TitlePreContent, IReadOnlyList<string> titleList, int chooseTriggerIndex, bool isExpandList)
    {
        // The titles come before the count, since rows rendered for the new count read them by
        // index.
        LabelItemTitle = titleList;
        title.Text = TitlePreContent;
        labelList.ItemCount = titleList.Count;
        SetListUpDown(isExpandList);
        labelList.SelectedIndex = chooseTriggerIndex;
        // Scrolling needs a row that exists: with 3 titles, 0 to 2 scroll, while -1 and 3 are
        // passed over.
        if (chooseTriggerIndex >= 0 && chooseTriggerIndex < titleList.Count) labelList.ScrollToItem(chooseTriggerIndex);
    }

    /// <summary>
    /// True opens the list here, whereas ListUpDownAciton hears true when it folds.
    /// </summary>
    public void SetListUpDown(bool isUp) => PopupControl.SelectedIndex = isUp ? Open : Folded;

    public void RefreshColor() => Scene.SceneManagement.instance.getCurrentScene()?.ccManager.ChangeColor(this);

    [Offered]
    public void Close() => CloseView?.Invoke();

    [Offered]
    public void InstanceRequest(string key) => isInstanceAction = false;

    private UiFormatException Missing(string name) => new($"The list {Address} has no '{name}'.");

    private void RenderLabelItem(int index, UiObject obj)
    {
        var item = (UiButton)obj;
        item.Title = item.Name = LabelItemTitle[index];
        item.GetChild<UiText>("SelectedTitle")?.Text = LabelItemTitle[index];
        // Set at each rendering, so the handler captures the index that the row stands for now.
        item.OnClick.Set(() =>
        {
            // Stored before the event, so a handler can also read the clicked index from the view.
            Data = index;
            onClickTriggerItem?.Invoke(index);
        });
    }
}
