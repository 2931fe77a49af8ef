using System.Numerics;

namespace Osmer.Ui;

/// <summary>Knows the sheets at the lower edge, and keeps columns and toasts clear of them.</summary>
public sealed class UiSheets
{
    private const float Distance = 24f;

    private readonly UiSystem ui;
    private readonly List<UiObject> sheets = [];
    private readonly List<Follower> followers = [];
    private int seen = -1;

    internal UiSheets(UiSystem ui) => this.ui = ui;

    /// <summary>The sheet that reaches highest, or none.</summary>
    public UiObject? Highest => sheets.Where(sheet => sheet.IsBelow(ui.Root) && sheet.IsShown).MinBy(TopOf);

    /// <summary>How much of the window the sheets cover from below, in design units.</summary>
    public float Covered => Highest is { } sheet ? ui.Size.Y - TopOf(sheet) : 0f;

    public void Add(UiObject sheet) => sheets.Add(sheet);

    /// <summary>An object that stands on the lower edge moves up with the sheets; any other one ends above them.</summary>
    public void KeepClear(UiObject node) => followers.Add(new Follower(node));

    internal void Follow()
    {
        if (seen == ui.Version) return;
        seen = ui.Version;
        sheets.RemoveAll(sheet => sheet.IsDisposed);
        followers.RemoveAll(follower => follower.Node.IsDisposed);
        var covered = Covered;
        foreach (var follower in followers)
            if (follower.Node.IsBelow(ui.Root) && follower.Node.IsShown) follower.Clear(covered + Distance, ui.Size.Y);
    }

    /// <summary>Where it comes to rest, also while it slides in.</summary>
    private static float TopOf(UiObject node) => node.ToRoot(-node.Shift).Y;

    private sealed class Follower(UiObject node)
    {
        /// <summary>The distance from the lower edge, or the greatest height, that its file gives it.</summary>
        private float? own;

        public UiObject Node => node;

        public void Clear(float covered, float windowHeight)
        {
            if (node.Down.From == 1f)
            {
                own ??= -node.Down.Offset;
                node.Down = node.Down.WithEnd(Math.Max(own.Value, covered));
                return;
            }

            own ??= node.MostSize.Y;
            var scale = Vector2.Distance(node.ToRoot(Vector2.UnitY * 100f), node.ToRoot(Vector2.Zero)) / 100f;
            var room = MathF.Round((windowHeight - covered - TopOf(node)) / scale);
            node.MostSize = node.MostSize with { Y = Math.Clamp(room, node.LeastSize.Y, own.Value) };
        }
    }
}
