using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>One line in the look and the place of the toast, as large as its text; hidden at first.</summary>
internal sealed class Notice
{
    private readonly PanelText text;

    public Notice(Entity? parent)
    {
        Panel = UIManager.Ui.Panels.Create("Toast", parent);
        Panel.Get<PanelCanvas>()!.SortingOrder = PanelCanvas.ToastOrder;
        Row = Panel.Children[0];
        text = Row.GetInChildren<PanelText>()!;
        Panel.Get<PanelRect>()!.Node.Say(() => Text = MultiLanguageSystem.Instance.SayAnew(Text));
        Row.SetActive(false);
    }

    /// <summary>Covers the screen and holds the row.</summary>
    public Entity Panel { get; }

    public Entity Row { get; }

    public string Text { get => text.Text; set => text.Text = value; }

    public void Show()
    {
        if (Row.ActiveSelf) return;
        Row.SetActive(true);
        UiMotion.Enter(Row.Get<PanelRect>()!.Node, UiMotion.FromBelow);
    }
}
