/*
 * Keeps one on/off value and brings the face, check mark, markers and listeners into line with it.
 * Clicks and the isOn setter both end in Set, which stores the value, lets the group overrule it
 * and plays the effect; only a notifying change also switches the markers and raises the events.
 * The group lists this toggle only while it is active: disabling leaves the list but remembers the
 * group, and enabling joins again. After a quiet change, the caller uses ChangeValue to show the
 * right marker.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>A toggle that shows its state by the markers "On" and "Off", carries a payload, and may belong to a group.</summary>
public class UIToggle : PanelSelectable
{
    private const float FadeSeconds = 0.1f;

    private bool m_IsOn;
    private string? _text;
    private UIToggleGroup? m_Group;
    private PanelText? text1;
    private PanelText? text2;

    public event Action<UIToggle>? onValueChanged;

    public event Action<bool>? onValueChangedbyBool;

    public Entity? On { get; private set; }

    public Entity? Off { get; private set; }

    public object? data { get; set; }

    public ToggleTransition toggleTransition { get; set; } = ToggleTransition.Fade;

    /// <summary>The check mark: the child "Checkmark" unless another is given.</summary>
    public UiObject? graphic { get; set; }

    public bool isOn
    {
        get => m_IsOn;
        set => Set(value, true);
    }

    public string? text
    {
        get => _text;
        set
        {
            _text = value;
            ShowText();
        }
    }

    public UIToggleGroup? group
    {
        get => m_Group;
        set
        {
            m_Group?.UnregisterToggle(this);
            m_Group = value;
            JoinGroup();
            PlayEffect(instant: true);
        }
    }

    private PanelToggle Face => Entity.GetOrAdd<PanelToggle>();

    /// <summary>Tells nobody, and leaves the markers as they are.</summary>
    public void SetIsOnWithoutNotify(bool value) => Set(value, false);

    public void RemoveAllListeners() => (onValueChanged, onValueChangedbyBool) = (null, null);

    /// <summary>Shows the marker of the present state.</summary>
    public void ChangeValue()
    {
        On?.SetActive(m_IsOn);
        Off?.SetActive(!m_IsOn);
    }

    internal void Set(bool value, bool sendCallback)
    {
        if (m_IsOn == value) return;
        m_IsOn = value;
        // The value is stored first because the group reads it back through isOn. Turning off the
        // only one that is on, where none may be off, finds AnyTogglesOn false: it goes on again,
        // and the listeners are still told, with true.
        if (m_Group is { } own && IsActiveAndEnabled && (m_IsOn || !(own.AnyTogglesOn() || own.allowSwitchOff)))
        {
            m_IsOn = true;
            own.NotifyToggleOn(this, sendCallback);
        }

        PlayEffect(toggleTransition == ToggleTransition.None);
        if (!sendCallback) return;
        // These listeners run before the markers switch. One that sets the value again makes the
        // bool event pass the newer value.
        onValueChanged?.Invoke(this);
        ChangeValue();
        onValueChangedbyBool?.Invoke(m_IsOn);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // A choice would keep the second click to itself, and the listeners hear of that one too.
        Face.Drawn.Kind = ButtonKind.Toggle;
        // The face's own new value is ignored; PlayEffect writes the outcome back to it, so a
        // refused switch-off does not leave it looking off.
        Face.ValueChanged += _ => isOn = !isOn;
        On = Entity.Find("On") ?? Entity.Find("Bg/On");
        Off = Entity.Find("Off") ?? Entity.Find("Bg/Off");
        text1 = On?.GetInChildren<PanelText>(includeInactive: true);
        text2 = Off?.GetInChildren<PanelText>(includeInactive: true);
        graphic ??= Entity.FindDeep("Checkmark")?.Get<PanelRect>()?.Node;
        ShowText();
        ChangeValue();
    }

    protected override void OnEnabled()
    {
        JoinGroup();
        PlayEffect(instant: true);
    }

    protected override void OnDisabled() => m_Group?.UnregisterToggle(this);

    protected override void OnDestroyed() => m_Group?.EnsureValidStateSoon();

    protected override void CopyFrom(Component source)
    {
        // Writes the fields, not the properties, so copying joins no group and tells nobody;
        // enabling does the joining.
        var template = (UIToggle)source;
        (m_IsOn, _text, m_Group, data, toggleTransition) = (template.m_IsOn, template._text, template.m_Group, template.data, template.toggleTransition);
    }

    protected override UiObject MakeNode() => new UiButton { Kind = ButtonKind.Toggle };

    private void JoinGroup()
    {
        if (m_Group is null || !IsActiveAndEnabled) return;
        // Registering comes first, since NotifyToggleOn throws for a toggle that is not in the
        // list.
        m_Group.RegisterToggle(this);
        if (m_IsOn) m_Group.NotifyToggleOn(this, true);
    }

    private void ShowText()
    {
        if (_text is null) return;
        text1?.Text = _text;
        text2?.Text = _text;
        ((UiButton)Node).Title = _text;
    }

    private void PlayEffect(bool instant)
    {
        Face.SetQuietly(m_IsOn);
        if (graphic is not { } mark) return;
        var alpha = m_IsOn ? 1f : 0f;
        // A fade still running would go on writing its alpha over the new one.
        World.Tweens.Stop(mark);
        if (instant) mark.Alpha = alpha;
        else World.Tweens.Value(mark, mark.Alpha, alpha, FadeSeconds, value => mark.Alpha = value).InRealTime();
    }
}
