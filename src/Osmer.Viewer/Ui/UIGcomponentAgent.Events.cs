/*
 * Binds callbacks to the component's children and controllers. The overloads that take a name look
 * it up in TargetPanel and pass what they find to the overload that takes the object; a name that
 * isn't found is logged as an error and nothing is bound. Objects that get an event are also noted
 * in allGBtnList, from which GetAllEventBtn answers; controllers aren't.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Events of the component's objects and controllers. Each of them has one listener, the last that was set.</summary>
public sealed partial class UIGcomponentAgent
{
    /// <summary>Tells the selected page of a controller whenever it changes.</summary>
    public void AddEvent(string ctrlName, Action<int> action)
    {
        if (FindController(ctrlName) is { } controller) AddEvent(controller, action);
    }

    /// <summary>
    /// The page is read when the change fires, not when the listener is set.
    /// </summary>
    public void AddEvent(UiController controller, Action<int> action) => controller.OnChanged.Set(() => action(controller.SelectedIndex));

    public void AddEvent(string ctrlName, Action action)
    {
        if (FindController(ctrlName) is { } controller) AddEvent(controller, action);
    }

    public void AddEvent(UiController controller, Action action) => controller.OnChanged.Set(action);

    public void AddEvent(string gObjectName, PanelEventType type, Action callback) => AddEvent(gObjectName, type, _ => callback());

    public void AddEvent(UiObject? gObject, PanelEventType type, Action callback) => AddEvent(gObject, type, _ => callback());

    public void AddEvent(string gObjectName, PanelEventType type, Action<UiEvent> callback)
    {
        if (TargetPanel.GetChild(gObjectName) is { } child) AddEvent(child, type, callback);
        else TellMissing(gObjectName);
    }

    public void AddEvent(UiObject? gObject, PanelEventType type, Action<UiEvent> callback)
    {
        if (gObject is null)
        {
            TellMissing("***");
            return;
        }
        // An object that is bound again stays in the list once.
        if (!allGBtnList.Contains(gObject)) allGBtnList.Add(gObject);
        // Clearing names no kind of event, so an object given Onclick and then onDragMove keeps
        // only the drag listener.
        gObject.ClearListeners();
        // A type that KindOf doesn't map still leaves the object listed and its old listeners
        // cleared, but sets no new one.
        if (KindOf(type) is { } kind) gObject.On(kind).Set(callback);
    }

    /// <summary>Gives a button that the component must have its action.</summary>
    public UiButton BindButton(string name, Action action) => BindButton(TargetPanel, name, _ => action());

    public UiButton BindButton(UiComponent parent, string name, Action<UiEvent> action)
    {
        // Unlike AddEvent by name, this doesn't go on without the child: the button is used and
        // returned without a null check.
        var button = parent.Require<UiButton>(name);
        AddEvent(button, PanelEventType.Onclick, action);
        return button;
    }

    private static EventKind? KindOf(PanelEventType type) => type switch
    {
        PanelEventType.Onclick => EventKind.Click,
        PanelEventType.onDragMove => EventKind.DragMove,
        PanelEventType.onDragStart => EventKind.DragStart,
        PanelEventType.onDragEnd => EventKind.DragEnd,
        PanelEventType.OnChanged => EventKind.Changed,
        _ => null,
    };

    private UiController? FindController(string name)
    {
        var controller = TargetPanel.GetController(name);
        if (controller is null) TellMissing(name);
        return controller;
    }

    private void TellMissing(string name) => EngineLog.Error($"not find {name} in {TargetPanel.Name}");
}
