using System.Numerics;
using Osmer.Ui;
using Osmer.Viewer.Pens;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Models;

/// <summary>
/// Brings the body in front into the room that the interface leaves free, for all views: it moves and enlarges the picture
/// as <see cref="PictureFit"/> says. The body's pose, which undo, marks and hosts get, stays.
/// </summary>
public sealed partial class RoomFit : Component, IBroughtBack
{
    private static readonly float Seconds = Design.Seconds("move");

    /// <summary>After so long the panels about a selected part stand.</summary>
    private const double SecondsOfPanels = 0.4;

    /// <summary>What is measured in a moving picture is never quite the same.</summary>
    internal const float Same = 0.002f;

    private readonly List<FittedBody> bodies = [];
    private readonly EarlierFits earlier = new();
    private Camera camera = null!;
    private PicturePassage passage = null!;
    private FittedBody? front;

    /// <summary>Its page was covered, and the panels there are coming back.</summary>
    private FittedBody? returning;

    private PictureRoom room, lastingRoom;
    private Rect lastingDocked;
    private (Rect Picture, Sides Bars) window;

    private Tween? way;

    /// <summary>Where the picture goes, and for what.</summary>
    private Framing aim = Framing.None;

    /// <summary>The same, unless something large lies beside the body for a while.</summary>
    private Framing usual = Framing.None;

    private (PictureRoom Room, Framing Fit, Entity? Kept, bool IsBesidePanel, bool HasCursor, float? NamesAtRight, bool IsReturning, Entity? Told)? reached;

    /// <summary>Where the picture was at a step that undo has come back to, and until when panels that come and go don't count.</summary>
    private (Framing Aim, double End)? undone;

    /// <summary>What is seen of the body when nothing lies beside it for a while. Beside a pose it tells what somebody saw.</summary>
    public SeenRoom Seen => SeenIn(FindRoom(isLasting: true));

    /// <summary>All that is seen beside its text around something that was looked up, or will be when the body has come there; none once nobody looks at that any more.</summary>
    public SeenRoom? AroundFound => front?.FoundToKeep is null ? null : new(front.Fit.TakeBack(room.Wide), front.Fit) { FoundIn = Edge };

    /// <summary>What panels leave that stay open, in the picture as it lies on the screen.</summary>
    public Rect LastingRoom => FindRoom(isLasting: true).Wide;

    /// <summary>What somebody has chosen to see of it: in a window that has just changed, what was seen before, and until then still what was seen in the first.</summary>
    public SeenRoom Chosen => front is null ? SeenIn(lastingRoom) : ChosenIn(lastingRoom.Wide, front);

    /// <summary>What somebody has chosen to see of a body that is only just coming back to the front, in the window in which it was there; none while it wasn't fitted.</summary>
    public SeenRoom? ChosenBefore(Transform body) =>
        Find(body) is { IsSettling: false } known && (known.Room == default ? known.Before?.OnScreen : known.Room.Wide) is { } free ? ChosenIn(free, known) : null;

    /// <summary>
    /// Where the picture is, or goes when nothing large lies beside it. A text that opens moves it aside as the body stands at that moment,
    /// so nothing else tells it later.
    /// </summary>
    object IBroughtBack.Look => new PicturePlace(usual, window);

    /// <summary>
    /// While a large panel belongs to looking at the body, as the layer tree does, a body that no hand has moved is seen whole beside it.
    /// Afterwards it stands as before.
    /// </summary>
    public bool IsBesidePanel { get; set; }

    /// <summary>A cursor stands over the body, so a text only moves it aside from over the part that it tells about.</summary>
    public bool HasCursor { get; set; }

    /// <summary>From here on, in design units from the left, names have the right side of an upright window; the body makes way for them as far as the left side has room.</summary>
    public float? NamesAtRight { get; set; }

    private FreeRoom Panels => UiSystem.Of(World).Room;

    /// <summary>What is left beside something that is open for a while at a side of the window; none while nothing is.</summary>
    private Rect? RoomBesideText =>
        camera.ViewRect == Rect.Unit && (Panels.Docked, Panels.LastingDocked) is var (free, lasting) && (free.X != lasting.X || free.Right != lasting.Right) ? InPicture(free) : null;

    /// <summary>Some parts of the body in front stand aside, where a hand has pulled them: what was fitted without them may leave them outside of another window.</summary>
    private static bool HasPulledParts => Scene.FrontView.Current is { Pulled.Count: > 0 };

    private float Edge => EdgeOf(camera.PixelRect);

    /// <summary>The window has changed in this frame, and nothing has been fitted to it yet.</summary>
    private bool HasNewWindow => window.Picture != camera.PixelRect;

    /// <summary>All panels of the page in front have come and found their places.</summary>
    private bool IsSettled => Panels.IsSettled && !UIManager.IsLoadingModule;

    /// <summary>The one of a world's main camera.</summary>
    public static RoomFit? Of(World world) => Camera.Main(world)?.Entity is { } main ? main.Get<RoomFit>() ?? main.AddComponent<RoomFit>() : null;

    /// <summary>What is seen now, for a snapshot; nothing before any body was shown.</summary>
    public static SeenRoom? SeenIn(World world) => Camera.Main(world)?.Entity.Get<RoomFit>()?.Seen;

    /// <summary>Over when the body stands where it belongs, after panels have come or gone: whoever takes a picture of it waits for that.</summary>
    public static Step WhenStill(World world) => Step.Until(() => IsStill(world) && Of(world) is not { Enabled: true, front: not null, passage.IsOver: false });

    public static bool IsStill(World world) => Of(world) is not { Enabled: true } fit || (fit.Panels.IsSettled && fit.way is not { IsDone: false });

    /// <summary>Moves the picture as little as brings a part into the free room, also when panels come and go.</summary>
    public static void KeepInSight(Entity part) => Of(part.World)?.Keep(part);

    /// <summary>Moves the picture aside from under the text that opens about a part, if that would cover it. The next part leaves it there, as long as the text stays open.</summary>
    public static void KeepUncovered(Entity part) => Of(part.World)?.BodyToldOf(part).Text.Told = part;

    /// <summary>Fits a body that has just got its pose. It stays so until hands move it; then the picture only follows the window.</summary>
    /// <param name="body">What hands turn and scale.</param>
    /// <param name="seen">What to show, as <see cref="Seen"/> told it: the parts in it fill as much of this room as they filled of the other. Without it all shown parts.</param>
    public void Show(Transform body, SeenRoom? seen = null)
    {
        if (seen is { } before && PictureFit.Shows(before, Edge)) Take(new FittedBody(body) { Before = seen, Fit = before.Framing, Text = { Place = before.Beside } });
        else Take(new FittedBody(body) { Before = seen, State = FitState.Settling });
    }

    /// <summary>The same for a body on its way, for each place there: the picture goes along, to what is to be seen at the end.</summary>
    public void GoOnWith(Transform body, SeenRoom seen)
    {
        var known = Find(body);
        if (known?.Before != seen)
        {
            var isNew = known != front;
            known = new FittedBody(body) { Before = seen, Room = lastingRoom };
            known.Fit = FindFit(known).Fit;
            Take(known);
            if (front?.Body == body) front = known;
            // It also goes when something is drawn on the screen, as it did where that was looked up.
            reached = null;
            // Nobody has seen it before, and somebody may draw on it at once.
            if (isNew && front == known) Frame(known, 0);
        }

        (known.Pose, known.FoundAt) = (body.LocalToWorld, [(Vector3.Zero, body.Position)]);
    }

    /// <summary>Takes measure of what is shown of a body, to tell how much of the picture it would take elsewhere; where it moves by itself, on its whole way.</summary>
    /// <param name="body">What hands turn.</param>
    /// <param name="models">What holds the parts.</param>
    public BodyPoints Measure(Transform body, Transform models) =>
        new(camera, models, body.Entity.Get<IMovingBody>()?.FindPoints(camera) ?? [.. SeenParts.FindPoints(camera, body.Entity)]);

    /// <summary>Shows the same body otherwise, also when something is drawn on it.</summary>
    /// <param name="body">The body.</param>
    /// <param name="fit">How it is shown.</param>
    /// <param name="isMoved">The body itself has just been moved, and the picture goes along at once.</param>
    public void GoOnWith(Transform body, Framing fit, bool isMoved)
    {
        if (Find(body) is not { } known || (known.Fit == fit && !HasNewWindow)) return;
        var shown = new FittedBody(body) { Before = PictureFit.RoomOf(2 * Edge, fit), Fit = fit };
        Take(shown);
        if (front != known) return;
        (front, reached) = (shown, null);
        if (isMoved) Frame(shown, 0);
    }

    /// <summary>The picture has got another place than when a body was given to be shown: shows the same there.</summary>
    public void ShowAnew(Transform body)
    {
        if (Find(body)?.Before is { } seen) Show(body, seen);
    }

    /// <summary>Drawings have come to a body, and may have brought it into another pose. A window in which they would be cut off shows more.</summary>
    /// <param name="body">What hands turn and scale.</param>
    /// <param name="drawn">Places among its parts, all over what is drawn.</param>
    public void ShowWith(Transform body, Vector3[] drawn)
    {
        if (Find(body) is not { Before: not null } known) return;
        (known.Pose, known.Drawn, known.IsMeasured) = (body.LocalToWorld, drawn, false);
        FitAgain(known);
    }

    /// <summary>Shows a body with a framing that it had before, or with none, for whoever places it in the room himself.</summary>
    public void Show(Transform body, Framing framing) => Take(new FittedBody(body) { Fit = framing });

    /// <summary>Shows a body just as its pose does, in this window and any other: a close look at one place, of which the rest is cut off.</summary>
    public void ShowClosely(Transform body) => Take(new FittedBody(body) { IsCloseLook = true });

    /// <summary>Fits only what matters of a body that moves by itself. It fills the room also when a hand has turned it, and after <see cref="FitAnew"/>.</summary>
    /// <param name="matter">Where that lies in the plain picture, as <see cref="SeenParts"/> tells it.</param>
    /// <param name="head">What is shown whole or not at all.</param>
    /// <param name="lowest">How low it reaches when somebody turns the body.</param>
    public void Show(Transform body, Rect matter, Rect? head, float? lowest = null) => Show(body, new BodyInPicture(matter, matter) { IsWay = true, Head = head, Lowest = lowest });

    /// <summary>The same for a body that has been opened again, with what was shown of it before.</summary>
    public void Show(Transform body, in BodyInPicture way) => Take(new FittedBody(body) { Seen = way, State = FitState.Settling, Fit = FittingOf(body) });

    /// <summary>What is shown of a body that moves by itself; none where it doesn't.</summary>
    public BodyInPicture? WayOf(Transform body) => Find(body) is { IsMoving: true } known ? known.Seen : null;

    /// <summary>A body in front has taken another size by itself, until it reached beyond the room; the picture brings it back into that.</summary>
    public void FitGrown(Transform body)
    {
        var grown = new FittedBody(body) { Fit = FittingOf(body), StaysWhole = true };
        if (front?.Body == body) front = grown;
        Take(grown);
        FitAgain(grown);
    }

    /// <summary>Panels have come or gone for good: a body that moves by itself fills what they leave.</summary>
    public void FitAnew(Transform body)
    {
        if (Find(body) is { IsMoving: true } known) FitAgain(known);
    }

    /// <summary>All panels of a view that has been opened again stand as they were left, which may be others than those among which its body was fitted.</summary>
    public void FollowRestoredPanels()
    {
        if (front is { IsSettling: false } && (front.IsAsPlaced || front.IsMoving)) FitAgain(front);
    }

    /// <summary>No hand has moved a body or parts of it since it was fitted, so another layout may fit it in its own way.</summary>
    public bool IsUntouched(Transform body) => !HasPulledParts && Find(body) is { IsAsPlaced: true, Before: null };

    /// <summary>Changes the parts of a body, for which the picture goes on showing what it did before.</summary>
    public void KeepFitWhile(Transform body, Action change)
    {
        var known = Find(body);
        if (known is { IsMeasured: false }) Measure(known);
        known?.IsMeasured = true;
        change();
        known?.Pose = body.LocalToWorld;
    }

    /// <summary>Fits a body that hasn't been fitted yet to what is shown of it now, whatever is hidden or shown from here on.</summary>
    public void KeepMeasure(Transform body)
    {
        if (Find(body) is not { IsSettling: true, IsMeasured: false, IsAsPlaced: true } known) return;
        Measure(known);
        known.IsMeasured = known.Seen is not null;
    }

    /// <summary>How the picture of a body is fitted now, whatever is kept in sight besides.</summary>
    public Framing FittingOf(Transform body) => Find(body)?.Fit ?? Framing.None;

    /// <summary>It isn't known yet, for the window has just changed, the body has just got its pose, or its parts and panels are still coming.</summary>
    public bool IsSettling(Transform body) => HasNewWindow || Find(body) is { IsSettling: true };

    /// <summary>Keeps no part of a body in sight any more.</summary>
    public void LetGo(Transform body) => Find(body)?.Kept = null;

    /// <summary>The body goes on a way of its own now, and the picture stays fitted to the pose from which it goes.</summary>
    public void LeavePose(Transform body)
    {
        if (Find(body) is not { } known) return;
        known.GoesItsWay = true;
        if (known is not { IsSettling: true, IsMoving: false }) return;
        if (known.IsAsPlaced) known.Fit = FindFit(known).Fit;
        known.State = known.LacksPanels ? FitState.FittedWithoutPanels : FitState.Fitted;
        // By this the next window knows how far somebody has moved what he had chosen to see. Panels may only just have followed a new one.
        if (known.Before is not null) known.Room = FindRoom(isLasting: true);
    }

    /// <summary>Where a body goes on its way, or none when it has come there: the picture is framed for that, not for where the body is now.</summary>
    /// <param name="body">What goes.</param>
    /// <param name="goal">How it will stand.</param>
    /// <param name="found">Where <see cref="StanceFor"/> said how: the parts that will stand in the middle of the free room, their own middle, and the share of the room that they will fill.</param>
    public void SetGoal(Transform body, BodyStance? goal, (IReadOnlyCollection<Entity> Parts, Vector3 Middle, float Share)? found = null)
    {
        if (Find(body) is not { } known || known.Goal == goal) return;
        (known.Goal, reached) = (goal, null);
        if (goal is not { } stance) return;
        known.Found = null;
        if (found is not var (parts, middle, share)) return;
        // When the window has changed in this very frame, its panels haven't followed yet, so what they leave is the room of no window.
        known.Found = new SeenRoom(PictureFit.Inner(FreeOf(body), share), known.Fit) { FoundIn = HasNewWindow ? 0 : Edge };
        known.FoundAt = [.. parts.Select(part => body.ToLocal(part.Transform.Position)).Prepend(middle).Select(point => (point, stance.Place(point)))];
        known.FoundParts = parts;
    }

    /// <summary>In another window the picture is fitted anew.</summary>
    void IBroughtBack.BringBack(object look)
    {
        if (look is not PicturePlace place) return;
        if (place.Window != window)
        {
            // There it still shows what was looked up, from which undo has led away.
            if (front is { Before.FoundIn: not null, Found: null }) Show(front.Body);
            return;
        }

        undone = (place.Aim, World.Clock.GameTime + SecondsOfPanels);
    }

    protected override void OnCreated()
    {
        camera = Entity.Get<Camera>()!;
        passage = new PicturePassage(camera);
        window = (camera.PixelRect, Panels.Bars);
    }

    protected override void OnDisabled()
    {
        // Whoever has the picture meanwhile gives the body back, which then has to be fitted as it was.
        front = null;
        MovePicture(Framing.None, 0);
    }

    protected override void OnLateUpdate()
    {
        bodies.RemoveAll(known => known.Body.Entity.IsGone());
        // What a scene shows when it has started takes its room only later in that frame.
        if (Scene.FrontView.OwnScene is { IsStarting: true }) Panels.Unsettle();
        var (before, roomBefore, lastingBefore, windowBefore, wasBusy) = (front, room, lastingRoom, window, passage.IsBusy);
        // While scenes change, the bodies of both may stand there for a frame.
        front = bodies.FindLast(known => known.Body.Entity.ActiveInHierarchy && IsInFront(known)) ?? bodies.FindLast(known => known.Body.Entity.ActiveInHierarchy);
        (room, window) = (FindRoom(), (camera.PixelRect, Panels.Bars));
        // A text may take the place of a panel that stays.
        if (room != roomBefore || window != windowBefore || Panels.LastingDocked != lastingDocked) (lastingRoom, lastingDocked) = (FindRoom(isLasting: true), Panels.LastingDocked);
        var isNew = front != before;
        if (isNew) Welcome(before);
        passage.Follow(front?.Models, front is { GoesItsWay: true });
        if (front is null)
        {
            // Where nothing is in front, nothing is to be fitted; a page lies there, or a picture that nobody has fitted.
            if (!World.Kept.IsSceneEmpty && !passage.IsBusy) MovePicture(Framing.None, 0);
            return;
        }

        if (bodies.FindLast(known => known != front) is { } below && passage.Leave(front.Models, below.Models)) MovePicture(below.Shown ?? below.Fit, PicturePassage.Seconds);
        if (window != windowBefore) FollowWindow(front, windowBefore, lastingBefore);
        else if (front is { State: FitState.FittedBeside or FitState.FittedWithoutPanels, IsAsPlaced: true } && !Panels.HasPassing) FollowPanels(front);
        if (front.IsSettling && IsInFront(front)) Settle(front);
        var isUnseen = PicturePassage.IsCovered || isNew || (wasBusy && passage.IsFromGround);
        if (!passage.IsBusy && IsInFront(front)) Frame(front, isUnseen ? 0 : wasBusy ? PicturePassage.Seconds : Seconds);
    }

    internal static float EdgeOf(Rect picture) => picture.Width / picture.Height / 2;

    private static bool IsInFront(FittedBody known) => Scene.FrontView.OwnScene is not { } scene || known.Body.Entity.IsBelow(scene.SceneRoot);

    private static bool IsLike(in Framing one, in Framing other) => MathF.Abs(one.Size - other.Size) < Same && Vector2.Distance(one.Way, other.Way) < Same;

    private SeenRoom SeenIn(in PictureRoom free)
    {
        var framing = front?.Fit ?? camera.Framing;
        var seen = front?.FoundToKeep is { } found ? found with { Framing = framing, FoundIn = Edge } : new(framing.TakeBack(free.Wide), framing);
        return seen with { Beside = front is { Text: { IsOpen: true } text } ? text.Place : null };
    }

    /// <summary>
    /// What somebody has chosen to see. Another window mostly shows more than that, which isn't chosen as long as no hand has zoomed:
    /// else each further window would show more again.
    /// </summary>
    private static SeenRoom ChosenIn(Rect free, FittedBody body)
    {
        var chosen = new SeenRoom(body.Fit.TakeBack(free), body.Fit);
        if (body.FoundToKeep is { } found)
        {
            chosen = found;
        }
        else if (body is { IsMoving: false, HasItsSize: true, Before: { FoundIn: null } before })
        {
            // Its place in the room is that for which it was fitted, whatever panels have come or gone since.
            var isMoved = !body.IsAsPlaced && body.Fit != before.Framing;
            chosen = isMoved ? before.MovedBy(PictureFit.Middle(body.Fit.TakeBack(body.Room.Wide)) - PictureFit.Middle(before.Plain)) : before;
        }

        // The text of another window lay elsewhere.
        return body.Text.IsOpen && chosen.Framing == body.Fit ? chosen with { Beside = body.Text.Place } : chosen;
    }

    private FittedBody? Find(Transform body) => bodies.Find(known => known.Body == body);

    private void Take(FittedBody given)
    {
        if (Find(given.Body) is { } before) given.RoomBefore = before.IsSettling ? before.RoomBefore : before.Room;
        bodies.RemoveAll(known => known.Body == given.Body);
        bodies.Add(given);
    }

    private FittedBody BodyOf(Entity part)
    {
        if (bodies.FindLast(known => part.IsBelow(known.Body.Entity)) is { } body) return body;
        var top = part;
        while (top.Parent is { } parent) top = parent;
        Take(body = new FittedBody(top.Transform));
        return body;
    }

    /// <summary>The body of a part about which a text opens.</summary>
    private FittedBody BodyToldOf(Entity part)
    {
        var body = BodyOf(part);
        if (body is { Found: not null, FoundParts: null })
        {
            List<Entity> selected = [.. body.Models.Entity.GetAllInChildren<Model>().Where(model => model.isSeleted).Select(model => model.Entity)];
            body.FoundParts = selected.Count > 0 ? selected : [part];
            body.FoundAt = [.. body.FoundParts.Select(found => found.Transform.Position).Select(place => (body.Body.ToLocal(place), place))];
        }

        return body;
    }

    private void Keep(Entity part)
    {
        BodyToldOf(part).Kept = part;
        (reached, returning) = (null, null);
    }

    /// <summary>Another body is in front, or the same one with another pose.</summary>
    private void Welcome(FittedBody? before)
    {
        if (front is { GoesItsWay: true } && front.Body == before?.Body) passage.GoOn(front.Models);
        else passage.Begin();
        before?.GoesItsWay = false;
        (reached, returning, undone) = (null, front is { Shown: not null } ? front : null, null);
        Panels.Unsettle();
    }

    /// <param name="body">What is in front.</param>
    /// <param name="windowBefore">The window as it was.</param>
    /// <param name="before">The room that panels left in it.</param>
    private void FollowWindow(FittedBody body, in (Rect, Sides) windowBefore, in PictureRoom before)
    {
        var isLetGo = body is { Before.FoundIn: not null, FoundToKeep: null };
        var isChosen = !body.IsMoving && (!body.IsAsPlaced || body.Goal is not null || isLetGo || HasPulledParts);
        if (!body.IsSettling && (isChosen ? SeenParts.Find(camera, body.Body.Entity).All : body.Seen?.All) is { } all)
            earlier.Note(windowBefore, before, (body.Fit, body.Text.IsOpen ? body.Text.Place : null), all, isChosen || body.Before is not null);
        body.Shown = null;
        // A hand has chosen what is seen, not how much of the window's height it takes.
        if (isChosen)
        {
            Take(front = body = new FittedBody(body.Body)
            {
                Before = ChosenIn(before.Wide, body),
                Fit = body.Fit,
                Kept = body.Kept,
                Goal = body.Goal,
                FoundAt = body.FoundAt,
                FoundParts = body.FoundParts,
                Drawn = body.Drawn,
                IsOnItsWay = World.Tweens.Has(body.Body),
            });
        }

        FitAgain(body, lacksPanels: body.LacksPanels || (!body.IsSettling && before != body.Room));
        body.RoomBefore = null;
    }

    private void FollowPanels(FittedBody body)
    {
        if (lastingRoom != body.Room) FitAgain(body);
        // Nothing was hidden, and what opens later doesn't move the body.
        else if (IsSettled && !body.LacksPanels) body.State = FitState.Fitted;
    }

    /// <summary>Fits a body anew, to show the same of it.</summary>
    private void FitAgain(FittedBody body, bool lacksPanels = false)
    {
        body.State = lacksPanels ? FitState.SettlingWithoutPanels : FitState.Settling;
        Panels.Unsettle();
    }

    /// <summary>Fits a body until its parts and panels have come. What is open only for a while doesn't count.</summary>
    private void Settle(FittedBody body)
    {
        if (body.IsOnItsWay)
        {
            (body.Pose, body.IsOnItsWay) = (body.Body.LocalToWorld, World.Tweens.Has(body.Body));
            if (body.IsOnItsWay) return;
        }

        if (body.IsMoving || body.IsAsPlaced)
        {
            // Sets come one after another, and few of them with a picture.
            if (World.IsLoading && !World.MayDraw && !body.IsMoving) return;
            var ((fit, beside), before) = (FindFit(body), body.Fit);
            // What opened beside it before it stood has moved it from another place.
            if (!IsLike(fit, before)) (body.Fit, body.Text.Place) = (fit, beside);
            if (body.Fit != before || World.IsLoading || !IsSettled) return;
        }

        // A reset puts panels away that come again when the body stands. Views without a scene share one body, which each has among other panels.
        var lacksPanels = body.LacksPanels || (Scene.FrontView.OwnScene is not null && body.RoomBefore?.IsWithin(lastingRoom) == true);
        body.State = lacksPanels ? FitState.FittedWithoutPanels : Panels.HasPassing ? FitState.FittedBeside : FitState.Fitted;
        (body.IsMeasured, body.Room, body.RoomBefore) = (body.Seen is not null, lastingRoom, null);
    }

    /// <summary>How a body is shown, and how beside a text that is about to open again.</summary>
    private (Framing Fit, PictureBesideText? Beside) FindFit(FittedBody body)
    {
        if (body.IsCloseLook) return (Framing.None, null);
        if (!body.IsMoving && !body.IsMeasured) Measure(body);
        // What was looked up lies beside its text. What is looked up next comes there too, so the picture mustn't go aside between them.
        var isFound = body.Found is not null || body.Before?.FoundIn is not null;
        return body.Seen is not { } seen ? (Framing.None, null)
            : earlier.Find(window, lastingRoom, seen) ?? (PictureFit.Find(seen, WithNames(FindRoom(isLasting: !isFound || Panels.HasGap), body)), null);
    }

    private void Measure(FittedBody body)
    {
        var (solid, all) = SeenParts.Find(camera, body.Body.Entity);
        all ??= body.Before?.Plain;
        var named = body.Body.Entity.GetInChildren<INamesBeside>()?.Places.ToArray() ?? [];
        body.Seen = all is { } around
            ? new(solid ?? around, around)
            {
                Before = body.Before,
                Drawn = SeenParts.RectOf(camera.Project(body.Drawn, body.Models.LocalToWorld, within: body.Before is { } before ? PictureFit.PictureOf(before) : null)),
                Ending = SeenParts.FindEnding(camera, body.Body.Entity),
                Turned = body.StaysWhole ? SeenParts.FindTurned(camera, body.Body) : null,
                Named = SeenParts.RectOf(camera.Project(named, Matrix4x4.Identity)),
            }
            : null;
    }

    /// <summary>Moves the picture when something has changed by which it is framed.</summary>
    private void Frame(FittedBody body, float seconds)
    {
        if (IsSettled) returning = null;
        var now = (room, body.Fit, body.Kept, IsBesidePanel, HasCursor, NamesAtRight, returning == body, body.Text.Told);
        if (World.Clock.GameTime >= undone?.End) undone = null;
        if (undone is null && reached == now) return;
        // Lines that were drawn on the screen would stay behind.
        if (reached is not null && !body.IsSettling && PenInk.Current.Sheet.IsDrawnOn) return;
        // When only another part is told about, the picture moves on from where it is.
        var isForTold = undone is null && reached is { } last && last with { Told = now.Told } == now;
        reached = now;
        // Panels open while the body is on its way, sooner or later as the computer is fast.
        var stance = BodyStance.Of(body.Body);
        body.Goal?.ApplyTo(body.Body);
        var framing = isForTold ? body.Text.Uncover(aim, camera, RoomBesideText) : FindAim(body);
        if (body.Goal is not null) stance.ApplyTo(body.Body);
        MovePicture(framing, seconds);
    }

    private Framing FindAim(FittedBody body)
    {
        if (undone is { } step) return step.Aim;
        // Until the panels of a page that has come back stand there again, its body is seen as it was beside them.
        if (returning == body && body.Shown is { } before) return before;
        var kept = body.Kept.IsGone() ? null : SeenParts.Find(camera, body is { StaysWhole: true, IsAsPlaced: true } ? body.Body.Entity : body.Kept!).All ?? PlaceOfHidden(body.Kept!);
        var (fit, hasGap) = (body.Fit, Panels.HasGap);
        // What somebody has chosen to see is only moved aside, from a page or a panel at the side.
        var isWhole = (body.Before is null ? IsBesidePanel || hasGap : IsBesidePanel && RoomBesideText is null) && kept is null && body.IsAsPlaced;
        if (isWhole && body.Seen is null) Measure(body);
        if (isWhole && body.Seen is { } whole) fit = PictureFit.Find(whole, WithNames(room, body));
        else if (hasGap && SeenParts.Find(camera, body.Body.Entity).All is { } all) fit = PictureFit.MovedAside(fit, all, FindRoom(isLasting: true), room);
        if (kept is { } part) fit = (body.IsAsPlaced && IsAlone(part, body) ? PictureFit.Smaller(fit, part, room.For(part), Edge) : null) ?? PictureFit.Showing(fit, part, room);
        // What opens for a while changes nothing for later.
        if (!isWhole && !hasGap) body.Shown = fit;
        return isWhole || kept is not null ? fit : body.Text.MakeWay(BesideNames(fit, body), camera, RoomBesideText, HasCursor);
    }

    /// <summary>Where a part would be seen that was hidden while selected: its text stays open, and in a saved view opens only then.</summary>
    private Rect? PlaceOfHidden(Entity part) =>
        part.Get<Model>() is { isSeleted: true } && part.Get<MeshDrawing>() is { } drawing ? SeenParts.RectOf(SeenParts.Find(camera, drawing)) : null;

    /// <summary>Names come and go while hands move the body, which is no reason to push it.</summary>
    private Framing BesideNames(Framing fit, FittedBody body)
    {
        if (body.IsAsPlaced) body.FromNames = 0;
        if (body.IsAsPlaced && NamesAtRight is { } names && SeenParts.Find(camera, body.Body.Entity).All is { } all)
        {
            var (seen, start) = (fit.Apply(all), InPicture(new Rect(0, 0, names, 1)).Right);
            body.FromNames = Math.Clamp(seen.Right - start, 0, MathF.Max(0, seen.X - room.Wide.X));
        }

        return fit with { Way = fit.Way - new Vector2(body.FromNames, 0) };
    }

    /// <summary>Nothing else of the body is shown.</summary>
    private bool IsAlone(Rect part, FittedBody body) => SeenParts.Find(camera, body.Body.Entity).All is { } all && all.Width * all.Height < part.Width * part.Height * 1.1f;

    /// <param name="isLasting">What is open only for a while doesn't count.</param>
    private PictureRoom FindRoom(bool isLasting = false)
    {
        var (picture, edge) = (InShares(camera.PixelRect), Edge);
        // A frame on a page has no panels in it.
        if (camera.ViewRect != Rect.Unit) return new(picture, picture, 0, edge) { IsFrame = true };
        var docked = isLasting ? Panels.LastingDocked : Panels.Docked;
        return new(
            InPicture(Panels.AroundMiddle(keepsHeight: true, isLasting: isLasting)), InPicture(Panels.AroundMiddle(isLasting: isLasting)),
            PictureFit.Middle(InPicture(docked)).X, edge);
    }

    private Rect InPicture(Rect free) => InShares(UiSystem.Of(World).ToScreen(free));

    private PictureRoom WithNames(PictureRoom free, FittedBody body) => body.Body.Entity.GetInChildren<INamesBeside>() is { } names
        ? free with { Names = InShares(camera.PixelRect).Right * (1 - names.SideWidth / (UiSystem.Of(World).Size.X / 2)) }
        : free;

    private Rect InShares(Rect free)
    {
        var (picture, height) = (camera.PixelRect, camera.PixelRect.Height);
        return new Rect(
            (free.X - picture.X - picture.Width / 2) / height + PictureFit.Margin, (free.Y - picture.Y) / height - 0.5f + PictureFit.Margin,
            free.Width / height - 2 * PictureFit.Margin, free.Height / height - 2 * PictureFit.Margin);
    }

    private void MovePicture(Framing framing, float seconds)
    {
        if (!IsBesidePanel && !Panels.HasGap) usual = framing;
        if (framing == aim && (seconds > 0 || camera.Framing == framing)) return;
        aim = framing;
        World.Tweens.Stop(this);
        if (seconds == 0)
        {
            camera.Framing = framing;
            return;
        }

        var start = camera.Framing;
        way = World.Tweens.Value(this, 0f, 1f, seconds, share => camera.Framing = start.Towards(framing, share)).With(seconds > Seconds ? Ease.InOutQuad : Ease.OutCubic);
    }
}
