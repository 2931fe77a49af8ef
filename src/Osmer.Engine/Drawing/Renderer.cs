using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Draws a world into the window: what its cameras see, and the overlay layers on top.</summary>
public sealed class Renderer : IDisposable
{
    private const int FineSamples = 4;

    /// <summary>A still picture is drawn larger than it is shown, so that even thin parts have smooth edges.</summary>
    private const float StillScale = 2f;

    /// <summary>A coarse picture is drawn smaller.</summary>
    private const float CoarseScale = 0.5f;

    /// <summary>Where a new picture takes longer, in seconds, the large one would take too long to be worth its while.</summary>
    private const double SlowPicture = 0.15;

    /// <summary>A part can't be drawn in pieces. One that would take longer than this, in seconds, in the large picture isn't worth its while either.</summary>
    private const double SlowPiece = 0.1;

    /// <summary>Beyond so many pixels the screen itself is fine enough.</summary>
    private const int MostScaledPixels = 2_400_000;

    private const int StillFrames = 20;

    /// <summary>In pixels, of a picture that nobody sees.</summary>
    private const int SampleSize = 16;

    /// <summary>Without a card the finest picture keeps a person waiting who moves on just then, so it comes only when he looks for a while.</summary>
    private const int LongStillFrames = 60;

    /// <summary>A minute. Who moves the body again after a look at it shall not wait until memory has come back from the system.</summary>
    private const int FramesUntilRest = 3600;

    /// <summary>So many triangles are drawn at once, of faded ones a quarter. A fast processor loses more by a break between them than hands would notice.</summary>
    private const int SmallBatch = 20_000, LargeBatch = 120_000, FadedCost = 4;

    /// <summary>What a slow processor draws in about a tenth of a second.</summary>
    private const int PieceTriangles = 20_000, PieceFaded = 1_000, PiecePixels = 100_000;

    /// <summary>The first picture of new parts is awaited: its pieces may be so many times as long as those of a finer one.</summary>
    private const int AwaitedPiece = 3;

    /// <summary>Where a changed scene takes long to draw, its frame may last so many times as long as a piece: beyond that, hands would feel a halt.</summary>
    private const int ChangedFrame = 5;

    /// <summary>Frames that take so long without any picture leave it to the next one, but so many times only.</summary>
    private const int MostPutOff = 2;

    /// <summary>New meshes may take this share of a picture's time, however short their own time is: it isn't felt.</summary>
    private const float UploadShare = 0.1f;

    private readonly GL gl;
    private readonly World world;
    private readonly TextureStore textures;
    private readonly PartPainter parts;
    private readonly ShadePainter shades;
    private readonly PlatePainter plates;
    private readonly KeptPainter kept;
    private readonly OverlayPainter overlays;
    private readonly Canvas[] canvases;
    private readonly TargetStore targets;
    private readonly CameraPainter painter;
    private Refinement refinement;
    private Fineness drawn;
    private float scale = 1f;
    private Canvas scene, spare;

    /// <summary>A picture that was drawn larger, in the size in which it is shown: whatever moves over it lays it into the window again.</summary>
    private readonly Canvas reduced;
    private bool rests;

    /// <summary>The finest picture stands, and if it does so for a while longer, memory is given back.</summary>
    private bool isNearRest;
    private TimeSpan sceneTime;
    private double trianglesInSecond;

    /// <summary>The longest piece of the last smooth picture, which tells how long those of the large one will take.</summary>
    private TimeSpan pieceTime;

    /// <summary>The picture that is being drawn, how many times larger than it is shown, and which camera comes next.</summary>
    private (Fineness Fineness, float Scale, int NextCamera) coming;

    /// <summary>So many of its rows are finished.</summary>
    private int finishedRows;

    /// <summary>A finer picture is half finished, while the coarser one is shown.</summary>
    private bool hasPieces;

    /// <summary>The picture of a changed scene is half finished, while the last one is shown.</summary>
    private bool isHalf;

    /// <summary>Some of what it draws has gone from the card.</summary>
    private bool isOutdated;

    /// <summary>So many frames had done so much else that they left their picture to this one.</summary>
    private int framesPutOff;

    /// <summary>The scene's picture is whole, but hasn't been laid into the window yet.</summary>
    private bool isUnshown;

    /// <summary>Parts have come that no picture shows yet.</summary>
    private bool hasNewParts;

    /// <summary>What the frames took that worked on the coming picture.</summary>
    private TimeSpan piecesTime;

    public Renderer(GL gl, World world)
    {
        this.gl = gl;
        this.world = world;
        textures = new TextureStore(gl);
        parts = new PartPainter(gl, world, textures);
        shades = new ShadePainter(gl);
        plates = new PlatePainter(gl, world, textures);
        painter = new CameraPainter(gl, parts, shades, plates);
        kept = new KeptPainter(gl);
        overlays = new OverlayPainter(gl);
        // One for each fineness: making them anew whenever a movement starts or ends would be felt on a card.
        canvases = [new Canvas(gl), new Canvas(gl), new Canvas(gl)];
        spare = new Canvas(gl);
        reduced = new Canvas(gl);
        targets = new TargetStore(gl);
        scene = canvases[0];
        IsSoftware = DrawsOnProcessor(gl);
        if (IsSoftware)
        {
            DriverMemory.Keep();
            PaintAtOnce();
            painter.LeavesCoveredOut = parts.KnowsPatches = true;
        }

        refinement = IsSoftware ? Refinement.WhenStill : Refinement.Always;
        world.Draw += Draw;
        world.DrawFiner = DrawFiner;
        world.Screen.Reader = ReadScreen;
        world.Drawings.Photographer = TakePicture;
        world.Drawings.Released += _ => isOutdated = true;
        world.Resting += GiveBackUnlessSeen;
    }

    /// <summary>The processor does the drawing, so triangles are dear.</summary>
    public bool IsSoftware { get; }

    /// <summary>Whether whoever draws with this has no graphics card.</summary>
    public static bool DrawsOnProcessor(GL gl) => gl.GetStringS(StringName.Renderer).Contains("llvmpipe", StringComparison.OrdinalIgnoreCase);

    /// <summary>When edges are smoothed and hollows shaded.</summary>
    public Refinement Refinement
    {
        get => refinement;
        set
        {
            refinement = value;
            world.Drawings.Touch();
        }
    }

    /// <summary>
    /// How many seconds of a frame may go to a finer picture of a still scene, if drawing is up to the processor. It then comes in pieces,
    /// so that hands and clocks needn't wait for it. Without a limit it is done in one frame, and a script sees the same on every machine.
    /// </summary>
    public double MostFinerSeconds { get; set; } = double.PositiveInfinity;

    /// <summary>The last drawing changed what the window shows; else it worked on a picture that comes in one of the next frames.</summary>
    public bool HasNews { get; private set; }

    /// <summary>The card finds out by itself how plainly chosen parts shine through others. Where it can't, each picture waits until it has counted their pixels.</summary>
    public bool CountsStayOnCard
    {
        get => parts.CountsStayOnCard;
        set => parts.CountsStayOnCard = value;
    }

    public int DrawCallCount => parts.DrawCallCount;

    public int PartCount => parts.PartCount;

    public int TriangleCount => parts.TriangleCount;

    /// <summary>How long the last picture took the program itself, without the graphics driver.</summary>
    public TimeSpan OwnTime { get; private set; }

    /// <summary>Draws what has changed, and lays it into the window's buffer. Both may be left to the next frames, as <see cref="HasNews"/> tells.</summary>
    public void Draw()
    {
        using var drawing = DriverMemory.Draw();
        HasNews = false;
        var start = Stopwatch.GetTimestamp();
        // Whoever waits for the end of the frame reads the picture then, and has it drawn as finely as he wants it.
        var isRead = world.Routines.WaitsForEndOfFrame;
        var inPieces = IsLimited && !isRead;
        framesPutOff = framesPutOff < MostPutOff && inPieces && IsFrameSpent ? framesPutOff + 1 : 0;
        if (framesPutOff > 0)
        {
            world.AwaitsPicture = true;
            return;
        }

        var isWhole = Prepare(inPieces);
        world.PictureChanged = false;
        if (!world.IsSeen && isRead) return;
        // One that waits to be shown comes before the next.
        var draws = isWhole && IsOld && !isUnshown;
        if (draws) isWhole = DrawTimed(start, inPieces);
        isUnshown = draws && isWhole && inPieces && HasFrameTaken(AwaitedPiece);
        // While only the body moves, there is nothing to be shown between the pieces of its picture.
        HasNews = !isUnshown && (isWhole || hasNewParts || !isHalf);
        if (HasNews) Compose();
        world.AwaitsPicture = isUnshown || !isWhole;
        if (world.AwaitsPicture) piecesTime += Stopwatch.GetElapsedTime(start);
        else EndPicture(start);
    }

    /// <summary>Each draws something in a way that may not have been needed yet, where nobody sees it: the driver is slow the first time.</summary>
    public IEnumerable<Action> FirstUses() => !IsSoftware ? [] : ((int[])[1, FineSamples]).SelectMany(samples => parts.Ways().Select(way => (Action)(() =>
    {
        using var drawing = DriverMemory.Draw();
        using var sample = new Canvas(gl);
        sample.Resize(SampleSize, SampleSize, samples);
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, sample.Framebuffer);
        gl.Viewport(0, 0, SampleSize, SampleSize);
        way();
        gl.Finish();
    })));

    public void Dispose()
    {
        world.Draw -= Draw;
        world.Resting -= GiveBackUnlessSeen;
        world.DrawFiner = null;
        world.Screen.Reader = null;
        world.Drawings.Photographer = null;
        parts.Dispose();
        shades.Dispose();
        plates.Dispose();
        kept.Dispose();
        overlays.Dispose();
        textures.Dispose();
        foreach (var canvas in canvases) canvas.Dispose();
        spare.Dispose();
        reduced.Dispose();
        targets.Dispose();
    }

    /// <summary>How fine the picture on the screen gets in the end.</summary>
    private Fineness Finest => refinement == Refinement.Never ? Fineness.Quick : MayBeScaled ? Fineness.Still : Fineness.Smooth;

    private bool MayBeScaled => world.Screen.Width * world.Screen.Height <= MostScaledPixels && !(IsSoftware && (world.IsCoarse || IsSlow));

    /// <summary>Only a person minds: whoever gives no limit wants the same picture from every machine.</summary>
    private bool IsSlow => IsLimited && (sceneTime.TotalSeconds > SlowPicture || (drawn == Fineness.Smooth && pieceTime.TotalSeconds * StillScale * StillScale > SlowPiece));

    private bool IsLimited => IsSoftware && MostFinerSeconds < double.PositiveInfinity;

    private bool IsFast => trianglesInSecond * MostFinerSeconds >= LargeBatch;

    private bool IsFrameSpent => HasFrameTaken(ChangedFrame);

    private bool IsOld => isHalf || world.Drawings.SceneChanged || scene.Width != Scaled(world.Screen.Width, scale) || scene.Height != Scaled(world.Screen.Height, scale);

    private bool CanBeFiner => drawn < Finest && !world.Kept.IsSceneEmpty;

    private bool IsOnScreen(Camera camera) => camera.Target is null && (!world.Drawings.HasBackdrop || camera.Order >= Camera.OverBackdropOrder);

    /// <summary>Draws the changed scene and measures how long that takes; false when it goes on in the next frame.</summary>
    /// <param name="start">When this frame's drawing began.</param>
    /// <param name="inPieces">Whether it may go on then.</param>
    private bool DrawTimed(long start, bool inPieces)
    {
        var began = Stopwatch.GetTimestamp();
        var isWhole = DrawAnew(refinement == Refinement.Always && !world.IsCoarse ? Fineness.Smooth : Fineness.Quick, inPieces);
        OwnTime = Stopwatch.GetElapsedTime(start) - parts.DriverTime;
        // Laying it into the window waits for it anyway.
        if (IsSoftware) gl.Finish();
        sceneTime = piecesTime + Stopwatch.GetElapsedTime(began);
        trianglesInSecond = TriangleCount / sceneTime.TotalSeconds;
        return isWhole;
    }

    /// <summary>The window shows the whole picture.</summary>
    private void EndPicture(long start)
    {
        // Where no part is left, as at home after slides, no finer picture comes. Before the first body there is nothing to give back.
        if (IsSoftware && !rests && DriverMemory.HasShown && refinement != Refinement.Never && !CanBeFiner && !hasPieces && world.FramesUntilFiner == 0)
        {
            if (isNearRest || !IsLimited) Rest();
            else (isNearRest, world.FramesUntilFiner) = (true, FramesUntilRest);
        }

        DriverMemory.HasShown |= PartCount > 0;
        world.PictureTime = piecesTime + Stopwatch.GetElapsedTime(start);
        piecesTime = TimeSpan.Zero;
        if (world.Drawings.Waiting.Count > 0) world.Drawings.Touch();
        // The scene may have changed again while it was drawn.
        world.PictureChanged |= IsOld;
    }

    /// <summary>Without a card all pictures lie in main memory: only the finished one stays. Room for the next costs little beside what drawing it takes each time.</summary>
    private void Rest()
    {
        rests = true;
        gl.Finish();
        foreach (var canvas in canvases)
        {
            if (canvas == scene) canvas.DropSamples();
            else canvas.Dispose();
        }

        spare.Dispose();
        if (scene != reduced) reduced.Dispose();
        parts.Rest();
        shades.Rest();
        if (world.Kept.Share <= 0f) kept.Forget();
        DriverMemory.GiveBack();
    }

    /// <summary>Where the processor draws for somebody, the next picture may still come soon.</summary>
    private void GiveBackUnlessSeen()
    {
        if (!world.IsSeen) Rest();
        else if (!IsSoftware) DriverMemory.GiveBack();
    }

    /// <summary>Brings the card up to date; false when it goes on in the next frame.</summary>
    private bool Prepare(bool inPieces = false)
    {
        world.Poses.Refresh();
        textures.ForgetDisposed();
        // What is being drawn has to stay as it is.
        if (isHalf && inPieces && !isOutdated) return true;
        if (isHalf) world.Drawings.Touch();
        isHalf = false;
        // The processor takes longer for one more picture than for all meshes.
        var time = !IsSoftware ? Math.Max(world.UploadMilliseconds, UploadShare * world.PictureTime.TotalMilliseconds)
            : inPieces ? AwaitedPiece * MostFinerSeconds * 1000 : double.PositiveInfinity;
        if (parts.Send(time))
        {
            world.Drawings.Touch();
            hasNewParts = true;
        }

        return !inPieces || world.Drawings.Waiting.Count == 0;
    }

    /// <summary>Goes on with a finer picture of the scene, which hasn't changed; tells whether there is one to be shown.</summary>
    private bool DrawFiner()
    {
        using var drawing = DriverMemory.Draw();
        world.Poses.Refresh();
        if (!IsOld) Prepare(inPieces: IsLimited);
        if (IsOld || !CanBeFiner)
        {
            GiveFinerUp();
            // The finest one of all gives memory back once it is shown.
            return !IsOld;
        }

        if (IsLimited) PaintInPieces(drawn + 1);
        if (!hasPieces && IsLimited && !CanBegin(drawn + 1)) return false;
        var start = Stopwatch.GetTimestamp();
        if (hasPieces)
        {
            painter.Return();
        }
        else
        {
            Begin(drawn + 1);
            hasPieces = true;
            if (coming.Fineness == Fineness.Smooth) pieceTime = TimeSpan.Zero;
        }

        for (var piece = Stopwatch.GetTimestamp(); PaintNext(); piece = Stopwatch.GetTimestamp())
        {
            if (!IsLimited) continue;
            gl.Finish();
            if (coming.Fineness == Fineness.Smooth && Stopwatch.GetElapsedTime(piece) is var time && time > pieceTime) pieceTime = time;
            if (Stopwatch.GetElapsedTime(start).TotalSeconds >= MostFinerSeconds) return false;
        }

        GiveFinerUp();
        return true;
    }

    private bool HasFrameTaken(int pieces) => Stopwatch.GetElapsedTime(world.FrameBegan).TotalSeconds >= pieces * MostFinerSeconds;

    private void GiveFinerUp()
    {
        hasPieces = false;
        world.IsGettingFiner = false;
        if (IsSoftware) PaintAtOnce();
    }

    private void PaintAtOnce()
    {
        var batch = IsLimited ? (int)Math.Clamp(trianglesInSecond * MostFinerSeconds, SmallBatch, LargeBatch) : LargeBatch;
        (parts.MostTrianglesAtOnce, parts.MostFadedAtOnce, shades.MostPixelsAtOnce) = (batch, batch / FadedCost, int.MaxValue);
    }

    /// <summary>In a larger picture the same triangles take longer.</summary>
    private void PaintInPieces(Fineness fineness)
    {
        var pixels = fineness == Fineness.Still ? (int)(StillScale * StillScale) : 1;
        (parts.MostTrianglesAtOnce, parts.MostFadedAtOnce, shades.MostPixelsAtOnce) = (PieceTriangles / pixels, PieceFaded / pixels, PiecePixels);
    }

    private void DrawScene(Fineness fineness)
    {
        BeginAnew(fineness);
        while (PaintNext())
        {
            // Nobody draws anything else meanwhile.
        }
    }

    /// <summary>
    /// Draws the changed scene. Where that takes long it may go on in the next frames, so that the program answers meanwhile and the window
    /// shows the last picture. The first one of new parts takes longest, for nobody knows yet which of them are covered. False until it is whole.
    /// </summary>
    private bool DrawAnew(Fineness fineness, bool inPieces)
    {
        if (!inPieces)
        {
            DrawScene(fineness);
            return true;
        }

        var start = Stopwatch.GetTimestamp();
        if (isHalf)
        {
            painter.Return();
        }
        else
        {
            ref var canvas = ref canvases[(int)fineness];
            if (canvas == scene) (canvas, spare) = (spare, canvas);
            BeginAnew(fineness);
            if (hasNewParts) PaintInPieces(fineness);
            isHalf = true;
        }

        while (PaintNext())
        {
            // A fast processor would stand idle meanwhile, and never takes too long.
            if (hasNewParts || !IsFast) gl.Finish();
            if (IsFrameSpent) return false;
            if (hasNewParts && Stopwatch.GetElapsedTime(start).TotalSeconds >= AwaitedPiece * MostFinerSeconds) return false;
        }

        PaintAtOnce();
        isHalf = hasNewParts = false;
        return true;
    }

    private void BeginAnew(Fineness fineness)
    {
        KeepPicture();
        GiveFinerUp();
        world.Drawings.SceneChanged = isHalf = isOutdated = false;
        Begin(fineness);
    }

    private float ScaleOf(Fineness fineness) =>
        fineness == Fineness.Still ? StillScale : fineness == Fineness.Quick && world.IsCoarse && refinement != Refinement.Never ? CoarseScale : 1f;

    private bool CanBegin(Fineness fineness)
    {
        var (width, height) = (Scaled(world.Screen.Width, ScaleOf(fineness)), Scaled(world.Screen.Height, ScaleOf(fineness)));
        return DriverMemory.HasPages(canvases[(int)fineness].BytesUntil(width, height, FineSamples) + shades.BytesUntil(width, height));
    }

    /// <summary>Begins a picture of the scene as all cameras see it.</summary>
    private void Begin(Fineness fineness)
    {
        if (rests) DriverMemory.MakeRoom();
        (rests, isNearRest) = (false, false);
        var enlarged = ScaleOf(fineness);
        (coming, finishedRows) = ((fineness, enlarged, 0), 0);
        painter.Stop();
        var canvas = canvases[(int)fineness];
        canvas.Resize(Scaled(world.Screen.Width, enlarged), Scaled(world.Screen.Height, enlarged), fineness == Fineness.Quick ? 1 : FineSamples);
        if (fineness != Fineness.Quick) shades.MakeReady(canvas.Width, canvas.Height);
        parts.StartCounting();
        var cameras = world.Drawings.Cameras;
        // Textures first, so that the screen shows their new pictures.
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Target is { IsDisposed: false } target) DrawCamera(cameras[i], targets.Find(target), fineness);
        if (cameras.Count == 0) Clear(canvas);
    }

    /// <summary>Paints the next piece of the picture that was begun; false when it is whole, and shown from now on.</summary>
    private bool PaintNext()
    {
        if (painter.Paint()) return true;
        var (fineness, enlarged, next) = coming;
        var canvas = canvases[(int)fineness];
        var cameras = world.Drawings.Cameras;
        while (next < cameras.Count && !IsOnScreen(cameras[next])) next++;
        if (next < cameras.Count)
        {
            coming.NextCamera = next + 1;
            parts.AwaitsShade = fineness == Fineness.Quick && refinement != Refinement.Never;
            painter.Begin(cameras[next], canvas, enlarged, withShade: fineness != Fineness.Quick);
            return true;
        }

        if (FinishNext(canvas, isReduced: enlarged > 1f)) return true;
        (scene, scale, drawn) = enlarged > 1f ? (reduced, 1f, fineness) : (canvas, enlarged, fineness);
        world.Kept.IsSceneEmpty = parts.PartCount == 0;
        world.FramesUntilFiner = !CanBeFiner ? 0 : IsSoftware && fineness == Fineness.Smooth ? LongStillFrames : StillFrames;
        return false;
    }

    /// <summary>Draws what a camera sees into its texture.</summary>
    private void DrawCamera(Camera camera, Canvas canvas, Fineness fineness)
    {
        parts.AwaitsShade = false;
        painter.Begin(camera, canvas, 1f, withShade: fineness != Fineness.Quick);
        while (painter.Paint())
        {
            // Such pictures are small.
        }
    }

    /// <summary>Brings the next rows of a painted picture into the one that is shown; false when it stands. A large one has more pixels than a frame has time for.</summary>
    private bool FinishNext(Canvas canvas, bool isReduced)
    {
        if (finishedRows >= canvas.Height) return false;
        const int scale = (int)StillScale;
        var (from, to) = (finishedRows, Math.Min(canvas.Height, finishedRows + Math.Max(1, shades.MostPixelsAtOnce / canvas.Width / scale) * scale));
        canvas.Finish(ClearBufferMask.ColorBufferBit, from, to);
        if (isReduced) Reduce(canvas, from, to);
        finishedRows = to;
        return true;
    }

    private void Reduce(Canvas large, int from, int to)
    {
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        if (from == 0) reduced.Resize(width, height);
        DriverMemory.Bind(gl, FramebufferTarget.ReadFramebuffer, large.Finished);
        DriverMemory.Bind(gl, FramebufferTarget.DrawFramebuffer, reduced.Framebuffer);
        gl.BlitFramebuffer(0, from, large.Width, to, 0, (int)(from / StillScale), width, (int)(to / StillScale), ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }

    private static int Scaled(int pixels, float scale) => (int)MathF.Ceiling(pixels * scale);

    private void Clear(Canvas canvas)
    {
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.ClearColor(0f, 0f, 0f, 1f);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Must come before the scene is drawn anew, and also when it isn't: else one sees what was kept before.</summary>
    private void KeepPicture()
    {
        if (world.Kept.IsAsked) kept.Keep(scene);
        world.Kept.IsAsked = false;
    }

    /// <summary>Lays scene, plates and overlays together in the window's buffer.</summary>
    private void Compose(bool withOverlays = true)
    {
        KeepPicture();
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        if (world.Drawings.HasBackdrop)
        {
            overlays.Paint(world.Drawings.Overlays, backdrops: true);
            foreach (var camera in world.Drawings.Cameras)
                if (IsOnScreen(camera)) CopyScene(camera.PixelRect);
        }
        else
        {
            CopyScene(new Rect(0, 0, width, height));
            if (withOverlays && world.Kept.Share > 0f) kept.Paint(world.Kept.Share);
        }

        foreach (var camera in world.Drawings.Cameras)
            if (IsOnScreen(camera)) plates.Paint(camera, leavesNewOut: withOverlays && IsLimited && HasFrameTaken(1));
        gl.Viewport(0, 0, (uint)width, (uint)height);
        if (withOverlays) overlays.Paint(world.Drawings.Overlays, backdrops: false);
    }

    private void CopyScene(Rect part)
    {
        int left = (int)MathF.Round(part.X), bottom = (int)MathF.Round(part.Y), right = (int)MathF.Round(part.Right), top = (int)MathF.Round(part.Top);
        var filter = scale == 1f ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear;
        DriverMemory.Bind(gl, FramebufferTarget.ReadFramebuffer, scene.Finished);
        gl.BlitFramebuffer((int)(left * scale), (int)(bottom * scale), Scaled(right, scale), Scaled(top, scale), left, bottom, right, top, ClearBufferMask.ColorBufferBit, filter);
        DriverMemory.Bind(gl, FramebufferTarget.Framebuffer, 0);
    }

    private Picture? TakePicture(Camera camera)
    {
        // Both would choose their parts in the same lists.
        if (isHalf || camera.Target is not { IsDisposed: false } target) return null;
        world.Poses.Refresh();
        foreach (var slot in world.Drawings.Waiting)
            if ((world.Drawings.Places[slot].Layers & camera.LayerMask) != 0) return null;
        parts.SendRecords();
        if (hasPieces)
        {
            GiveFinerUp();
            world.FramesUntilFiner = StillFrames;
        }

        DrawCamera(camera, targets.Find(target), Fineness.Quick);
        return target.Read();
    }

    private Picture ReadScreen(bool withOverlays, ReadFineness fineness)
    {
        using var drawing = DriverMemory.Draw();
        Prepare();
        var wanted = fineness == ReadFineness.Quick ? Fineness.Quick : Finest;
        if (IsOld || drawn < wanted) DrawScene(wanted);
        Compose(withOverlays);
        var picture = Canvas.Read(gl, 0, world.Screen.Width, world.Screen.Height);
        // The window still shows this buffer.
        if (!withOverlays) Compose();
        // Such a picture is finer than those on the screen, and nothing but this frame gives its memory back.
        if (IsSoftware && !rests && !CanBeFiner) world.FramesUntilFiner = StillFrames;
        return picture;
    }

    /// <summary>How much work goes into a picture of the scene.</summary>
    private enum Fineness
    {
        Quick,
        Smooth,
        Still,
    }
}
