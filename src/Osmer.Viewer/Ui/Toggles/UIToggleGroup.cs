namespace Osmer.Viewer.Ui;

/// <summary>Keeps at most one of its toggles on.</summary>
public class UIToggleGroup : Component
{
    private readonly List<UIToggle> m_Toggles = [];

    /// <summary>Whether all may be off.</summary>
    public bool allowSwitchOff { get; set; }

    public void RegisterToggle(UIToggle toggle)
    {
        if (!m_Toggles.Contains(toggle)) m_Toggles.Add(toggle);
    }

    public void UnregisterToggle(UIToggle toggle) => m_Toggles.Remove(toggle);

    public void NotifyToggleOn(UIToggle toggle, bool sendCallback = true)
    {
        if (!m_Toggles.Contains(toggle)) throw new ArgumentException($"UIToggle {toggle.Entity} is not part of ToggleGroup {Entity}");
        foreach (var other in m_Toggles.ToArray())
            if (other != toggle) other.Set(false, sendCallback);
    }

    public bool AnyTogglesOn() => m_Toggles.Exists(toggle => toggle.isOn);

    [Offered]
    public IEnumerable<UIToggle> ActiveToggles() => m_Toggles.Where(toggle => toggle.isOn);

    [Offered]
    public void SetAllTogglesOff(bool sendCallback = true)
    {
        var allowed = allowSwitchOff;
        allowSwitchOff = true;
        foreach (var toggle in m_Toggles.ToArray()) toggle.Set(false, sendCallback);
        allowSwitchOff = allowed;
    }

    /// <summary>Turns the first toggle on when one must be and none is.</summary>
    public void EnsureValidState()
    {
        if (!allowSwitchOff && !AnyTogglesOn() && m_Toggles.Count > 0) m_Toggles[0].isOn = true;
    }

    /// <summary>Not at once: a panel ends toggle by toggle, and each next one would be chosen on the way.</summary>
    internal void EnsureValidStateSoon()
    {
        if (!IsDestroyed) World.Tweens.Call(this, 0f, EnsureValidState);
    }

    protected override void OnFirstFrame() => EnsureValidState();

    protected override void CopyFrom(Component source) => allowSwitchOff = ((UIToggleGroup)source).allowSwitchOff;
}
