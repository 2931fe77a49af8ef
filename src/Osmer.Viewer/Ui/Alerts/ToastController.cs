using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Shows one short line over everything else for a moment; a new message takes the place of the one before.</summary>
public sealed class ToastController : Component
{
    private const string PanelName = "Toast";

    /// <summary>How far below its usual place it stands while a dialog is open, whose buttons it would cover there.</summary>
    private const float LowerByDialog = 160;

    private PanelRect toast = null!;
    private PanelText _text = null!;
    private UiLoader icon = null!;
    private Routine? _currentTaskling;

    /// <summary>The message as it came, whatever language it stands in by now.</summary>
    private string said = "";

    /// <summary>The one toast of the viewer, made with the first message.</summary>
    public static ToastController Instance
    {
        get
        {
            var context = ViewerContext.Current;
            if (context.World.FindComponent<ToastController>() is { } known) return known;
            var panel = UIManager.Ui.Panels.Create(PanelName);
            panel.Get<PanelCanvas>()!.SortingOrder = PanelCanvas.ToastOrder;
            return panel.AddComponent<ToastController>();
        }
    }

    public void DisplayMessage(string message, float durationInSeconds, ToastKind kind = ToastKind.Note)
    {
        _currentTaskling?.Stop();
        _text.Text = said = message;
        var page = toast.Node.Parent!;
        page.Shift = new(0, page.Ui!.Layers.Modal is null ? 0 : LowerByDialog);
        (icon.Url, icon.Colour) = kind switch
        {
            ToastKind.Done => ("check", toast.Node.Ui!.Theme.Role("accent")),
            ToastKind.Trouble => ("warning", toast.Node.Ui!.Theme.Role("danger")),
            _ => ("info", toast.Node.Ui!.Theme.Role("icon")),
        };
        if (!toast.Entity.ActiveSelf)
        {
            toast.Entity.SetActive(true);
            UiMotion.Enter(toast.Node, UiMotion.FromBelow);
        }
        _currentTaskling = StartRoutine(HideAfter(durationInSeconds));
    }

    /// <summary>Makes room at once for a tip, which stands in the same place.</summary>
    public void Hide()
    {
        _currentTaskling?.Stop();
        toast.Entity.SetActive(false);
    }

    /// <summary>Takes a message down before its time, unless another one has come since.</summary>
    public void TakeBack(string message)
    {
        if (message == _text.Text || message == said) Hide();
    }

    protected override void OnCreated()
    {
        var first = Entity.Children[0];
        toast = first.Get<PanelRect>()!;
        _text = first.GetInChildren<PanelText>()!;
        icon = (UiLoader)first.Find("Icon")!.Get<PanelRect>()!.Node;
        toast.Node.Say(() => _text.Text = MultiLanguageSystem.Instance.SayAnew(_text.Text));
        first.SetActive(false);
    }

    private IEnumerator<Step?> HideAfter(float seconds)
    {
        yield return Step.Seconds(seconds);
        toast.Entity.SetActive(false);
    }
}
