/*
 * Carries news of panels to listeners in two ways. Four typed events tell of modules in general,
 * while a dispatcher, keyed by module name joined to event name, reaches those who listen to a
 * single module. Both keep their listeners in one Listeners object of the current ViewerContext,
 * so adding, removing and dispatching have to happen under the same context.
 */
namespace Osmer.Viewer.Ui;

public static partial class UIManager
{
    /// <summary>The events of single modules.</summary>
    public const string OnOpen = "OnOpen";
    public const string OnClose = "OnClose";
    /// <summary>
    /// The spelling is part of the lookup key, so listener and sender must both use it exactly as
    /// here.
    /// </summary>
    public const string OnDestory = "OnDestory";

    /// <summary>A panel is really on the screen.</summary>
    public static event Action<string> OnModuleRealShow { add => Told.RealShow += value; remove => Told.RealShow -= value; }

    /// <summary>A panel has taken its data.</summary>
    public static event Action<BasePanel> OnModuleInitCompleted { add => Told.InitCompleted += value; remove => Told.InitCompleted -= value; }

    /// <summary>Tells name and layer.</summary>
    public static event Action<(string Name, int Layer)> OnModuleShow { add => Told.Show += value; remove => Told.Show -= value; }

    /// <summary>Tells whether the module had to make room for another solo one.</summary>
    public static event Action<(string Name, bool IsOpenPanel)> OnModuleHide { add => Told.Hide += value; remove => Told.Hide -= value; }

    private static Listeners Told => ViewerContext.Current.Shared<Listeners>();

    /// <summary>Listens to one event of one module; the listener gets the data with which the module was opened.</summary>
    public static void AddEventListener(string moduleName, string eventName, Action<object?> listener) =>
        Told.Modules.AddListener(moduleName + eventName, listener);

    /// <summary>
    /// The name is settled at the time of the call: where a class has a panel for each layout, a
    /// listener added in landscape is filed under the H name and doesn't hear the V panel after a
    /// turn.
    /// </summary>
    [Offered]
    public static void AddEventListener<T>(string eventName, Action<object?> listener) => AddEventListener(PanelNameOf<T>(), eventName, listener);

    [Offered]
    public static void RemoveEventListener(string moduleName, string eventName, Action<object?> listener) =>
        Told.Modules.RemoveListener(moduleName + eventName, listener);

    public static void DispatchEvent(string moduleName, string eventName, object? data) => Told.Modules.Dispatch(moduleName + eventName, data);

    [Offered]
    public static void DispatchEvent<T>(string eventName, object? data) => DispatchEvent(PanelNameOf<T>(), eventName, data);

    /// <summary>
    /// The component has to sit on the panel's own object, because the key is made from that
    /// object's name, less "(Clone)"; a child's name would give another key.
    /// </summary>
    public static void DispatchEvent(Component component, string eventName, object? data) =>
        DispatchEvent(ModuleNameOf(component.Entity), eventName, data);

    /// <summary>
    /// Empties only the dispatcher of single modules; listeners of the four typed events stay.
    /// </summary>
    [Offered]
    public static void RemoveAllEvent() => Told.Modules.Clear();

    /// <summary>
    /// ModuleRealShow calls this after it has sent the former solo module away, and not at all for
    /// a solo module that is already the top one.
    /// </summary>
    public static void DispatchModuleRealShow(string name) => Guard.Raise(Told.RealShow, name, nameof(OnModuleRealShow));

    public static void DispatchOnModuleInitCompleted(BasePanel panel) => Guard.Raise(Told.InitCompleted, panel, nameof(OnModuleInitCompleted));

    public static void DispatchModuleShow(string name, int layer) => Guard.Raise(Told.Show, (name, layer), nameof(OnModuleShow));

    public static void DispatchModuleHide(string name, bool isOpenPanel) => Guard.Raise(Told.Hide, (name, isOpenPanel), nameof(OnModuleHide));

    private sealed class Listeners
    {
        public Action<string>? RealShow;
        public Action<BasePanel>? InitCompleted;
        public Action<(string Name, int Layer)>? Show;
        public Action<(string Name, bool IsOpenPanel)>? Hide;

        public CallDispatcher<object?> Modules { get; } = new();
    }
}
