using System.Numerics;

namespace Osmer.Viewer.Models;

/// <summary>The rule by which a picture is moved and enlarged, so that what matters of a body fills the room that panels leave.</summary>
public static class PictureFit
{
    /// <summary>Room around what is shown.</summary>
    public const float Margin = 0.03f;

    /// <summary>Panels at one side that move the middle of the room less are a column of tools.</summary>
    public const float SmallShift = 0.15f;

    /// <summary>What fills so much of the room is left as its pose shows it.</summary>
    private const float Enough = 0.75f;

    /// <summary>What a pose cuts off no farther from the middle than this is shown whole; it runs out of the picture on purpose when it goes farther.</summary>
    private const float MostAcross = 1.1f, MostUp = 0.8f;

    /// <summary>Where the plain picture ends above and below.</summary>
    private const float Edge = 0.5f;

    /// <summary>So much around the middle of such a picture is what it is about.</summary>
    private const float Core = 0.35f;

    private const float MostSize = 8f;

    /// <summary>What is measured twice is never quite the same.</summary>
    private const float Rounding = 0.002f;

    /// <summary>So small a picture may become to hold what stands faded around.</summary>
    private const float LeastForAround = 0.6f;

    /// <summary>A movement may be shown so much smaller to have the head in the picture.</summary>
    private const float MostGivenForHead = 0.6f;

    /// <summary>An edge that comes so near to a head, in shares of its size, cuts the neck.</summary>
    private const float Neck = 0.25f;

    /// <summary>So much of the body is seen around what is named; the lines to the names begin there.</summary>
    private const float BesideNamed = 0.06f;

    /// <summary>The same where the body is wider than the window, as at the neck: there every line to a name crosses it anyway.</summary>
    private const float BesideNamedOnWide = 0.015f;

    /// <summary>Bars hide so much of a body that is meant to be seen whole.</summary>
    private const float LittleCutOff = 0.2f;

    /// <summary>All that the plain picture of a screen shows.</summary>
    /// <param name="shape">The screen's width by its height.</param>
    public static SeenRoom PlainRoom(float shape) => RoomOf(shape, Framing.None);

    /// <summary>The same where the picture is framed.</summary>
    public static SeenRoom RoomOf(float shape, in Framing framing) =>
        new(framing.TakeBack(new Rect(Margin - shape / 2, Margin - 0.5f, shape - 2 * Margin, 1 - 2 * Margin)), framing);

    /// <summary>The same for whoever also shows what lies beside something that was looked up, as with labels and strokes: all of that picture is to be seen in another window.</summary>
    public static SeenRoom? AllOf(SeenRoom? seen) =>
        seen is { FoundIn: not null } found ? found with { Plain = PictureOf(found), FoundIn = null } : seen;

    /// <summary>All that somebody saw in the plain picture, also beside the room that his panels left.</summary>
    public static Rect PictureOf(in SeenRoom seen) => RoomOf(2 * EdgeOf(seen), seen.Framing).Plain;

    /// <summary>Half the width of the picture in which somebody saw a room, as far as that tells it: no panel stands at both sides.</summary>
    public static float EdgeOf(in SeenRoom seen) => seen.FoundIn ?? MathF.Max(-seen.OnScreen.X, seen.OnScreen.Right) + Margin;

    /// <summary>The part of the plain picture that somebody saw beside his panels, also under a column of tools.</summary>
    public static Rect BesideTools(in SeenRoom seen)
    {
        var (room, edge) = (seen.OnScreen, EdgeOf(seen));
        var (left, right) = (Side(-room.X), Side(room.Right));
        return seen.Framing.TakeBack(room with { X = -left, Width = left + right });

        float Side(float free) => edge - free < SmallShift ? edge : free;
    }

    /// <summary>A body is between the sides of a room, and bars hide at most a little above and below.</summary>
    public static bool IsWholeIn(Rect room, Rect body) =>
        body.X >= room.X && body.Right <= room.Right && room.Y - body.Y <= LittleCutOff && body.Top - room.Top <= LittleCutOff;

    /// <summary>The framing in which a room shows a body.</summary>
    public static Framing Find(in BodyInPicture body, in PictureRoom room)
    {
        // The same panels may be open in the same window, and leave little of it.
        if (body.Before is { } before)
        {
            if (Shows(before, room.Edge) || IsSame(before.OnScreen, room.Wide)) return before.Framing;
            var seen = before.FoundIn is null ? Within(before, body.All) : before.Plain;
            var again = AsBefore(before.Plain, seen, room.Wide);
            if (body.Drawn is not { } drawn) return again;
            // Drawings may lie anywhere in that picture, also far from what was looked up.
            var all = Around(seen, drawn);
            // Beside them a narrow window shows the body smaller than its pose does, and others needn't.
            var withDrawn = MathF.Min(1, AsBefore(before.Plain, all, room.Wide).Size);
            var size = MathF.Min(MathF.Max(again.Size, withDrawn), SizeIn(room.Wide, all));
            return Inside(new Framing(size, Middle(room.Wide) - Middle(seen) * size), all, room.Wide);
        }

        if (body.IsWay) return OfWay(body.Lowest is { } lowest ? Turnable(body.Solid, lowest, room) : body.Solid, body.Head, room);
        var around = Matter(body.All, body.Ending);
        // In an upright picture a close-up shows what it names, and no more.
        if (body.Named is { } named && around != body.All && room.Edge < 0.5f)
        {
            // Beside a panel at the right, the body needs the width for its names.
            var isWide = body.All.Width > 2 * room.Edge && room.Wide.Right > room.Edge - 2 * Margin;
            var beside = isWide ? BesideNamedOnWide : BesideNamed;
            named = new(named.X - beside, named.Y - beside, named.Width + 2 * beside, named.Height + 2 * beside);
            return OfPose(named, named, isWide ? BesideRightNames(room) : room);
        }

        var fit = OfPose(Matter(body.Solid, body.Ending), around, room);
        return body.Turned is { } turned ? WithRoomFor(turned, fit, room.Edge) : fit;
    }

    /// <summary>The same framing, as much smaller as keeps a body in the window while it turns; panels may cover its ends then.</summary>
    private static Framing WithRoomFor(Rect turned, Framing fit, float edge)
    {
        var (seen, most) = (fit.Apply(turned), 1 - Margin);
        var centre = Middle(seen);
        var free = 2 * MathF.Min(edge * most - MathF.Abs(centre.X), 0.5f * most - MathF.Abs(centre.Y));
        if (free <= 0 || free >= seen.Height) return fit;
        var size = fit.Size * free / seen.Height;
        return new Framing(size, centre - Middle(turned) * size);
    }

    /// <summary>The same framing, moved as little as shows a part of the plain picture.</summary>
    public static Framing Showing(Framing fit, Rect part, in PictureRoom room)
    {
        var seen = fit.Apply(part);
        var free = room.For(seen);
        return fit with { Way = fit.Way + new Vector2(WayInto(seen.X, seen.Right, free.X, free.Right, room.Edge), WayInto(seen.Y, seen.Top, free.Y, free.Top, 0.5f)) };
    }

    private static Framing Inside(Framing fit, Rect part, Rect free)
    {
        var seen = fit.Apply(part);
        var way = new Vector2(WayInto(seen.X, seen.Right, free.X, free.Right, float.MaxValue), WayInto(seen.Y, seen.Top, free.Y, free.Top, float.MaxValue));
        return fit with { Way = fit.Way + way };
    }

    /// <summary>How a window shows a body that was seen in a wider one: as large, and nearer to the middle where it stood aside.</summary>
    /// <param name="before">The framing there.</param>
    /// <param name="body">What was seen of the body in the plain picture.</param>
    /// <param name="narrower">The window's width as a share of the other one's, where both are as high.</param>
    public static Framing InNarrower(Framing before, Rect body, float narrower) =>
        before with { Way = before.Way + new Vector2(before.Apply(Middle(body)).X * (narrower - 1), 0) };

    /// <summary>The same framing, as much smaller as a room needs that has to show all of a body between its sides.</summary>
    public static Framing NoWider(Framing fit, Rect body, Rect free)
    {
        var share = MathF.Min(1, free.Width / (body.Width * fit.Size));
        return new Framing(fit.Size * share, fit.Way * share);
    }

    /// <summary>The same framing, moved aside as little as brings all that is seen of a body between the sides of a room. What is wider takes the margins too, and then reaches to both sides.</summary>
    public static Framing Between(Framing fit, Rect body, Rect free)
    {
        var seen = fit.Apply(body);
        var more = Math.Clamp((seen.Width - free.Width) / 2, 0, Margin);
        var (left, right) = (free.X - more - seen.X, free.Right + more - seen.Right);
        return fit with { Way = fit.Way + new Vector2(Math.Clamp(0, MathF.Min(left, right), MathF.Max(left, right)), 0) };
    }

    /// <summary>The same framing, moved aside until the middle of what was seen of a body in one room is that of another.</summary>
    public static Framing MovedAside(Framing fit, Rect body, in PictureRoom before, in PictureRoom room)
    {
        var seen = fit.Apply(body);
        var (left, right) = (MathF.Max(seen.X, before.Wide.X), MathF.Min(seen.Right, before.Wide.Right));
        return right > left ? fit with { Way = fit.Way + new Vector2(Middle(room.Wide).X - (left + right) / 2, 0) } : fit;
    }

    /// <summary>The same framing, moved aside from under the panel at one side of the room, as far as the other side has room for what is seen of a body.</summary>
    /// <param name="fit">The framing.</param>
    /// <param name="body">Where the body lies in the plain picture.</param>
    /// <param name="free">What the panels at the sides leave.</param>
    /// <param name="edge">Half the picture's width.</param>
    public static Framing Uncovered(Framing fit, Rect body, Rect free, float edge)
    {
        var seen = fit.Apply(body);
        var (left, right) = (free.X - MathF.Max(seen.X, -edge), MathF.Min(seen.Right, edge) - free.Right);
        if (left > 0 == right > 0) return fit;
        return fit with { Way = fit.Way + new Vector2(left > 0 ? MathF.Min(left, -right) : -MathF.Min(right, -left), 0) };
    }

    /// <summary>Nothing at the sides of a room covers what is seen.</summary>
    public static bool IsBetween(Rect seen, Rect free) => seen.X >= free.X && seen.Right <= free.Right;

    /// <summary>A framing in which a body that was seen whole is seen so in less room, only as much smaller and as far away as it must be; none where it needn't be smaller.</summary>
    /// <param name="fit">The framing until now.</param>
    /// <param name="body">Where the body lies in the plain picture.</param>
    /// <param name="free">The room that is left.</param>
    /// <param name="edge">Half the picture's width.</param>
    public static Framing? Smaller(Framing fit, Rect body, Rect free, float edge)
    {
        var seen = fit.Apply(body);
        var share = SizeIn(free, seen);
        if (share >= 1 || seen.X < -edge || seen.Right > edge || seen.Y < -0.5f || seen.Top > 0.5f) return null;
        var (size, half) = (fit.Size * share, new Vector2(seen.Width, seen.Height) * share / 2);
        var place = Vector2.Clamp(Middle(seen), new Vector2(free.X, free.Y) + half, new Vector2(free.Right, free.Top) - half);
        return new Framing(size, place - Middle(body) * size);
    }

    /// <summary>A window shows this room as it is: so an undone step doesn't move the picture, though other panels may be open by now.</summary>
    /// <param name="edge">Half the picture's width.</param>
    public static bool Shows(in SeenRoom seen, float edge)
    {
        if (seen.FoundIn is { } shape) return MathF.Abs(shape - edge) < Rounding;
        var place = seen.OnScreen;
        return place.X >= -edge && place.Right <= edge && place.Y >= -0.5f && place.Top <= 0.5f && place.Width > edge && place.Height > 0.5f;
    }

    public static Vector2 Middle(Rect rect) => new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2);

    internal static float SizeIn(Rect free, Rect seen) => MathF.Min(free.Width / seen.Width, free.Height / seen.Height);

    public static bool IsSame(Rect one, Rect other) =>
        Vector2.Distance(new(one.X, one.Y), new(other.X, other.Y)) < Rounding && Vector2.Distance(new(one.Right, one.Top), new(other.Right, other.Top)) < Rounding;

    /// <summary>What has to be seen around something that fills a share of the room: as much to all sides, but all of it.</summary>
    internal static Rect Inner(Rect free, float share)
    {
        var (least, middle) = (MathF.Min(free.Width, free.Height), Middle(free));
        var (width, height) = (MathF.Max(least, free.Width * share), MathF.Max(least, free.Height * share));
        return new Rect(middle.X - width / 2, middle.Y - height / 2, width, height);
    }

    private static Framing OfPose(Rect seen, Rect around, in PictureRoom room)
    {
        var free = BesideNames(room.For(seen), room.Names);
        var size = Math.Clamp(SizeIn(free, seen), 1 / MostSize, MostSize);
        // What stands faded around is not cut off to show the rest larger.
        if (size > 1) size = MathF.Max(1, MathF.Min(size, SizeIn(free, around)));
        var isInside = seen.X >= free.X - Margin && seen.Right <= free.Right + Margin && seen.Y >= free.Y - Margin && seen.Top <= free.Top + Margin;
        // On a narrow screen it isn't cut off either, as long as the rest stays large enough to see. A frame on a page is small enough.
        var solid = seen;
        if (!room.IsFrame && room.Wide.Width < room.Wide.Height && SizeIn(free, around) is var whole && whole < size)
            (seen, size) = (around, MathF.Max(whole, MathF.Min(size, LeastForAround)));
        if (isInside && size * Enough <= 1 && size >= 1)
        {
            if (MathF.Abs(room.Centre) < SmallShift) return Framing.None;
            size = 1;
        }

        // A column of tools at one side doesn't push the body from the middle, a panel does.
        var centre = MathF.Abs(room.Centre) < SmallShift ? 0 : room.Centre;
        var half = seen.Width * size / 2;
        var across = half * 2 < free.Width ? Math.Clamp(centre, free.X + half, free.Right - half) : Middle(free).X;
        var up = size == 1 ? Math.Clamp(Middle(seen).Y, free.Y + seen.Height / 2, MathF.Max(free.Top - seen.Height / 2, free.Y + seen.Height / 2)) : Middle(free).Y;
        var fit = new Framing(size, new Vector2(across, up) - Middle(seen) * size);
        if (seen != solid) return Inside(fit, solid, free);
        return size > 1 ? Inside(fit, around, free) : fit;
    }

    /// <summary>A way with what a panel below would hide when the body is turned. The margin is there for that, so that most ways fill the room as they are.</summary>
    private static Rect Turnable(Rect way, float lowest, in PictureRoom room)
    {
        var low = MathF.Min(way.Y, lowest + Margin / SizeIn(room.For(way), way));
        return way with { Y = low, Height = way.Top - low };
    }

    /// <summary>Fills the room with the way of a movement. An edge of the window that would cut the head or the neck goes above it.</summary>
    private static Framing OfWay(Rect way, Rect? head, PictureRoom room)
    {
        var fit = Fill(way);
        if (head is not { } face) return fit;
        var seen = fit.Apply(face);
        var (neck, edge) = (Neck * MathF.Max(seen.Width, seen.Height), room.Edge);
        var isOutside = seen.Y - neck >= 0.5f || seen.Top + neck <= -0.5f || seen.X - neck >= edge || seen.Right + neck <= -edge;
        return !isOutside && Fill(Around(way, face)) is { } whole && whole.Size > fit.Size * MostGivenForHead ? whole : fit;

        Framing Fill(Rect all)
        {
            var free = room.For(all);
            var size = Math.Clamp(SizeIn(free, all), 1 / MostSize, MostSize);
            return new Framing(size, Middle(free) - Middle(all) * size);
        }
    }

    /// <summary>Shows something in the middle of the room, as large as it was in another, measured by the room.</summary>
    private static Framing AsBefore(Rect other, Rect seen, Rect free)
    {
        var filled = MathF.Min(1, MathF.Max(seen.Width / other.Width, seen.Height / other.Height));
        var size = Math.Clamp(filled * SizeIn(free, seen), 1 / MostSize, MostSize);
        return new Framing(size, Middle(free) - Middle(seen) * size);
    }

    /// <summary>What matters of all that a pose shows. Where only nerves and vessels go far beyond the picture, what ends there is shown whole.</summary>
    private static Rect Matter(Rect seen, Rect? ending)
    {
        var rest = ending ?? seen;
        var (left, right) = (Side(-seen.X, -rest.X, MostAcross), Side(seen.Right, rest.Right, MostAcross));
        var (low, high) = (Up(-seen.Y, -rest.Y), Up(seen.Top, rest.Top));
        // A close look at one place, past which the body runs out of the picture, keeps that in the middle.
        if (-seen.Y > MostUp && seen.Top > MostUp) left = right = Core;
        return new Rect(-left, -low, left + right, low + high);

        // What ends within the picture isn't made smaller for a vessel that the pose lets run out of it.
        static float Up(float distance, float ofRest) => distance > Edge && ofRest <= Edge ? MathF.Max(Core, ofRest) : Side(distance, ofRest, MostUp);

        static float Side(float distance, float ofRest, float most) => distance <= most ? distance : ofRest <= most ? MathF.Max(Core, ofRest) : Core;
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

    private static Rect BesideNames(Rect free, float? names)
    {
        if (names is not { } half || free.Width > free.Height) return free;
        var (left, right) = (MathF.Max(free.X, -half), MathF.Min(free.Right, half));
        return free with { X = left, Width = right - left };
    }

    /// <summary>Beside a body that is wider than the window, names have no room at the left, where the tools stand.</summary>
    private static PictureRoom BesideRightNames(in PictureRoom room)
    {
        return room.Names is not { } start ? room : room with { Tall = Before(room.Tall), Wide = Before(room.Wide), Names = null };

        Rect Before(Rect free) => free with { Width = MathF.Min(free.Right, start) - free.X };
    }

    private static Rect Around(Rect one, Rect other)
    {
        var (x, y) = (MathF.Min(one.X, other.X), MathF.Min(one.Y, other.Y));
        return new Rect(x, y, MathF.Max(one.Right, other.Right) - x, MathF.Max(one.Top, other.Top) - y);
    }

    /// <summary>Only what is in the window counts. What is larger than the room gets its middle there.</summary>
    private static float WayInto(float low, float high, float from, float to, float half)
    {
        (low, high) = (Math.Clamp(low, -half, half), Math.Clamp(high, -half, half));
        var (least, most) = (from - low, to - high);
        return high <= low ? 0 : least <= most ? Math.Clamp(0, least, most) : (least + most) / 2;
    }
}
