using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Fills a dropdown with names, opens it, and tells which name was picked.</summary>
public sealed class CreateToggleGroup : Component
{
    private const float ListHeight = 800f;
    private const float OpenAfterSeconds = 0.5f;

    private Action<string>? OnClickItem;

    /// <summary>The first dropdown at or below the object, unless another is given.</summary>
    public UIDropdown dropDown
    {
        get => field ??= Entity.GetInChildren<UIDropdown>(includeInactive: true) ?? throw new InvalidOperationException($"'{Entity}' has no dropdown.");
        set;
    }

    public PanelText? TitleText { get; set; }

    [Offered]
    public void CreateDropData(string title, IEnumerable<string> itemNames, Action<string>? onClickItem)
    {
        TitleText?.Text = title;
        OnClickItem = onClickItem;
        dropDown.ClearOptions();
        dropDown.DestroyList();
        dropDown.AddOptions(itemNames);
        dropDown.onPointerClick = () => dropDown.m_Dropdown?.Get<PanelRect>()!.Node.Height = ListHeight;
        dropDown.onValueChanged -= OnPicked;
        dropDown.onValueChanged += OnPicked;
        World.Tweens.Stop(this);
        World.Tweens.Call(this, OpenAfterSeconds, ShowValue);
    }

    /// <summary>Opens the list with nothing chosen, so that a pick of the first name is a change too.</summary>
    public void ShowValue()
    {
        dropDown.value = -1;
        dropDown.Show();
        dropDown.onPointerClick?.Invoke();
        osmer_log.error_log($"dropDown.value----:{dropDown.value}");
    }

    public void ExcuteClickEvent()
    {
        osmer_log.error_log($"dropDown.value:{dropDown.value}");
        if (dropDown.options.ElementAtOrDefault(dropDown.value) is { } option) OnClickItem?.Invoke(option.text ?? "");
    }

    private void OnPicked(int index) => ExcuteClickEvent();
}
