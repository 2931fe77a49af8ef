using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Moves and fades one of the stacked toasts.</summary>
public sealed class ToastHandler : Component
{
    private const float MoveSeconds = 0.5f;
    private const float Gap = 8;
    private const float SideGap = 50;

    private readonly Notice notice;
    private bool _isHide;

    internal ToastHandler(Notice notice) => this.notice = notice;

    public float fadeTime { get; set; } = 2;

    private UiObject Row => notice.Row.Get<PanelRect>()!.Node;

    /// <summary>The whole panel moves and fades; the row in it has a way of its own when it comes.</summary>
    private UiObject Holder => notice.Panel.Get<PanelRect>()!.Node;

    public void InitToast(string str)
    {
        notice.Text = str;
        notice.Show();
        notice.Row.Get<PanelRect>()!.LayoutNow();
    }

    /// <summary>Slides to a place in the stack, counted upwards from that of the single toast.</summary>
    public void Move(int targetPos, Action? callback) => World.Tweens
        .Value(this, Holder.Shift.Y, -targetPos * (Row.Height + Gap), MoveSeconds, y => Holder.Shift = Holder.Shift with { Y = y })
        .OnCompleted(() => callback?.Invoke());

    public void FadeOut(Action? callback) =>
        World.Tweens.Value(this, Holder.Alpha, 0, fadeTime, alpha => Holder.Alpha = alpha).With(Ease.InCubic).OnCompleted(() => callback?.Invoke());

    /// <summary>Slides aside by its own width; when it is aside, it jumps back.</summary>
    [Offered]
    public void HideOrShowThisByRight(float duration, Action? callback)
    {
        if (_isHide)
        {
            Holder.Shift = Holder.Shift with { X = 0 };
            _isHide = false;
        }
        else
        {
            World.Tweens.Value(this, 0, -Row.Width - SideGap, duration, x => Holder.Shift = new Vector2(x, Holder.Shift.Y)).OnCompleted(() => _isHide = true);
        }
        callback?.Invoke();
    }
}
