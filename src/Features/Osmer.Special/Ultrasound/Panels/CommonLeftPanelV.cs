/*
 * Fits the shared ultrasound panel to portrait: dropdown and arrows both end in Choose, while
 * ListPositions and MarkPosition keep the dropdown in step with Positions.
 */
using Osmer.Special;

namespace Osmer.Module;

/// <summary>The ultrasound panel in portrait: a sheet at the lower edge, in which the positions are a dropdown between two arrows.</summary>
public sealed class CommonLeftPanelV : CommonLeftPanel
{
    private UIDropdown CutDropdown = null!;

    protected override (string Muscles, string Picture) Names => ("MuslePanel", "RawImage");

    protected override void BaseAwake()
    {
        base.BaseAwake();
        CutDropdown = Part("CutDropdown").Get<UIDropdown>()!;
        CutDropdown.onValueChanged += index => Choose(Positions[index]);
        CutDropdown.onShow = isOpen =>
        {
            if (isOpen) Tabs.Close();
        };
        Tabs.Changed += Part("TopLine").SetActive;
        Tabs.Changed += _ => World.MainThread.Post(KeepProbeInSight);
        OnClick("Home", GoHome);
        OnClick("Button", Tabs.Close);
        OnClick("Left", () => Turn(-1));
        OnClick("Right", () => Turn(1));
    }

    protected override void ListPositions()
    {
        // The options must stand in the order of Positions, because the dropdown's index is used
        // to look up the position there.
        CutDropdown.DestroyList();
        CutDropdown.ClearOptions();
        CutDropdown.AddOptions(Module.GetTantouList());
    }

    /// <summary>
    /// Set without notifying, or onValueChanged would call Choose again for the position that is
    /// only being marked.
    /// </summary>
    protected override void MarkPosition(JGCSTanTouDefinition position) =>
        CutDropdown.SetValueWithoutNotify(Positions.FindIndex(own => own.jg_tantou_no == position.jg_tantou_no));

    protected override void ShowMode(bool isProbe)
    {
        Part("Positions").SetActive(isProbe);
        Part("Topic").SetActive(!isProbe);
    }

    private void KeepProbeInSight()
    {
        UIManager.Ui.Update();
        if (JGCSModelCtrl.instance.WorkingProbe is { } probe) RoomFit.KeepInSight(probe);
    }

    private void Turn(int by)
    {
        // Wraps round at both ends; adding Count keeps the sum from going negative. With 5
        // positions, left from 0 gives (0 - 1 + 5) % 5 = 4. An empty list would divide by zero.
        if (Positions.Count > 0) Choose(Positions[(CutDropdown.value + by + Positions.Count) % Positions.Count]);
    }
}
