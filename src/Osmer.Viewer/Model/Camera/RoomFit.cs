using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// Fits what matters into the room that the interface leaves free, for all views: it moves and enlarges the picture.
/// The body's pose, which undo, marks and hosts get, stays.
/// </summary>
public sealed class RoomFit : Component
{
    private const float Seconds = 0.24f;

    /// <summary>What fills so much of the room is left as its pose shows it.</summary>
    private const float Enough = 0.75f;

    /// <summary>What a pose cuts off no farther from the middle than this is shown whole; it runs out of the picture on purpose when it goes farther.</summary>
    private const float MostAcross = 1.1f, MostUp = 0.8f;

    /// <summary>So much around the middle of such a picture is what it is about.</summary>
    private const float Core = 0.35f;

    /// <summary>A column of tools at one side doesn't push the body from the middle.</summary>
    private const float SmallShift = 0.06f;

    private const float MostSize = 8f;

    /// <summary>An open menu takes no more; it was there when somebody saved the view, and is gone when he opens it.</summary>
    private const float Menu = 0.12f;

    /// <summary>Bars hide so much of a body that is meant to be seen whole.</summary>
    private const float LittleCutOff = 0.2f;

    /// <summary>Room around what is shown, as a share of the picture's height.</summary>
    private const float Margin = 0.03f;

    /// <summary>Panels that come so soon after the body belong to its view.</summary>
    private const double SettleSeconds = 0.3;

    private const float Same = 0.002f;

    private readonly List<Subject> subjects = [];
    private Camera camera = null!;
    private Subject? front;
    private Rect room, window;
    private Framing aim = Framing.None;

    /// <summary>What the room shows now. Beside a pose it tells what somebody saw.</summary>
    public SeenRoom Seen => new(camera.Framing.TakeBack(FindRoom()), camera.Framing);

    /// <summary>The one of a world's main camera.</summary>
    public static RoomFit? Of(World world) => Camera.Main(world)?.Entity is { } main ? main.Get<RoomFit>() ?? main.AddComponent<RoomFit>() : null;

    /// <summary>What is seen now, for a snapshot; nothing before any body was shown.</summary>
    public static SeenRoom? SeenIn(World world) => Camera.Main(world)?.Entity.Get<RoomFit>()?.Seen;

    /// <summary>Moves the picture as little as brings a part into the free room, also when panels come and go.</summary>
    public static void KeepInSight(Entity part) => Of(part.World)?.Keep(part);

    /// <summary>Fits a body that has just got its pose. It stays so until hands move it; then the picture only follows the window.</summary>
    /// <param name="body">What hands turn and scale.</param>
    /// <param name="seen">What to show, as <see cref="Seen"/> told it: the parts in it fill as much of this room as they filled of the other. Without it all shown parts.</param>
    public void Show(Transform body, SeenRoom? seen = null) => Put(new Subject(body) { Given = seen, IsOpen = true });

    /// <summary>Shows a body as its pose says, for whoever places it in the room himself.</summary>
    public void ShowPlain(Transform body) => Put(new Subject(body));

    protected override void OnCreated() => camera = Entity.Get<Camera>()!;

    protected override void OnDisabled() => Turn(Framing.None, isAtOnce: true);

    protected override void OnLateUpdate()
    {
        subjects.RemoveAll(subject => subject.Body.Entity.IsGone());
        var (before, roomBefore, windowBefore) = (front, room, window);
        front = subjects.FindLast(subject => subject.Body.Entity.ActiveInHierarchy);
        (room, window) = (FindRoom(), camera.PixelRect);
        if (front is null)
        {
            Turn(Framing.None, isAtOnce: true);
            return;
        }

        var isCovered = front != before || ProductLoadingManager.Instance.IsShown;
        if (front.IsOpen) Fit(front);
        else if (front.Seen is { } seen && window != windowBefore && front.Body.LocalToWorld == front.Pose) (front.Fit, front.IsAsked) = (FramingFor(front.Given, seen), true);
        if (front.IsAsked || room != roomBefore || isCovered)
        {
            front.IsAsked = false;
            Turn(Clear(front), isCovered);
        }
    }

    private void Put(Subject subject)
    {
        subjects.RemoveAll(known => known.Body == subject.Body);
        subjects.Add(subject);
        subject.Pose = subject.Body.LocalToWorld;
        subject.ChangedAt = World.Clock.RealTime;
        subject.IsAsked = true;
    }

    private void Keep(Entity part)
    {
        if (subjects.FindLast(subject => IsBelow(part, subject.Body.Entity)) is not { } subject)
        {
            var top = part;
            while (top.Parent is { } parent) top = parent;
            Put(subject = new Subject(top.Transform));
        }

        (subject.Kept, subject.IsAsked) = (part, true);
    }

    private static bool IsBelow(Entity part, Entity other)
    {
        for (var at = part; at is not null; at = at.Parent)
            if (at == other) return true;
        return false;
    }

    /// <summary>The free room in the picture, in shares of its height from its middle.</summary>
    private Rect FindRoom()
    {
        var picture = camera.PixelRect;
        var free = picture;
        // A frame on a page has no panels in it.
        if (camera.ViewRect == Rect.Unit)
        {
            var ui = UiSystem.Of(World);
            free = ui.ToScreen(ui.Room.AroundMiddle());
        }

        var height = picture.Height;
        return new Rect(
            (free.X - picture.X - picture.Width / 2) / height + Margin, (free.Y - picture.Y) / height - 0.5f + Margin,
            free.Width / height - 2 * Margin, free.Height / height - 2 * Margin);
    }

    private void Fit(Subject subject)
    {
        var now = World.Clock.RealTime;
        if (subject.Body.LocalToWorld != subject.Pose)
        {
            subject.IsOpen = false;
            return;
        }

        var all = SeenParts.Find(camera, subject.Body.Entity);
        subject.Seen = subject.Given is { Plain: var given } ? Within(given, all ?? given) : all is { } parts ? Matter(parts) : null;
        var fit = subject.Seen is { } seen ? FramingFor(subject.Given, seen) : Framing.None;
        if (!IsLike(fit, subject.Fit)) (subject.Fit, subject.ChangedAt, subject.IsAsked) = (fit, now, true);
        if (World.IsLoading) subject.ChangedAt = now;
        subject.IsOpen = now - subject.ChangedAt < SettleSeconds;
    }

    private Framing FramingFor(SeenRoom? before, Rect seen) => before is { } other ? FramingAsIn(other, seen, room) : FramingFor(seen, room);

    /// <summary>Shows something in the middle of a room, as large as it was in another, measured by the room; in nearly the same room nothing changes.</summary>
    private static Framing FramingAsIn(SeenRoom before, Rect seen, Rect room)
    {
        var (other, there) = (before.Plain, before.OnScreen);
        if (IsNear(there.X, room.X) && IsNear(there.Y, room.Y) && IsNear(there.Right, room.Right) && IsNear(there.Top, room.Top)) return before.Framing;
        var filled = MathF.Min(1, MathF.Max(seen.Width / other.Width, seen.Height / other.Height));
        var size = Math.Clamp(filled * MathF.Min(room.Width / seen.Width, room.Height / seen.Height), 1 / MostSize, MostSize);
        return new Framing(size, Middle(room) - Middle(seen) * size);

        static bool IsNear(float one, float other) => MathF.Abs(one - other) < Menu;
    }

    private static bool IsInside(Rect seen, Rect room) =>
        seen.X >= room.X - Margin && seen.Right <= room.Right + Margin && seen.Y >= room.Y - Margin && seen.Top <= room.Top + Margin;

    private static Framing FramingFor(Rect seen, Rect room)
    {
        var size = Math.Clamp(MathF.Min(room.Width / seen.Width, room.Height / seen.Height), 1 / MostSize, MostSize);
        if (IsInside(seen, room) && size * Enough <= 1) return Framing.None;
        var middle = Middle(room);
        if (MathF.Abs(middle.X) < SmallShift) middle.X = 0;
        return new Framing(size, middle - Middle(seen) * size);
    }

    /// <summary>What matters of all that a pose shows.</summary>
    private static Rect Matter(Rect seen)
    {
        var (left, right) = (Side(-seen.X, MostAcross), Side(seen.Right, MostAcross));
        var (low, high) = (Side(-seen.Y, MostUp), Side(seen.Top, MostUp));
        return new Rect(-left, -low, left + right, low + high);

        static float Side(float distance, float most) => distance <= most ? distance : Core;
    }

    /// <summary>The parts that somebody saw: what his room cut off just by a little belongs to them.</summary>
    private static Rect Within(Rect room, Rect parts)
    {
        var (left, right) = (Side(room.X - parts.X, room.X, parts.X), Side(parts.Right - room.Right, room.Right, parts.Right));
        var (low, high) = (Side(room.Y - parts.Y, room.Y, parts.Y), Side(parts.Top - room.Top, room.Top, parts.Top));
        return right > left && high > low ? new Rect(left, low, right - left, high - low) : room;

        static float Side(float beyond, float ofRoom, float ofParts) => beyond <= LittleCutOff ? ofParts : ofRoom;
    }

    private static Vector2 Middle(Rect rect) => new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2);

    /// <summary>The subject's framing, moved as little as shows the part that is kept in sight.</summary>
    private Framing Clear(Subject subject)
    {
        if (subject.Kept.IsGone() || SeenParts.Find(camera, subject.Kept!) is not { } plain) return subject.Fit;
        var (seen, half) = (subject.Fit.Apply(plain), camera.PixelRect.Width / camera.PixelRect.Height / 2);
        var way = new Vector2(WayInto(seen.X, seen.Right, room.X, room.Right, half), WayInto(seen.Y, seen.Top, room.Y, room.Top, 0.5f));
        return subject.Fit with { Way = subject.Fit.Way + way };
    }

    /// <summary>Only what is in the window counts. What is larger than the room gets its middle there.</summary>
    private static float WayInto(float low, float high, float from, float to, float half)
    {
        (low, high) = (Math.Clamp(low, -half, half), Math.Clamp(high, -half, half));
        var (least, most) = (from - low, to - high);
        return high <= low ? 0 : least <= most ? Math.Clamp(0, least, most) : (least + most) / 2;
    }

    /// <summary>What is measured in a moving picture is never quite the same.</summary>
    private static bool IsLike(in Framing one, in Framing other) => MathF.Abs(one.Size - other.Size) < Same && Vector2.Distance(one.Way, other.Way) < Same;

    private void Turn(Framing framing, bool isAtOnce)
    {
        if (framing == aim && (!isAtOnce || camera.Framing == framing)) return;
        aim = framing;
        World.Tweens.Stop(this);
        if (isAtOnce)
        {
            camera.Framing = framing;
            return;
        }

        var start = camera.Framing;
        World.Tweens.Value(this, 0f, 1f, Seconds, share => camera.Framing = start.Towards(framing, share)).With(Ease.OutCubic);
    }

    /// <summary>A body as it was last given to be shown.</summary>
    private sealed class Subject(Transform body)
    {
        public Transform Body => body;

        public SeenRoom? Given { get; init; }

        /// <summary>What was fitted, in the plain picture.</summary>
        public Rect? Seen { get; set; }

        /// <summary>The pose for which it is fitted.</summary>
        public Matrix4x4 Pose { get; set; }

        public Framing Fit { get; set; } = Framing.None;

        /// <summary>The part that is kept in sight.</summary>
        public Entity? Kept { get; set; }

        /// <summary>Its parts and panels may still be coming.</summary>
        public bool IsOpen { get; set; }

        public bool IsAsked { get; set; }

        public double ChangedAt { get; set; }
    }
}
