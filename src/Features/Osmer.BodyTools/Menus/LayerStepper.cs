using System.Numerics;
using Osmer.Ui;

namespace Osmer.BodyTools;

/// <summary>Minus and plus beside the one item that is open: above it in a row, at its left in a column.</summary>
internal sealed class LayerStepper
{
    private const float Distance = 12;
    private const int UsableColour = 15;
    private const int EndColour = 21;

    private readonly UiComponent popup;
    private readonly bool isHorizontal;
    private readonly UiButton plus;
    private readonly UiButton minus;

    public LayerStepper(UiComponent popup, bool isHorizontal)
    {
        (this.popup, this.isHorizontal) = (popup, isHorizontal);
        (plus, minus) = (popup.Require<UiButton>("n10"), popup.Require<UiButton>("n11"));
        plus.OnClick.Set(() => Step(Item is { CanRaise: true }, 1));
        minus.OnClick.Set(() => Step(Item is { CanLower: true }, -1));
    }

    /// <summary>It has closed because its item is out of sight.</summary>
    public event Action? ScrolledAway;

    public LayerItem? Item { get; private set; }

    public void Open(LayerItem item)
    {
        if (Item == item) return;
        Item = item;
        UiMotion.Enter(popup, isHorizontal ? new Vector2(0, Distance) : new Vector2(Distance, 0));
        Follow();
    }

    public void Close() => (Item, popup.Visible) = (null, false);

    /// <summary>Stays with its item, which may scroll or move, and shows where that can go no further.</summary>
    public void Follow()
    {
        if (Item is not { Button: { Parent: { } list } button } item) return;
        var middle = list.FromRoot(button.ToRoot(button.Size / 2));
        if (middle.X < 0 || middle.Y < 0 || middle.X > list.Width || middle.Y > list.Height)
        {
            Close();
            ScrolledAway?.Invoke();
            return;
        }

        var corner = popup.Parent!.FromRoot(button.ToRoot(Vector2.Zero));
        var centred = corner + (button.Size - popup.Size) / 2;
        var before = corner - popup.Size - new Vector2(Distance);
        popup.Position = Vector2.Round(isHorizontal ? centred with { Y = before.Y } : centred with { X = before.X });
        Colour(plus, item.CanRaise);
        Colour(minus, item.CanLower);
    }

    private static void Colour(UiButton button, bool isUsable) => GComponentUtil.SetChangeColor(button.GetChildAt(0), isUsable ? UsableColour : EndColour);

    private void Step(bool isPossible, int by)
    {
        if (isPossible) Item!.Stepped?.Invoke(by);
    }
}
