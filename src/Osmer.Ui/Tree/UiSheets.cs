using System.Numerics;

namespace Osmer.Ui;

/// <summary>Knows the sheets at the lower edge and the panels at the left one, and keeps columns, bars and toasts clear of them.</summary>
public sealed class UiSheets
{
    private const float Distance = 24f;

    private readonly UiSystem ui;
    private readonly List<UiObject> sheets = [];
    private readonly List<UiObject> sides = [];
    private readonly List<Follower> followers = [];
    private int seen = -1;

    internal UiSheets(UiSystem ui) => this.ui = ui;

    /// <summary>The sheet that reaches highest, or none.</summary>
    public UiObject? Highest => sheets.Where(IsOnScreen).MinBy(TopOf);

    /// <summary>How much of the window the sheets cover from below, in design units.</summary>
    public float Covered => Highest is { } sheet ? ui.Size.Y - TopOf(sheet) : 0f;

    public void Add(UiObject sheet) => sheets.Add(sheet);

    public void AddSide(UiObject panel) => sides.Add(panel);

    /// <summary>An object that stands on the lower edge moves up with the sheets, and from the left corner to beside a side panel; any other one ends above them.</summary>
    public void KeepClear(UiObject node) => followers.Add(new Follower(node));

    internal void Follow()
    {
        if (seen == ui.Version) return;
        seen = ui.Version;
        sheets.RemoveAll(sheet => sheet.IsDisposed);
        sides.RemoveAll(panel => panel.IsDisposed);
        followers.RemoveAll(follower => follower.Node.IsDisposed);
        var covered = Covered;
        var side = sides.Where(IsOnScreen).Select(RightOf).DefaultIfEmpty().Max();
        foreach (var follower in followers.Where(follower => IsOnScreen(follower.Node)))
        {
            follower.Clear(covered + Distance, ui.Size.Y);
            follower.StandBeside(side);
        }
    }

    private bool IsOnScreen(UiObject node) => node.IsBelow(ui.Root) && node.IsShown;

    private static float RightOf(UiObject node) => node.ToRoot(node.Size - node.Shift).X;

    /// <summary>Where it comes to rest, also while it slides in.</summary>
    private static float TopOf(UiObject node) => node.ToRoot(-node.Shift).Y;

    private sealed class Follower(UiObject node)
    {
        /// <summary>The distance from the lower edge, or the greatest height, that its file gives it.</summary>
        private float? own;

        private float? ownLeft;

        public UiObject Node => node;

        public void StandBeside(float side)
        {
            if (node.Down.From != 1f || node.Across is not { From: 0f, To: 0f }) return;
            ownLeft ??= node.Across.Offset;
            node.Across = node.Across with { Offset = ownLeft.Value + side };
        }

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
