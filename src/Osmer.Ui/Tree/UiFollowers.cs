using System.Numerics;
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>Keeps columns, bars and toasts clear of the sheets at the lower edge and the panels at the left one, and small panels clear of everything.</summary>
internal sealed class UiFollowers
{
    private const float Distance = 24f;

    private readonly UiSystem ui;
    private readonly List<Follower> followers = [];
    private readonly List<Floating> floating = [];
    private int seen = -1;

    public UiFollowers(UiSystem ui) => this.ui = ui;

    /// <summary>
    /// An object that stands on the lower edge moves up with the sheets, and from the left corner to beside a side panel;
    /// any other one ends above them, and above a bar that stands on them.
    /// </summary>
    public void KeepClear(UiObject node) => followers.Add(new Follower(node));

    /// <summary>A small panel that opens over the body stands where its file puts it, or as near as other panels and buttons let it.</summary>
    public void KeepFree(UiObject node) => floating.Add(new Floating(node));

    public bool Has(UiObject node)
    {
        foreach (var follower in followers)
            if (follower.Node == node) return true;
        return false;
    }

    public void Follow()
    {
        if (seen == ui.Version) return;
        seen = ui.Version;
        followers.RemoveAll(follower => follower.Node.IsDisposed);
        var room = ui.Room.Docked;
        var shown = followers.FindAll(follower => follower.Node.IsBelow(ui.Root) && follower.Node.IsShown);
        var end = shown.Where(follower => follower.IsBar(ui.Room.Safe)).Select(follower => follower.Start).Append(room.Top).Min();
        foreach (var follower in shown)
        {
            follower.Clear(follower.StandsOnEdge ? room.Top : end, ui.Room.Safe.Top);
            follower.StandBeside(room.X);
        }

        floating.RemoveAll(panel => panel.Node.IsDisposed);
        foreach (var panel in floating.Where(panel => panel.Node.IsBelow(ui.Root) && panel.Node.IsShown)) panel.Stand(ui.Room);
    }

    private sealed class Floating(UiObject node)
    {
        private const float Gap = 16f;

        /// <summary>How far it stands from where its file puts it.</summary>
        private Vector2 way;

        public UiObject Node => node;

        public void Stand(FreeRoom room)
        {
            var shift = Vector2.Zero;
            for (var at = node; at is not null; at = at.Parent) shift += at.Shift;
            var (start, end) = (node.ToRoot(Vector2.Zero) - shift, node.ToRoot(node.Size) - shift);
            var own = start - way;
            var step = room.FindNear(new Rect(own.X, own.Y, end.X - start.X, end.Y - start.Y), Gap, node) - start;
            if (step.Length() < 1f) return;
            way += step;
            node.Across = node.Across with { Offset = node.Across.Offset + step.X };
            node.Down = node.Down with { Offset = node.Down.Offset + step.Y };
        }
    }

    private sealed class Follower(UiObject node)
    {
        /// <summary>The distance from the lower edge, or the greatest height, that its file gives it.</summary>
        private float? own;

        private float? ownLeft;

        public UiObject Node => node;

        public bool StandsOnEdge => node.Down.From == 1f;

        /// <summary>Its upper edge, where it comes to rest.</summary>
        public float Start => node.ToRoot(-node.Shift).Y;

        /// <summary>It takes the whole width.</summary>
        public bool IsBar(in Rect room) => StandsOnEdge && node.ToRoot(node.Size).X - node.ToRoot(Vector2.Zero).X > room.Width - 1f;

        public void StandBeside(float side)
        {
            if (!StandsOnEdge || node.Across is not { From: 0f, To: 0f }) return;
            ownLeft ??= node.Across.Offset;
            node.Across = node.Across with { Offset = ownLeft.Value + side };
        }

        /// <summary>What touches the lower edge touches a sheet too; all else keeps its distance.</summary>
        /// <param name="end">Where the sheets begin, and where the page ends; both from the window's upper edge.</param>
        public void Clear(float end, float pageEnd)
        {
            if (StandsOnEdge)
            {
                own ??= -node.Down.Offset;
                node.Down = node.Down.WithEnd(Math.Max(own.Value, pageEnd - end + MathF.Min(own.Value, Distance)));
                return;
            }

            own ??= node.MostSize.Y;
            var scale = Vector2.Distance(node.ToRoot(Vector2.UnitY * 100f), node.ToRoot(Vector2.Zero)) / 100f;
            var room = MathF.Round((end - Distance - Start) / scale);
            node.MostSize = node.MostSize with { Y = Math.Clamp(room, node.LeastSize.Y, own.Value) };
        }
    }
}
