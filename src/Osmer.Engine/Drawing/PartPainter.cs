using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Draws the parts that a camera sees: first the solid ones, then the faded ones from the farthest to the nearest, and last the faded skin.</summary>
internal sealed unsafe partial class PartPainter : IDisposable
{
    private const TextureUnit PictureUnit = TextureUnit.Texture1;

    /// <summary>The width of outlines as a share of the picture's height.</summary>
    private const float OutlineWidth = 0.003f;

    /// <summary>Half the least width of vessels, nerves and other cords on a bright ground, as a share of the picture's height: from the last row thinner ones are lost.</summary>
    private const float SlimmestCord = 0.0016f;

    /// <summary>The same for those that shine, on any ground: whoever chose one looks for it.</summary>
    private const float SlimmestLitCord = 0.0024f;

    /// <summary>More than these would run into each other if they were drawn so wide.</summary>
    private const int FewCords = 32;

    /// <summary>From this brightness on a ground outshines what is thin.</summary>
    private const float BrightGround = 0.5f;

    /// <summary>So many are drawn sooner than it's found out which of them are covered.</summary>
    private const int FewTriangles = 50_000;

    /// <summary>After so many it's worth its while to look again what they cover: of new parts, most are.</summary>
    private const int TrianglesBetweenLooks = 150_000;

    /// <summary>What lies in the fog of faded parts shines so many times as much as in the open.</summary>
    private const float FoggedGlow = 4f;

    private const int SampleSize = 64;

    /// <summary>Towards the sun as the camera sees it: over the left shoulder, so that what is looked at is always lit.</summary>
    private static readonly Vector3 SunDirection = Vector3.Normalize(new Vector3(-0.58f, 0.62f, -0.62f));

    private readonly GL gl;
    private readonly World world;
    private readonly TextureStore textures;
    private readonly MeshStore meshes;
    private readonly RecordBuffer records;
    private readonly ShaderProgram[] makes;
    private readonly ShaderProgram plain, textured, decal, outline, covered, coveredClosed;
    private readonly Cover cover;
    private readonly GrainTexture grain;
    private readonly ReliefTexture relief;
    private readonly PartChoice parts;
    private readonly Action<Texture?>[] prepareMakes;
    private readonly Action<Texture?> prepareRun, prepareFogged, prepareDecal, prepareOutline, prepareCovered, prepareCoveredClosed;
    private readonly Pass[] solidPasses, fadedPasses, coveredPasses;
    private Sight sight;
    private float enlarged = 1f;
    private int samples = 1;
    private int nextUnseen;

    public PartPainter(GL gl, World world, TextureStore textures)
    {
        this.gl = gl;
        this.world = world;
        this.textures = textures;
        meshes = new MeshStore(gl, world.Drawings);
        records = new RecordBuffer(gl);
        parts = new PartChoice(world);
        var anchors = $"#define ANCHORS {PoseTable.MostAnchors}\n#define TEXELS {PartRecord.Texels}\n"
            + $"#define RECORD_MASK {(1 << GpuVertex.RecordBits) - 1}u\n#define RADIUS_STEP {GpuVertex.RadiusStep.ToString("F6", CultureInfo.InvariantCulture)}";
        plain = new ShaderProgram(gl, "part.vert", "part.frag", anchors);
        makes = [.. parts.Closed.Select((_, make) => new ShaderProgram(gl, "part.vert", "part.frag", $"{anchors}\n#define FIBROUS {make}"))];
        textured = new ShaderProgram(gl, "part.vert", "part.frag", anchors + "\n#define TEXTURED");
        decal = new ShaderProgram(gl, "part.vert", "part.frag", anchors + "\n#define TEXTURED\n#define DECAL");
        outline = new ShaderProgram(gl, "part.vert", "outline.frag", anchors + "\n#define OUTLINE");
        covered = new ShaderProgram(gl, "part.vert", "covered.frag", anchors + "\n#define COVERED");
        coveredClosed = new ShaderProgram(gl, "part.vert", "covered.frag", anchors + "\n#define COVERED\n#define CLOSED");
        cover = new Cover(gl);
        counts = new PixelCounts(gl);
        shares = new PartNumbers(gl);
        grain = new GrainTexture(gl);
        relief = new ReliefTexture(gl);
        prepareRun = texture => Prepare(texture is null ? plain : textured, texture);
        prepareMakes = [.. makes.Select(make => (Action<Texture?>)(_ => Prepare(make, null)))];
        prepareFogged = PrepareFogged;
        prepareDecal = texture => Prepare(decal, texture);
        prepareOutline = _ => PrepareOutline();
        prepareCovered = _ => PrepareCovered(covered);
        prepareCoveredClosed = _ => PrepareCovered(coveredClosed);
        // The inner sides of closed parts are passed over: that spares a third of the work.
        solidPasses =
        [
            .. makes.SelectMany((_, make) => new Pass[]
            {
                new(parts.Closed[make], prepareMakes[make], ReplaceColours, true),
                new(parts.Open[make], prepareMakes[make], ReplaceColours),
            }),
            new(parts.Others, prepareRun, ReplaceColours),
        ];
        // The skin's pieces reach over each other, and arms hang before the trunk: only what is nearest counts, or each seam would show.
        fadedPasses =
        [
            new(parts.Fogged, prepareCovered, ClearAlpha), new(parts.Faded, prepareRun, Blend), new(parts.Fogged, prepareFogged, BlendIntoFog),
            new(parts.Veils, prepareCovered, LeaveColours), new(parts.Veils, prepareRun, BlendNearest),
        ];
        coveredPasses =
        [
            new(parts.Shining, prepareCoveredClosed, MarkSight, true), new(parts.ShiningOpen, prepareCovered, MarkSight), new(parts.Ribbons, prepareCovered, MarkLines),
            new(parts.Shining, prepareCoveredClosed, MarkCovered, true, DepthFunction.Greater), new(parts.ShiningOpen, prepareCovered, MarkCovered, false, DepthFunction.Greater),
            new(parts.ShiningVeils, prepareCoveredClosed, BlendVeil, true, DepthFunction.Greater), new(parts.ShiningOpenVeils, prepareCovered, BlendVeil, false, DepthFunction.Greater),
        ];
    }

    /// <summary>A driver that draws by the processor keeps memory for all triangles that are on their way, and never gives it back.</summary>
    public int MostTrianglesAtOnce { get; set; } = int.MaxValue;

    /// <summary>Faded parts take longer: each pixel of them is painted, also of those behind others.</summary>
    public int MostFadedAtOnce { get; set; } = int.MaxValue;

    /// <summary>Covered pieces will be left out, so it's worth knowing where they lie.</summary>
    public bool KnowsPatches { set => meshes.KnowsPatches = value; }

    public int DrawCallCount { get; private set; }

    public int PartCount { get; private set; }

    public int TriangleCount { get; private set; }

    /// <summary>How long the graphics driver kept the calls.</summary>
    public TimeSpan DriverTime { get; private set; }

    /// <summary>This picture's hollows aren't shaded, but those of the one that follows when all is still: parts are drawn about as dark at once.</summary>
    public bool AwaitsShade { get; set; }

    private float SlimmestLit => parts.AllShining.Closed > FewCords ? Slimmest / 2f : Thin;

    private float Thin => 2f * SlimmestLitCord / sight.Projection.Y;

    private float Slimmest => sight.Ground < BrightGround ? 0f : 2f * SlimmestCord / sight.Projection.Y;

    /// <summary>Brings the card up to date; tells whether new meshes came to it.</summary>
    public bool Send(double milliseconds)
    {
        var anyNew = meshes.Send(milliseconds);
        SendRecords();
        return anyNew;
    }

    /// <summary>Brings only looks and places up to date on the card.</summary>
    public void SendRecords() => records.Send(world.Drawings);

    public void StartCounting() => (DrawCallCount, PartCount, TriangleCount, DriverTime) = (0, 0, 0, TimeSpan.Zero);

    /// <summary>Chooses what a camera sees; from now on that is painted.</summary>
    /// <param name="seeing">The camera.</param>
    /// <param name="enlarged">How many pixels are drawn for each that it has on the screen.</param>
    /// <param name="samples">How many times each of those is counted.</param>
    public void Look(Camera seeing, float enlarged, int samples)
    {
        (sight, this.enlarged, this.samples) = (Sight.Of(seeing), enlarged, samples);
        parts.Look(seeing);
    }

    /// <summary>Draws the next piece of the solid parts; false when none is left.</summary>
    public bool PaintSolid(ref PiecePlace place)
    {
        if (place == default)
            foreach (var slot in parts.Solid) parts.CallsFor(world.Drawings.Places[slot]).Add(world.Drawings.Places[slot]);
        return PaintNext(solidPasses, ref place, MostTrianglesAtOnce);
    }

    /// <summary>Chooses the solid parts that were seen in the last picture; true when these are all that have to be drawn.</summary>
    public bool ChooseSeen()
    {
        var places = world.Drawings.Places;
        var chosen = parts.Solid;
        var triangles = 0;
        foreach (var slot in chosen) triangles += places[slot].IndexCount / 3;
        nextUnseen = 0;
        if (triangles >= FewTriangles)
        {
            foreach (var slot in chosen) AddSeen(places[slot]);
            PartCount += chosen.Length;
            return false;
        }

        foreach (var slot in chosen) parts.CallsFor(places[slot]).Add(places[slot]);
        return true;
    }

    /// <summary>Chooses the next of those that can be seen beside them, from the nearest on; true when none is left after these.</summary>
    /// <param name="canvas">What was drawn so far: it covers others.</param>
    public bool ChooseUncovered(Canvas canvas)
    {
        var places = world.Drawings.Places;
        var chosen = parts.Solid;
        var start = Stopwatch.GetTimestamp();
        cover.Look(canvas, sight, enlarged);
        DriverTime += Stopwatch.GetElapsedTime(start);
        for (var triangles = 0; nextUnseen < chosen.Length && triangles < TrianglesBetweenLooks; nextUnseen++)
            triangles += AddUncovered(chosen[nextUnseen], ref places[chosen[nextUnseen]]);
        return nextUnseen == chosen.Length;
    }

    /// <summary>Draws the next piece of what was chosen; false when none is left.</summary>
    public bool PaintChosen(ref PiecePlace place)
    {
        if (PaintNext(solidPasses, ref place, MostTrianglesAtOnce)) return true;
        parts.ClearSolid();
        return false;
    }

    /// <summary>Fills the open ends of skin that has nothing in it. It comes after the shades of hollows, or one would see that it is one.</summary>
    public void PaintEnds()
    {
        if (parts.Empty.Count == 0) return;
        ReplaceColours();
        gl.CullFace(TriangleFace.Front);
        SubmitAll(parts.Empty, prepareMakes[0], cullFaces: true);
        gl.CullFace(TriangleFace.Back);
    }

    /// <summary>Draws the lines around parts, where nothing stands before them. What a part is half sunk in doesn't cut its line.</summary>
    public void PaintOutlines()
    {
        if (parts.Outlined.Count == 0) return;
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.StencilTest);
        gl.ColorMask(false, false, false, false);
        gl.StencilFunc(StencilFunction.Always, 1, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        SubmitAll(parts.Outlined, prepareCovered);
        gl.ColorMask(true, true, true, true);
        gl.StencilFunc(StencilFunction.Equal, 0, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Keep);
        SubmitAll(parts.Outlined, prepareOutline);
        gl.Disable(EnableCap.StencilTest);
        gl.Clear(ClearBufferMask.StencilBufferBit);
    }

    /// <summary>Lays pictures over the parts that have one.</summary>
    public void PaintDecals()
    {
        Blend();
        SubmitAll(parts.Decals, prepareDecal);
        gl.DepthMask(true);
    }

    /// <summary>Draws the next piece of the faded parts over what is there; false when none is left.</summary>
    public bool PaintFaded(ref PiecePlace place) => PaintNext(fadedPasses, ref place, Math.Min(MostTrianglesAtOnce, MostFadedAtOnce));

    /// <summary>
    /// Each draws a part in another way into whatever is bound, if that way isn't in use just now. A driver that draws by the processor
    /// compiles each when it first comes, which takes longer than a frame may.
    /// </summary>
    public IEnumerable<Action> Ways()
    {
        // For the driver, pictures whose sides are powers of two are one kind.
        using var picture = new Texture(new Picture(SampleSize, SampleSize));
        foreach (var pass in (Pass[])[.. solidPasses, .. fadedPasses])
        {
            yield return () => Try(pass, null);
            if (pass.Prepare == prepareRun) yield return () => Try(pass, picture);
        }

        yield return () => TryOn(parts.Decals, picture, PaintDecals);
        yield return () => TryOn(parts.Outlined, null, PaintOutlines);
        yield return () => TryOn(parts.Shining, null, () => TryOn(parts.ShiningVeils, null, PaintAllCovered));
        yield return () => TryOn(parts.ShiningOpen, null, () => TryOn(parts.ShiningOpenVeils, null, PaintAllCovered));
    }

    /// <summary>Gives back what only further meshes need.</summary>
    public void Rest() => meshes.Shrink();

    public void Dispose()
    {
        meshes.Dispose();
        records.Dispose();
        foreach (var make in makes) make.Dispose();
        plain.Dispose();
        textured.Dispose();
        decal.Dispose();
        outline.Dispose();
        covered.Dispose();
        coveredClosed.Dispose();
        cover.Dispose();
        counts.Dispose();
        shares.Dispose();
        grain.Dispose();
        relief.Dispose();
    }

    private void Try(Pass pass, Texture? texture)
    {
        if (FindSample() is not { } place) return;
        var (calls, next) = (new DrawCalls(), 0);
        calls.Add(place, texture);
        pass.Mix();
        SubmitNext(calls, ref next, pass.Prepare, pass.CullsFaces, DepthFunction.Lequal, MostTrianglesAtOnce);
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
    }

    private void TryOn(DrawCalls calls, Texture? texture, Action paint)
    {
        if (calls.Count > 0 || FindSample() is not { } place) return;
        calls.Add(place, texture);
        paint();
        calls.Clear();
    }

    /// <summary>The smallest part that is on the card.</summary>
    private PartPlace? FindSample()
    {
        PartPlace? found = null;
        foreach (ref readonly var place in world.Drawings.Places)
            if (place.IndexCount > 0 && (found is null || place.IndexCount < found.Value.IndexCount)) found = place;
        return found;
    }

    private void Blend()
    {
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.DepthMask(false);
    }

    /// <summary>From now on the picture's alpha tells how thick the fog is that faded parts lay before what stands out.</summary>
    private void ClearAlpha()
    {
        Blend();
        gl.BlendFunc(BlendingFactor.Zero, BlendingFactor.Zero);
        gl.ColorMask(false, false, false, true);
    }

    /// <summary>As much as the fog has taken from a part comes back, so it is as plain to see behind thirty faded ones as behind one.</summary>
    private void BlendIntoFog()
    {
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.DstAlpha, BlendingFactor.OneMinusDstAlpha, BlendingFactor.One, BlendingFactor.Zero);
        gl.DepthMask(false);
    }

    private void ReplaceColours()
    {
        gl.Disable(EnableCap.Blend);
        gl.DepthMask(true);
    }

    private void BlendNearest()
    {
        Blend();
        gl.DepthMask(true);
    }

    private void LeaveColours()
    {
        gl.DepthMask(true);
        gl.ColorMask(false, false, false, false);
    }

    private void SubmitAll(DrawCalls calls, Action<Texture?> prepare, DepthFunction depth = DepthFunction.Lequal, bool cullFaces = false)
    {
        for (var next = 0; next < calls.Count;) SubmitNext(calls, ref next, prepare, cullFaces, depth, MostTrianglesAtOnce);
        Count(calls);
    }

    private bool PaintNext(Pass[] passes, ref PiecePlace place, int mostTriangles)
    {
        while (place.Pass < passes.Length && place.Next == passes[place.Pass].Calls.Count)
        {
            Count(passes[place.Pass].Calls);
            place = new(place.Pass + 1, 0);
        }

        if (place.Pass == passes.Length) return false;
        var (calls, prepare, mix, cullsFaces, depth) = passes[place.Pass];
        mix();
        var next = place.Next;
        SubmitNext(calls, ref next, prepare, cullsFaces, depth, mostTriangles);
        place = place with { Next = next };
        // Whoever draws between two pieces counts on it.
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        return true;
    }

    private void SubmitNext(DrawCalls calls, ref int next, Action<Texture?> prepare, bool cullFaces, DepthFunction depth, int mostTriangles)
    {
        var start = Stopwatch.GetTimestamp();
        meshes.Bind();
        records.Bind();
        relief.Bind(TextureUnit.Texture7);
        grain.Bind(TextureUnit.Texture2);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(depth);
        if (cullFaces) gl.Enable(EnableCap.CullFace);
        else gl.Disable(EnableCap.CullFace);
        gl.FrontFace(FrontFaceDirection.CW);
        calls.Submit(gl, prepare, mostTriangles, ref next);
        if (next < calls.Count && MostTrianglesAtOnce < int.MaxValue) gl.Finish();
        DriverTime += Stopwatch.GetElapsedTime(start);
    }

    private void Count(DrawCalls calls)
    {
        DrawCallCount += calls.RunCount;
        PartCount += calls.Parts;
        TriangleCount += calls.Triangles;
    }

    private void AddSeen(in PartPlace place)
    {
        var seen = place.Seen!;
        for (var first = 0; first < seen.Length; first++)
        {
            var end = first;
            while (end < seen.Length && seen[end]) end++;
            if (end > first) parts.CallsFor(place).Add(place, first, end);
            first = end;
        }
    }

    /// <summary>Adds what can be seen and wasn't drawn before, tells how many triangles that are, and notes for the next picture what can.</summary>
    private int AddUncovered(int slot, ref PartPlace place)
    {
        var toView = parts.ToView(slot);
        var seen = place.Seen!;
        var patches = seen.Length == 1 ? null : place.Patches ??= world.Drawings[slot]!.Mesh!.Patches;
        var (firstNew, pieces) = (-1, 0);
        var grown = new Vector3(new Vector2((place.IsGlowing ? SlimmestLit : Slimmest) * toView.Translation.Z), 0f);
        var isHidden = cover.Hides(parts.CentreOf(place), new Vector3(parts.RadiusOf(place)) + grown);
        Vector3 x = new(toView.M11, toView.M12, toView.M13), y = new(toView.M21, toView.M22, toView.M23), z = new(toView.M31, toView.M32, toView.M33);
        Vector3 halfX = Vector3.Abs(x), halfY = Vector3.Abs(y), halfZ = Vector3.Abs(z);
        for (var i = 0; i < seen.Length; i++)
        {
            var isSeen = !isHidden;
            if (isSeen && patches is not null)
            {
                ref readonly var patch = ref patches[i];
                isSeen = !cover.Hides(
                    x * patch.Centre.X + y * patch.Centre.Y + z * patch.Centre.Z + toView.Translation,
                    halfX * patch.HalfSize.X + halfY * patch.HalfSize.Y + halfZ * patch.HalfSize.Z + grown);
            }

            var isNew = isSeen && !seen[i];
            seen[i] = isSeen;
            if (isNew) pieces++;
            if (isNew && firstNew < 0) firstNew = i;
            if (isNew || firstNew < 0) continue;
            parts.CallsFor(place).Add(place, firstNew, i);
            firstNew = -1;
        }

        if (firstNew >= 0) parts.CallsFor(place).Add(place, firstNew, seen.Length);
        return seen.Length == 1 ? pieces * place.IndexCount / 3 : pieces * Patch.Corners / 3;
    }

    private void Prepare(ShaderProgram program, Texture? texture)
    {
        SendPlaces(program);
        SendLight(program);
        // What is laid over a part comes after the shade.
        gl.Uniform1(program["awaited"], AwaitsShade && program != decal ? sight.Rect.Height * enlarged / 800f : 0f);
        gl.Uniform1(program["shining"], 1f);
        gl.Uniform1(program["grain"], 2);
        gl.Uniform1(program["relief"], 7);
        if (texture is null) return;
        gl.Uniform1(program["picture"], 1);
        // Pictures begin with their upper row, what a camera drew with the lower one.
        gl.Uniform2(program["rows"], texture is RenderTexture ? new Vector2(0f, 1f) : new Vector2(1f, -1f));
        textures.Bind(texture, PictureUnit);
    }

    private void PrepareFogged(Texture? texture)
    {
        Prepare(texture is null ? plain : textured, texture);
        gl.Uniform1((texture is null ? plain : textured)["shining"], FoggedGlow);
    }

    private void PrepareOutline()
    {
        SendPlaces(outline);
        var width = MathF.Max(2f, sight.Rect.Height * OutlineWidth) * 2f;
        gl.Uniform2(outline["outlineWidth"], width / sight.Rect.Width, width / sight.Rect.Height);
    }

    private void SendPlaces(ShaderProgram program)
    {
        program.Use();
        gl.Uniform1(program["parts"], 0);
        fixed (Vector4* rows = parts.AnchorRows) gl.Uniform4(program["anchors"], (uint)parts.AnchorRows.Length, (float*)rows);
        gl.Uniform4(program["projection"], sight.Projection);
        gl.Uniform2(program["shift"], sight.Shift);
        gl.Uniform2(program["slimmest"], Slimmest, SlimmestLit);
        gl.Uniform1(program["slim"], Thin);
    }

    private void SendLight(ShaderProgram program)
    {
        var colour = (world.Drawings.Light?.Colour ?? Colour.White).ToLight();
        gl.Uniform3(program["sunDirection"], SunDirection);
        gl.Uniform3(program["sunColour"], new Vector3(colour.X, colour.Y, colour.Z));
        gl.Uniform3(program["up"], sight.Up);
        gl.Uniform1(program["ground"], sight.Ground);
    }

    /// <summary>Parts that are drawn in the same way.</summary>
    /// <param name="Calls">What is drawn.</param>
    /// <param name="Prepare">Chooses the program for a texture, or for none.</param>
    /// <param name="Mix">Says what becomes of the colours and depths that are there.</param>
    /// <param name="CullsFaces">Leaves out the sides that look away.</param>
    /// <param name="Depth">Whether what lies before other parts is drawn, or what lies behind them.</param>
    private readonly record struct Pass(DrawCalls Calls, Action<Texture?> Prepare, Action Mix, bool CullsFaces = false, DepthFunction Depth = DepthFunction.Lequal);
}
