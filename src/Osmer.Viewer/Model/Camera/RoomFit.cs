using System.Numerics;
using Osmer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// Fits what matters into the room that the interface leaves free, for all views: it moves and enlarges the picture.
/// The body's pose, which undo, marks and hosts get, stays.
/// </summary>
public sealed class RoomFit : Component
{
    private static readonly float Seconds = Design.Seconds("move");

    /// <summary>What fills so much of the room is left as its pose shows it.</summary>
    private const float Enough = 0.75f;

    /// <summary>What a pose cuts off no farther from the middle than this is shown whole; it runs out of the picture on purpose when it goes farther.</summary>
    private const float MostAcross = 1.1f, MostUp = 0.8f;

    /// <summary>So much around the middle of such a picture is what it is about.</summary>
    private const float Core = 0.35f;

    /// <summary>Panels at one side that move the middle of the room less are a column of tools.</summary>
    private const float SmallShift = 0.15f;

    private const float MostSize = 8f;

    /// <summary>So small a picture may become to hold what stands faded around.</summary>
    private const float LeastForAround = 0.6f;

    /// <summary>A movement may be shown so much smaller to have the head in the picture.</summary>
    private const float MostGivenForHead = 0.6f;

    /// <summary>Bars hide so much of a body that is meant to be seen whole.</summary>
    private const float LittleCutOff = 0.2f;

    /// <summary>Room around what is shown, as a share of the picture's height.</summary>
    private const float Margin = 0.03f;

    /// <summary>Panels that come so soon after the body belong to its view.</summary>
    private const double SettleSeconds = 0.3;

    /// <summary>So long it takes until the panels of a page that has come back stand there again.</summary>
    private const double ComingSeconds = 1;

    private const float Same = 0.002f;

    /// <summary>Metres; nothing is so small that it would have to be enlarged more.</summary>
    private const float Smallest = 0.01f;

    private readonly List<Subject> subjects = [];
    private Camera camera = null!;
    private PicturePassage passage = null!;
    private Subject? front;
    private Room room;
    private Rect window;
    private Framing aim = Framing.None;

    /// <summary>What the room shows now. Beside a pose it tells what somebody saw.</summary>
    public SeenRoom Seen => new(camera.Framing.TakeBack(FindRoom().Wide), camera.Framing);

    /// <summary>The same in the last frame: in a window that has just changed, what was seen before.</summary>
    public SeenRoom SeenBefore => new(camera.Framing.TakeBack(room.Wide), camera.Framing);

    /// <summary>The one of a world's main camera.</summary>
    public static RoomFit? Of(World world) => Camera.Main(world)?.Entity is { } main ? main.Get<RoomFit>() ?? main.AddComponent<RoomFit>() : null;

    /// <summary>What is seen now, for a snapshot; nothing before any body was shown.</summary>
    public static SeenRoom? SeenIn(World world) => Camera.Main(world)?.Entity.Get<RoomFit>()?.Seen;

    /// <summary>Moves the picture as little as brings a part into the free room, also when panels come and go.</summary>
    public static void KeepInSight(Entity part) => Of(part.World)?.Keep(part);

    /// <summary>Fits a body that has just got its pose. It stays so until hands move it; then the picture only follows the window.</summary>
    /// <param name="body">What hands turn and scale.</param>
    /// <param name="seen">What to show, as <see cref="Seen"/> told it: the parts in it fill as much of this room as they filled of the other. Without it all shown parts.</param>
    public void Show(Transform body, SeenRoom? seen = null)
    {
        if (seen is { } before && IsShownBy(before.Framing, before.Plain)) Show(body, before.Framing);
        else Put(new Subject(body) { Given = seen, IsOpen = true });
    }

    /// <summary>Shows a body with a framing that it had before, or with none, for whoever places it in the room himself.</summary>
    public void Show(Transform body, Framing framing) => Put(new Subject(body) { Fit = framing });

    /// <summary>Fits only what matters of a body that moves by itself. It fills the room also when a hand has turned it, and after <see cref="FitAnew"/>.</summary>
    /// <param name="matter">Where that lies in the plain picture, as <see cref="SeenParts"/> tells it.</param>
    /// <param name="head">What is shown whole or not at all.</param>
    public void Show(Transform body, Rect matter, Rect? head) =>
        Put(new Subject(body) { Seen = matter, Around = matter, Head = head, IsMoving = true, IsOpen = true, Fit = FittingOf(body) });

    /// <summary>Panels have come or gone for good: a body that moves by itself fills what they leave.</summary>
    public void FitAnew(Transform body)
    {
        if (subjects.Find(subject => subject.Body == body) is { IsMoving: true } known) (known.IsOpen, known.ChangedAt) = (true, World.Clock.RealTime);
    }

    /// <summary>No hand has moved a body since it was fitted, so another layout may fit it in its own way.</summary>
    public bool IsUntouched(Transform body) => subjects.Find(subject => subject.Body == body) is { IsMoving: false, Given: null } known && body.LocalToWorld == known.Pose;

    /// <summary>Changes the parts of a body, for which the picture goes on showing what it did before.</summary>
    public void Hold(Transform body, Action change)
    {
        var known = subjects.Find(subject => subject.Body == body);
        if (known is not null)
        {
            Measure(known);
            known.IsMeasured = true;
        }

        change();
        known?.Pose = body.LocalToWorld;
    }

    /// <summary>While a large panel belongs to looking at the body, as the layer tree does, a body that no hand has moved is seen whole beside it. Afterwards it stands as before.</summary>
    public bool IsBesidePanel
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (front is null) return;
            front.IsAsked = true;
            if (!value && front.IsFittedBeside && IsAsPlaced(front)) OpenAgain(front);
        }
    }

    /// <summary>How the picture of a body is fitted now, whatever is kept in sight besides.</summary>
    public Framing FittingOf(Transform body) => subjects.Find(subject => subject.Body == body)?.Fit ?? Framing.None;

    /// <summary>Keeps no part of a body in sight any more.</summary>
    public void LetGo(Transform body)
    {
        if (subjects.Find(subject => subject.Body == body) is { } known) (known.Kept, known.IsAsked) = (null, true);
    }

    /// <summary>The body goes on a way of its own now. Panels that open for what it shows are no part of its view: it would stay small when they go.</summary>
    public void Settle(Transform body)
    {
        var known = subjects.Find(subject => subject.Body == body);
        known?.GoesItsWay = true;
        if (known is not { IsOpen: true, IsMoving: false, Given: null }) return;
        (known.Fit, known.IsOpen, known.IsAsked) = (known.AtRest?.Fit ?? known.Fit, false, true);
    }

    /// <summary>How a body has to stand so that some of its parts fill a share of the free room; for whoever moves the body itself. None when nothing of them is drawn.</summary>
    /// <returns>The stance, and the middle of the parts in the body's own space.</returns>
    public (BodyStance Stance, Vector3 Middle)? StanceFor(Transform body, IEnumerable<Entity> parts, Quaternion rotation, float share = 1f)
    {
        var drawings = parts.SelectMany(part => part.GetAllInChildren<MeshDrawing>()).Where(drawing => drawing.IsActiveAndEnabled);
        Vector3[] points = [.. drawings.SelectMany(drawing => SeenParts.Outline(drawing)).Select(point => Vector3.Transform(body.ToLocal(point), rotation))];
        if (points.Length == 0) return null;

        var free = FittingOf(body).TakeBack(FindRoom().Wide);
        var (middle, height) = (Bounds.Of(points).Centre, ViewHeight(-BodyMotion.StandardDepth));
        var (across, up) = (free.Width * share / 2, free.Height * share / 2);
        var scale = points.Min(point => MathF.Min(Largest(MathF.Abs(point.X - middle.X), across, point.Z), Largest(MathF.Abs(point.Y - middle.Y), up, point.Z)));
        // The screen's right is −x.
        var place = new Vector3(-Middle(free).X * height, Middle(free).Y * height, BodyMotion.StandardDepth);
        return (new BodyStance(place - middle * scale, rotation, scale), Vector3.Transform(middle, Quaternion.Inverse(rotation)));

        // What is nearer than the middle looks larger.
        float Largest(float distance, float wanted, float depth) => wanted * height / MathF.Max(distance + wanted * ViewHeight(depth - middle.Z), Smallest);
    }

    protected override void OnCreated()
    {
        camera = Entity.Get<Camera>()!;
        passage = new PicturePassage(camera);
    }

    protected override void OnDisabled()
    {
        // Whoever has the picture meanwhile gives the body back, which then has to be fitted as it was.
        front = null;
        Turn(Framing.None, 0);
    }

    protected override void OnLateUpdate()
    {
        subjects.RemoveAll(subject => subject.Body.Entity.IsGone());
        var (before, roomBefore, windowBefore) = (front, room, window);
        // While scenes change, the bodies of both may stand there for a frame.
        front = subjects.FindLast(subject => subject.Body.Entity.ActiveInHierarchy && IsInFront(subject)) ?? subjects.FindLast(subject => subject.Body.Entity.ActiveInHierarchy);
        (room, window) = (FindRoom(), camera.PixelRect);
        var isNew = front != before;
        if (isNew && front is { GoesItsWay: true } && front.Body == before?.Body) passage.GoOn(front.Models);
        else if (isNew) passage.Begin();
        if (isNew) before?.GoesItsWay = false;
        var wasBusy = passage.IsBusy;
        passage.Follow(front?.Models, front is { GoesItsWay: true });
        if (front is null)
        {
            // Where nothing is in front, nothing is to be fitted; a page lies there, or a picture that nobody has fitted.
            if (!World.Kept.IsSceneEmpty && !passage.IsBusy) Turn(Framing.None, 0);
            return;
        }

        if (subjects.FindLast(subject => subject != front) is { } below && passage.Leave(front.Models, below.Models)) Turn(below.Shown ?? below.Fit, PicturePassage.Seconds);
        // The panels take their new places only after the window has.
        var hasOtherBars = window == windowBefore && room.Bars != roomBefore.Bars;
        if ((window != windowBefore || hasOtherBars) && (front.IsMoving || IsAsPlaced(front)))
        {
            if (!front.IsOpen) front.LacksItsRoom = hasOtherBars || (front.AtRest is { } rest && !IsLike(rest.Room, roomBefore));
            OpenAgain(front);
        }

        if (front.IsOpen) Fit(front);
        front.IsAsked |= room != roomBefore || isNew;
        var now = World.Clock.RealTime;
        if (window != windowBefore) front.Shown = null;
        if (isNew && front.Shown is not null) front.CameBackAt = now;
        if (!front.IsAsked || passage.IsBusy || !IsInFront(front)) return;
        Turn(FindAim(front, now), PicturePassage.IsCovered || isNew ? 0 : wasBusy ? PicturePassage.Seconds : Seconds);
    }

    /// <summary>Until the panels of a page that has come back stand there again, its body is seen as it was beside them.</summary>
    private Framing FindAim(Subject subject, double now)
    {
        if (now - subject.CameBackAt < ComingSeconds && room != subject.ShownRoom && subject.Shown is { } before) return before;
        (subject.IsAsked, subject.ShownRoom) = (false, room);
        var isWhole = IsBesidePanel && subject.Seen is not null && subject.Kept.IsGone() && IsAsPlaced(subject);
        var fit = isWhole ? FramingFor(subject, room) : Clear(subject);
        if (room.Gap is { } gap) return MovedInto(gap, fit, subject);
        // What opens for a while changes nothing for later.
        if (!isWhole) subject.Shown = fit;
        return fit;
    }

    /// <summary>The window shows it as it is, though other panels may be open by now: so an undone step doesn't move the picture.</summary>
    private bool IsShownBy(Framing fit, Rect seen)
    {
        var (place, half) = (fit.Apply(seen), camera.PixelRect.Width / camera.PixelRect.Height / 2);
        return place.X >= -half && place.Right <= half && place.Y >= -0.5f && place.Top <= 0.5f && place.Width > half && place.Height > 0.5f;
    }

    private static bool IsAsPlaced(Subject subject) => !subject.IsMoving && subject.Body.LocalToWorld == subject.Pose;

    /// <summary>Fits a body anew, to show the same of it.</summary>
    private void OpenAgain(Subject subject) =>
        (subject.IsMeasured, subject.IsOpen, subject.ChangedAt) = (subject.Seen is not null && (subject.IsMeasured || !subject.IsOpen), true, World.Clock.RealTime);

    private static bool IsInFront(Subject subject) => Scene.FrontView.OwnScene is not { } scene || subject.Body.Entity.IsBelow(scene.SceneRoot);

    private void Put(Subject subject)
    {
        subject.Pose = subject.Body.LocalToWorld;
        if (subjects.Find(known => known.Body == subject.Body)?.AtRest is { } rest && rest.Pose == subject.Pose && rest.Window == camera.PixelRect) subject.AtRest = rest;
        subjects.RemoveAll(known => known.Body == subject.Body);
        subjects.Add(subject);
        subject.ChangedAt = World.Clock.RealTime;
        subject.IsAsked = true;
    }

    private void Keep(Entity part)
    {
        if (subjects.FindLast(subject => part.IsBelow(subject.Body.Entity)) is not { } subject)
        {
            var top = part;
            while (top.Parent is { } parent) top = parent;
            Put(subject = new Subject(top.Transform));
        }

        (subject.Kept, subject.IsAsked, subject.CameBackAt) = (part, true, double.MinValue);
    }

    private float ViewHeight(float depth) => 2 * depth * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);

    /// <summary>The free room in the picture, in shares of its height from its middle.</summary>
    private Room FindRoom()
    {
        // A frame on a page has no panels in it.
        if (camera.ViewRect != Rect.Unit) return new(InShares(camera.PixelRect), InShares(camera.PixelRect), 0, null);
        var ui = UiSystem.Of(World);
        var (docked, wide) = (InShares(ui.ToScreen(ui.Room.Docked)), ui.Room.AroundMiddle());
        return new(InShares(ui.ToScreen(ui.Room.AroundMiddle(keepsHeight: true))), InShares(ui.ToScreen(wide)), Middle(docked).X, ui.Room.InGap(wide) is { } gap ? InShares(ui.ToScreen(gap)) : null)
        {
            Window = ui.Size,
            Bars = ui.Room.Bars,
        };
    }

    /// <summary>The room that the same panels leave in the window as it is now.</summary>
    private Room InThisWindow(in Room other)
    {
        var (before, now, bars) = (other.Window, room.Window, other.Bars);
        return new Room(Moved(other.Tall), Moved(other.Wide), other.Centre * before.Y / now.Y, null) { Window = now, Bars = room.Bars };

        // Panels keep their sizes in design units, and so their distances from the edges and from the bars of the device.
        Rect Moved(Rect free)
        {
            var (low, high) = (Edges(before), Edges(now));
            var (left, right) = (-high.X + (free.X + low.X) * before.Y / now.Y, high.X - (low.X - free.Right) * before.Y / now.Y);
            var (bottom, top) = (-high.Y + (free.Y + low.Y) * before.Y / now.Y, high.Y - (low.Y - free.Top) * before.Y / now.Y);
            (bottom, top) = (bottom + (room.Bars.Bottom - bars.Bottom) / now.Y, top - (room.Bars.Top - bars.Top) / now.Y);
            return new Rect(left, bottom, right - left, top - bottom);
        }

        static Vector2 Edges(Vector2 window) => window / window.Y / 2;
    }

    private Rect BesideNames(Rect free, Entity body)
    {
        if (free.Width > free.Height || body.GetInChildren<INamesBeside>() is not { } names) return free;
        var (middle, picture) = (UiSystem.Of(World).Size.X / 2, InShares(camera.PixelRect));
        var half = picture.Right * (1 - names.SideWidth / middle);
        var (left, right) = (MathF.Max(free.X, -half), MathF.Min(free.Right, half));
        return free with { X = left, Width = right - left };
    }

    private Rect InShares(Rect free)
    {
        var (picture, height) = (camera.PixelRect, camera.PixelRect.Height);
        return new Rect(
            (free.X - picture.X - picture.Width / 2) / height + Margin, (free.Y - picture.Y) / height - 0.5f + Margin,
            free.Width / height - 2 * Margin, free.Height / height - 2 * Margin);
    }

    private void Fit(Subject subject)
    {
        var now = World.Clock.RealTime;
        if (!subject.IsMoving)
        {
            if (subject.Body.LocalToWorld != subject.Pose)
            {
                subject.IsOpen = false;
                return;
            }

            // Sets come one after another, and few of them with a picture.
            if (World.IsLoading && !World.MayDraw)
            {
                subject.ChangedAt = now;
                return;
            }

            if (!subject.IsMeasured) Measure(subject);
        }

        // What opened or closed for a while, such as a card or all tools, doesn't count.
        var free = subject is { IsMoving: false, LacksItsRoom: true, AtRest: { Room.IsWindow: true } rest } && room.IsWindow ? InThisWindow(rest.Room) : room;
        var fit = FramingFor(subject, free);
        if (!IsLike(fit, subject.Fit)) (subject.Fit, subject.ChangedAt, subject.IsAsked) = (fit, now, true);
        if (World.IsLoading) subject.ChangedAt = now;
        subject.IsOpen = now - subject.ChangedAt < SettleSeconds;
        subject.IsFittedBeside = IsBesidePanel && !subject.LacksItsRoom;
        if (!subject.IsOpen) subject.AtRest = (subject.Pose, window, subject.Fit, free);
    }

    private void Measure(Subject subject)
    {
        var (solid, all) = SeenParts.Find(camera, subject.Body.Entity);
        subject.Seen = subject.Given is { } given ? Within(given, all ?? given.Plain) : solid is { } parts ? Matter(parts) : null;
        if (all is { } around) subject.Around = Matter(around);
    }

    private Framing FramingFor(Subject subject, Room within)
    {
        if (subject.Seen is not { } seen) return Framing.None;
        if (subject.Given is { Plain: var other }) return FramingAsIn(other, seen, within.Wide);
        if (subject.IsMoving) return FramingOfWay(seen, subject.Head, within);
        var free = BesideNames(within.For(seen), subject.Body.Entity);
        var size = Math.Clamp(SizeIn(free, seen), 1 / MostSize, MostSize);
        // What stands faded around is not cut off to show the rest larger.
        if (size > 1) size = MathF.Max(1, MathF.Min(size, SizeIn(free, subject.Around)));
        var isInside = seen.X >= free.X - Margin && seen.Right <= free.Right + Margin && seen.Y >= free.Y - Margin && seen.Top <= free.Top + Margin;
        // On a narrow screen it isn't cut off either, as long as the rest stays large enough to see. A frame on a page is small enough.
        if (within.IsWindow && within.Wide.Width < within.Wide.Height && SizeIn(free, subject.Around) is var whole && whole < size) (seen, size) = (subject.Around, MathF.Max(whole, MathF.Min(size, LeastForAround)));
        if (isInside && size * Enough <= 1 && size >= 1)
        {
            if (MathF.Abs(within.Centre) < SmallShift) return Framing.None;
            size = 1;
        }

        // A column of tools at one side doesn't push the body from the middle, a panel does.
        var centre = MathF.Abs(within.Centre) < SmallShift ? 0 : within.Centre;
        var half = seen.Width * size / 2;
        var across = half * 2 < free.Width ? Math.Clamp(centre, free.X + half, free.Right - half) : Middle(free).X;
        var up = size == 1 ? Math.Clamp(Middle(seen).Y, free.Y + seen.Height / 2, MathF.Max(free.Top - seen.Height / 2, free.Y + seen.Height / 2)) : Middle(free).Y;
        return new Framing(size, new Vector2(across, up) - Middle(seen) * size);
    }

    /// <summary>Fills the room with the way of a movement. An edge of the window that would cut the head off at the jaw goes above it.</summary>
    private Framing FramingOfWay(Rect way, Rect? head, Room within)
    {
        var fit = Fill(way);
        if (head is not { } face) return fit;
        var (seen, half) = (fit.Apply(face), camera.PixelRect.Width / camera.PixelRect.Height / 2);
        var isOutside = seen.Y >= 0.5f || seen.Top <= -0.5f || seen.X >= half || seen.Right <= -half;
        return !isOutside && Fill(Around(way, face)) is { } whole && whole.Size > fit.Size * MostGivenForHead ? whole : fit;

        Framing Fill(Rect all)
        {
            var free = within.For(all);
            var size = Math.Clamp(SizeIn(free, all), 1 / MostSize, MostSize);
            return new Framing(size, Middle(free) - Middle(all) * size);
        }
    }

    private static Rect Around(Rect one, Rect other)
    {
        var (x, y) = (MathF.Min(one.X, other.X), MathF.Min(one.Y, other.Y));
        return new Rect(x, y, MathF.Max(one.Right, other.Right) - x, MathF.Max(one.Top, other.Top) - y);
    }

    private static float SizeIn(Rect free, Rect seen) => MathF.Min(free.Width / seen.Width, free.Height / seen.Height);

    /// <summary>Shows something in the middle of the room, as large as it was in another, measured by the room.</summary>
    private static Framing FramingAsIn(Rect other, Rect seen, Rect free)
    {
        var filled = MathF.Min(1, MathF.Max(seen.Width / other.Width, seen.Height / other.Height));
        var size = Math.Clamp(filled * SizeIn(free, seen), 1 / MostSize, MostSize);
        return new Framing(size, Middle(free) - Middle(seen) * size);
    }

    /// <summary>What matters of all that a pose shows.</summary>
    private static Rect Matter(Rect seen)
    {
        var (left, right) = (Side(-seen.X, MostAcross), Side(seen.Right, MostAcross));
        var (low, high) = (Side(-seen.Y, MostUp), Side(seen.Top, MostUp));
        // A close look at one place, past which the body runs out of the picture, keeps that in the middle.
        if (-seen.Y > MostUp && seen.Top > MostUp) left = right = Core;
        return new Rect(-left, -low, left + right, low + high);

        static float Side(float distance, float most) => distance <= most ? distance : Core;
    }

    /// <summary>The parts that somebody saw. What his room cut off just by a little belongs to them, and so does what a sheet covered.</summary>
    private static Rect Within(SeenRoom before, Rect parts)
    {
        var room = before.Plain;
        var (lowest, highest) = (before.Framing.TakeBack(new Vector2(0, -0.5f)).Y, before.Framing.TakeBack(new Vector2(0, 0.5f)).Y);
        var (left, right) = (Side(room.X - parts.X, room.X, parts.X), Side(parts.Right - room.Right, room.Right, parts.Right));
        var (low, high) = (Side(lowest - parts.Y, room.Y, parts.Y), Side(parts.Top - highest, room.Top, parts.Top));
        return right > left && high > low ? new Rect(left, low, right - left, high - low) : room;

        static float Side(float beyond, float ofRoom, float ofParts) => beyond <= LittleCutOff ? ofParts : ofRoom;
    }

    private static Vector2 Middle(Rect rect) => new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2);

    /// <summary>The subject's framing, moved as little as shows the part that is kept in sight.</summary>
    private Framing Clear(Subject subject)
    {
        if (subject.Kept.IsGone() || SeenParts.Find(camera, subject.Kept!).All is not { } plain) return subject.Fit;
        var (seen, half) = (subject.Fit.Apply(plain), camera.PixelRect.Width / camera.PixelRect.Height / 2);
        var free = room.For(seen);
        var way = new Vector2(WayInto(seen.X, seen.Right, free.X, free.Right, half), WayInto(seen.Y, seen.Top, free.Y, free.Top, 0.5f));
        return subject.Fit with { Way = subject.Fit.Way + way };
    }

    /// <summary>Moves the picture aside as little as brings what was seen of a body into the gap.</summary>
    private Framing MovedInto(Rect gap, Framing fit, Subject subject)
    {
        if (SeenParts.Find(camera, subject.Body.Entity).All is not { } plain) return fit;
        var seen = fit.Apply(plain);
        var (left, right) = (MathF.Max(seen.X, room.Wide.X), MathF.Min(seen.Right, room.Wide.Right));
        return fit with { Way = fit.Way + new Vector2(WayInto(left, right, gap.X, gap.Right, float.MaxValue), 0) };
    }

    /// <summary>Only what is in the window counts. What is larger than the room gets its middle there.</summary>
    private static float WayInto(float low, float high, float from, float to, float half)
    {
        (low, high) = (Math.Clamp(low, -half, half), Math.Clamp(high, -half, half));
        var (least, most) = (from - low, to - high);
        return high <= low ? 0 : least <= most ? Math.Clamp(0, least, most) : (least + most) / 2;
    }

    private static bool IsLike(in Room one, in Room other) =>
        one.Window == other.Window && IsLike(one.Wide, other.Wide) && IsLike(one.Tall, other.Tall) && MathF.Abs(one.Centre - other.Centre) < Margin;

    private static bool IsLike(Rect one, Rect other) =>
        MathF.Max(MathF.Abs(one.X - other.X), MathF.Abs(one.Right - other.Right)) < Margin && MathF.Max(MathF.Abs(one.Y - other.Y), MathF.Abs(one.Top - other.Top)) < Margin;

    /// <summary>What is measured in a moving picture is never quite the same.</summary>
    private static bool IsLike(in Framing one, in Framing other) => MathF.Abs(one.Size - other.Size) < Same && Vector2.Distance(one.Way, other.Way) < Same;

    private void Turn(Framing framing, float seconds)
    {
        if (framing == aim && (seconds > 0 || camera.Framing == framing)) return;
        aim = framing;
        World.Tweens.Stop(this);
        if (seconds == 0)
        {
            camera.Framing = framing;
            return;
        }

        var start = camera.Framing;
        World.Tweens.Value(this, 0f, 1f, seconds, share => camera.Framing = start.Towards(framing, share)).With(seconds > Seconds ? Ease.InOutQuad : Ease.OutCubic);
    }

    /// <summary>What is free when a panel in a corner costs width, or whatever is cheaper, the middle between the docked panels, and the gap that a page leaves beside itself.</summary>
    private readonly record struct Room(Rect Tall, Rect Wide, float Centre, Rect? Gap)
    {
        /// <summary>The window's size, in design units; none in a frame on a page.</summary>
        public Vector2 Window { get; init; }

        /// <summary>What the device keeps of it.</summary>
        public Sides Bars { get; init; }

        public bool IsWindow => Window != default;

        /// <summary>The one in which something can be shown larger.</summary>
        public Rect For(Rect seen) => SizeIn(Tall, seen) > SizeIn(Wide, seen) ? Tall : Wide;
    }

    /// <summary>A body as it was last given to be shown.</summary>
    private sealed class Subject(Transform body)
    {
        public Transform Body => body;

        /// <summary>What holds the parts.</summary>
        public Transform Models { get; } = body.Entity.Children is [var first, ..] ? first.Transform : body;

        public SeenRoom? Given { get; init; }

        /// <summary>What is seen of it was measured over the whole way of its parts.</summary>
        public bool IsMoving { get; init; }

        /// <summary>The part of it that no edge may cut.</summary>
        public Rect? Head { get; init; }

        /// <summary>What was fitted, in the plain picture.</summary>
        public Rect? Seen { get; set; }

        /// <summary>Another window shows what this one did, whatever was hidden since.</summary>
        public bool IsMeasured { get; set; }

        /// <summary>The same with the faded parts.</summary>
        public Rect Around { get; set; }

        /// <summary>It has left its pose for a way that is to be seen from the beginning.</summary>
        public bool GoesItsWay { get; set; }

        /// <summary>It was fitted while a panel lay beside it that will go.</summary>
        public bool IsFittedBeside { get; set; }

        /// <summary>The pose for which it is fitted.</summary>
        public Matrix4x4 Pose { get; set; }

        public Framing Fit { get; set; } = Framing.None;

        /// <summary>How it was fitted when everything had come, for when the same pose is shown again.</summary>
        public (Matrix4x4 Pose, Rect Window, Framing Fit, Room Room)? AtRest { get; set; }

        /// <summary>The window changed while other panels than its own stood there.</summary>
        public bool LacksItsRoom { get; set; }

        /// <summary>How it was shown last, and the room in which it was.</summary>
        public Framing? Shown { get; set; }

        public Room ShownRoom { get; set; }

        public double CameBackAt { get; set; } = double.MinValue;

        /// <summary>The part that is kept in sight.</summary>
        public Entity? Kept { get; set; }

        /// <summary>Its parts and panels may still be coming.</summary>
        public bool IsOpen { get; set; }

        public bool IsAsked { get; set; }

        public double ChangedAt { get; set; }
    }
}
