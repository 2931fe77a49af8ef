using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>
/// Shows the chosen one of its options, and on a click all of them in a list. Unless they are given, it finds its parts by name:
/// "Label", "Image", and "Template" with "Item Label" and "Item Image".
/// </summary>
public class UIDropdown : PanelSelectable
{
    public const string OwnListName = "UIDropdown List";

    /// <summary>The name by which the paint history knows its open list.</summary>
    public const string PlainListName = "Dropdown List";

    private static readonly OptionData s_NoOptionData = new();

    private readonly List<DropdownItem> m_Items = [];
    private readonly TweenRunner<FloatTween> m_AlphaTweenRunner = new();
    private DropdownTemplate? validTemplate;
    private int m_Value;

    public event Action<int>? onValueChanged;

    public PanelRect? template { get; set => SetShown(ref field, value); }

    public PanelText? captionText { get; set => SetShown(ref field, value); }

    public PanelImage? captionImage { get; set => SetShown(ref field, value); }

    public PanelText? itemText { get; set => SetShown(ref field, value); }

    public PanelImage? itemImage { get; set => SetShown(ref field, value); }

    public List<OptionData> options { get; set => SetShown(ref field, value); } = [];

    public string listName { get; set; } = OwnListName;

    /// <summary>Whether a pick closes the list.</summary>
    public bool isClickHide { get; set; } = true;

    /// <summary>Whether the list floats above everything, and a click beside it closes it. Otherwise it is a part of its panel.</summary>
    public bool isShowBlocker { get; set; } = true;

    /// <summary>Seconds in which the list comes and goes.</summary>
    public float alphaFadeSpeed { get; set; } = 0.15f;

    /// <summary>Runs after every click on the control.</summary>
    public Action? onPointerClick { get; set; }

    public Action<bool>? onShow { get; set; }

    /// <summary>The list, while it is open or fades; callers may destroy it.</summary>
    public Entity? m_Dropdown { get => field.IsGone() ? null : field; private set; }

    public Entity? m_Blocker { get; private set; }

    public bool isShow { get => field && m_Dropdown is not null; private set; }

    /// <summary>The chosen option. A number that no option has is kept as it is, and changes nothing that is seen.</summary>
    public int value
    {
        get => m_Value;
        set => Set(value, true);
    }

    private bool CanShow => IsActiveAndEnabled && Interactable && m_Dropdown is null;

    public void SetValueWithoutNotify(int input) => Set(input, false);

    public void AddOptions(IEnumerable<OptionData> added)
    {
        options.AddRange(added);
        RefreshShownValue();
    }

    public void AddOptions(IEnumerable<string> texts) => AddOptions(texts.Select(text => new OptionData(text)));

    public void AddOptions(IEnumerable<UiPicture> images) => AddOptions(images.Select(image => new OptionData(image: image)));

    public void ClearOptions()
    {
        options.Clear();
        m_Value = 0;
        RefreshShownValue();
    }

    public void RefreshShownValue() =>
        (options.Count == 0 ? s_NoOptionData : options[Math.Clamp(m_Value, 0, options.Count - 1)]).ShowIn(captionText, captionImage);

    public void Show()
    {
        if (!CanShow || FindRootCanvas() is not { } root) return;
        if ((validTemplate ??= DropdownTemplate.Check(template, itemText, itemImage)) is null) return;
        DestroyList();
        var list = MakeList(template!.Entity);
        DropdownPlace.Settle(list, isShowBlocker);
        list.Node.SortingOrder = root.SortingOrder + (isShowBlocker ? 2 : 1);
        if (isShowBlocker) m_Blocker = CreateBlocker(root);
        if (m_Items.ElementAtOrDefault(m_Value) is { } chosen) Reveal(chosen);
        AlphaFadeList(0f, 1f);
        isShow = true;
        onShow?.Invoke(true);
    }

    public void Hide()
    {
        if (!IsActiveAndEnabled)
        {
            DestroyList();
        }
        else if (isShow)
        {
            var list = PanelRect.Of(m_Dropdown!).Node;
            list.Touchable = false;
            AlphaFadeList(list.Alpha, 0f);
            StartRoutine(DestroyAfterFade(m_Dropdown!));
            Select();
        }

        RemoveBlocker();
        isShow = false;
        onShow?.Invoke(false);
    }

    /// <summary>Opens the list as soon as that can be done, as after the fade of the last one.</summary>
    [Offered]
    public IEnumerator<Step?> IEShow()
    {
        while (!CanShow && !IsDestroyed) yield return null;
        Show();
    }

    /// <summary>Takes list and blocker away at once, and tells nobody.</summary>
    public void DestroyList()
    {
        m_AlphaTweenRunner.StopTween();
        RemoveBlocker();
        m_Items.ForEach(DestroyItem);
        m_Items.Clear();
        if (m_Dropdown is { } list) DestroyDropdownList(list);
        (m_Dropdown, isShow) = (null, false);
    }

    protected virtual Entity CreateBlocker(PanelCanvas rootCanvas)
    {
        // No button: the whole window would light up under the mouse.
        var blocker = new Entity(World, "Blocker", rootCanvas.Entity).AddComponent<PanelPointer>();
        blocker.Rect.DrawnIn = UiSystem.Of(World).Above;
        blocker.Node.Stretch();
        blocker.Node.SortingOrder = rootCanvas.SortingOrder + 1;
        ((UiComponent)blocker.Node).IsModal = true;
        blocker.OnClick.Add(Hide);
        return blocker.Entity;
    }

    protected virtual void DestroyBlocker(Entity blocker) => AssetManagerForUIPanel.Destroy(blocker);

    protected virtual Entity CreateDropdownList(Entity from) => from.Clone(from.Parent);

    protected virtual void DestroyDropdownList(Entity list) => list.DestroyNow();

    protected virtual DropdownItem CreateItem(DropdownItem itemTemplate) => itemTemplate.Entity.Clone(itemTemplate.Entity.Parent).Get<DropdownItem>()!;

    protected virtual void DestroyItem(DropdownItem item)
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_AlphaTweenRunner.Init(this);
        template ??= Entity.Find("Template")?.Get<PanelRect>();
        captionText ??= Entity.Find("Label")?.Get<PanelText>();
        captionImage ??= Entity.Find("Image")?.Get<PanelImage>();
        itemText ??= template?.Entity.FindDeep("Item Label")?.Get<PanelText>();
        itemImage ??= template?.Entity.FindDeep("Item Image")?.Get<PanelImage>();
        template?.Entity.SetActive(false);
    }

    protected override void OnFirstFrame() => RefreshShownValue();

    /// <summary>An open list that is a part of its panel waits there; a blocker left behind would eat the next click.</summary>
    protected override void OnDisabled()
    {
        if (m_Blocker is not null) Hide();
        else if (!isShow) DestroyList();
    }

    protected override void OnPointerClick(UiEvent click)
    {
        // The ground of a list that lies in the control is not the control.
        if (m_Dropdown is { } list && PanelRect.Of(list).Node is var node && (click.Target == node || click.Target.IsBelow(node))) return;
        if (isShow) Hide();
        else Show();
        onPointerClick?.Invoke();
    }

    protected override void CopyFrom(Component source)
    {
        var other = (UIDropdown)source;
        (listName, isClickHide, isShowBlocker, alphaFadeSpeed) = (other.listName, other.isClickHide, other.isShowBlocker, other.alphaFadeSpeed);
        (m_Value, options) = (other.m_Value, [.. other.options]);
    }

    protected override UiObject MakeNode() => new UiButton();

    private void SetShown<T>(ref T field, T given)
    {
        field = given;
        validTemplate = null;
        RefreshShownValue();
    }

    private void Set(int index, bool notify)
    {
        if (index == m_Value || options.Count == 0) return;
        m_Value = index;
        if (index < 0 || index >= options.Count) return;
        RefreshShownValue();
        LightChosenItem();
        if (isShow && isClickHide) Hide();
        if (notify) onValueChanged?.Invoke(index);
    }

    private void LightChosenItem()
    {
        if (m_Dropdown is null) return;
        for (var i = 0; i < m_Items.Count; i++) m_Items[i].Toggle.SetQuietly(i == m_Value);
    }

    private void OnSelectItem(int index)
    {
        m_Items[index].Toggle.SetQuietly(true);
        if (index != m_Value) Set(index, true);
        else if (isClickHide) Hide();
    }

    private PanelCanvas? FindRootCanvas()
    {
        var canvases = ListPool<PanelCanvas>.Get();
        for (var entity = Entity; entity is not null; entity = entity.Parent) canvases.AddRange(entity.GetAll<PanelCanvas>());
        var root = canvases.LastOrDefault();
        ListPool<PanelCanvas>.Release(canvases);
        return root;
    }

    private PanelRect MakeList(Entity from)
    {
        var list = PanelRect.Of(m_Dropdown = CreateDropdownList(from));
        list.Entity.Name = list.Node.Name = listName;
        var itemTemplate = list.Entity.GetInChildren<DropdownItem>(includeInactive: true)!;
        itemTemplate.Entity.SetActive(false);
        foreach (var option in options) AddItem(option, itemTemplate);
        LightChosenItem();
        list.Node.On(EventKind.Key).Add(MoveFocus);
        ((UiComponent)list.Node).Escape = Hide;
        list.Entity.SetActive(true);
        return list;
    }

    private void AddItem(OptionData option, DropdownItem itemTemplate)
    {
        var (item, index) = (CreateItem(itemTemplate), m_Items.Count);
        item.Entity.Name = item.Toggle.Node.Name = option.text is null ? $"Item {index}" : $"Item {index}: {option.text}";
        validTemplate!.Fill(item, option);
        item.Toggle.ValueChanged += _ => OnSelectItem(index);
        item.Entity.SetActive(true);
        m_Items.Add(item);
    }

    private void Reveal(DropdownItem item)
    {
        UiSystem.Of(World).Update();
        for (var node = item.Toggle.Node.Parent; node is not null; node = node.Parent) node.Scroller?.Show(item.Toggle.Node);
        item.Toggle.Select();
    }

    private void MoveFocus(UiEvent pressed)
    {
        var step = pressed.Key switch { Key.Down or Key.Right => 1, Key.Up or Key.Left => -1, _ => 0 };
        if (step == 0) return;
        pressed.Stop();
        var next = m_Items.FindIndex(item => item.Toggle.Node == pressed.Target) + step;
        if (m_Items.ElementAtOrDefault(next) is { } item) UiKeys.Take(UiSystem.Of(World), item.Toggle.Node);
    }

    private void AlphaFadeList(float start, float end)
    {
        var list = PanelRect.Of(m_Dropdown!).Node;
        var fade = new FloatTween(start, end, alphaFadeSpeed, ignoreTimeScale: true);
        fade.AddOnChangedCallback(alpha => list.Alpha = alpha);
        list.Alpha = start;
        m_AlphaTweenRunner.StartTween(fade);
    }

    private IEnumerator<Step?> DestroyAfterFade(Entity list)
    {
        yield return Step.RealSeconds(alphaFadeSpeed);
        if (list == m_Dropdown) DestroyList();
    }

    private void RemoveBlocker()
    {
        if (m_Blocker is { } blocker) DestroyBlocker(blocker);
        m_Blocker = null;
    }
}
