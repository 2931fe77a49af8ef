using System.Numerics;

namespace Osmer.Engine;

/// <summary>Finds the parts that a camera sees, and sorts them by how they are drawn.</summary>
internal sealed class PartChoice(World world)
{
    private readonly Matrix4x4[] anchorsToView = new Matrix4x4[PoseTable.MostAnchors];
    private readonly float[] anchorScales = new float[PoseTable.MostAnchors];
    private readonly bool[] anchorsMirrored = new bool[PoseTable.MostAnchors];
    private int[] solid = [], later = [];
    private float[] solidKeys = [], laterKeys = [];
    private int solidCount;

    /// <summary>Solid parts whose inner sides nobody sees: first those without fibres, then those of fibres.</summary>
    public DrawCalls[] Closed { get; } = [new(), new()];

    /// <summary>Solid parts that one can look into, in the same order.</summary>
    public DrawCalls[] Open { get; } = [new(), new()];

    /// <summary>Solid parts with a texture or without light.</summary>
    public DrawCalls Others { get; } = new();

    /// <summary>Solid skin with nothing in it: one looks into its open ends.</summary>
    public DrawCalls Empty { get; } = new();

    public DrawCalls Faded { get; } = new();

    /// <summary>The faded skin.</summary>
    public DrawCalls Veils { get; } = new();

    public DrawCalls Outlined { get; } = new();

    public DrawCalls Decals { get; } = new();

    /// <summary>What is seen also where others cover it, also outside of the picture.</summary>
    public ShiningParts AllShining { get; } = new();

    /// <summary>What of it is in the picture, by the counts that they share, when nothing of it has inner sides to be seen.</summary>
    public DrawCalls Shining { get; } = new();

    /// <summary>The same when one can look into some of it. One way of drawing has to do for all, or those of the other would come behind.</summary>
    public DrawCalls ShiningOpen { get; } = new();

    /// <summary>The same as <see cref="Shining"/>, the nearest first.</summary>
    public DrawCalls ShiningVeils { get; } = new();

    /// <summary>The same as <see cref="ShiningOpen"/>, the nearest first.</summary>
    public DrawCalls ShiningOpenVeils { get; } = new();

    /// <summary>Those of them that are solid, while faded parts lie around them like fog.</summary>
    public DrawCalls Fogged { get; } = new();

    /// <summary>Lines that somebody has drawn on the body: nothing shines through them.</summary>
    public DrawCalls Ribbons { get; } = new();

    /// <summary>The way from each anchor into the camera's space, as shaders take it: three rows each.</summary>
    public Vector4[] AnchorRows { get; } = new Vector4[PoseTable.MostAnchors * 3];

    /// <summary>The slots of the solid parts without a texture, the nearest first.</summary>
    public ReadOnlySpan<int> Solid => solid.AsSpan(0, solidCount);

    public void Look(Camera camera)
    {
        PlaceAnchors(camera);
        Choose(camera);
    }

    /// <summary>The way from a part's own space into the camera's.</summary>
    public Matrix4x4 ToView(int slot) => world.Drawings.Records[slot].Matrix * anchorsToView[world.Drawings.Places[slot].Anchor];

    /// <summary>A part's middle as the camera sees it.</summary>
    public Vector3 CentreOf(in PartPlace place) => Vector3.Transform(place.Centre, anchorsToView[place.Anchor]);

    public float RadiusOf(in PartPlace place) => place.Radius * anchorScales[place.Anchor];

    /// <summary>Where a solid part is drawn.</summary>
    public DrawCalls CallsFor(in PartPlace place) =>
        !place.IsLit ? Others : (HidesInside(place) ? Closed : Open)[place.IsFibrous ? 1 : 0];

    /// <summary>Has the solid parts begin anew; which they are stays known.</summary>
    public void ClearSolid()
    {
        Others.Clear();
        for (var make = 0; make < Closed.Length; make++)
        {
            Closed[make].Clear();
            Open[make].Clear();
        }
    }

    /// <summary>All that looks away from the camera is the inner side of a closed part.</summary>
    private bool HidesInside(in PartPlace place) => place.IsClosed && place.IsMirrored == anchorsMirrored[place.Anchor];

    private void PlaceAnchors(Camera camera)
    {
        var toView = camera.WorldToView();
        var anchors = world.Poses.Anchors;
        for (var slot = 0; slot < anchors.Length; slot++)
        {
            if (slot > 0 && anchors[slot] is null) continue;
            var m = world.Poses.ToWorld(slot) * toView;
            anchorsToView[slot] = m;
            anchorsMirrored[slot] = m.GetDeterminant() < 0f;
            AnchorRows[slot * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            AnchorRows[slot * 3 + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            AnchorRows[slot * 3 + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            anchorScales[slot] = MathF.Sqrt(MathF.Max(RowLength(m.M11, m.M12, m.M13), MathF.Max(RowLength(m.M21, m.M22, m.M23), RowLength(m.M31, m.M32, m.M33))));
        }

        static float RowLength(float x, float y, float z) => x * x + y * y + z * z;
    }

    /// <summary>Finds the parts in the camera's view and puts them in order.</summary>
    private void Choose(Camera camera)
    {
        solidCount = 0;
        ClearSolid();
        Empty.Clear();
        Outlined.Clear();
        Shining.Clear();
        ShiningOpen.Clear();
        ShiningVeils.Clear();
        ShiningOpenVeils.Clear();
        AllShining.Clear();
        Fogged.Clear();
        Ribbons.Clear();
        Decals.Clear();
        Faded.Clear();
        Veils.Clear();
        var places = world.Drawings.Places;
        if (later.Length < places.Length)
        {
            (solid, later) = (new int[places.Length * 2], new int[places.Length * 2]);
            (solidKeys, laterKeys) = (new float[places.Length * 2], new float[places.Length * 2]);
        }

        var view = new ViewCone(camera);
        var layers = camera.LayerMask;
        int laterCount = 0, texturedCount = 0;
        for (var slot = 0; slot < places.Length; slot++)
        {
            ref readonly var place = ref places[slot];
            if (!place.IsShown || place.IsInvisible || place.IndexCount == 0 || (place.Layers & layers) == 0) continue;
            var centre = CentreOf(place);
            var isSeen = view.Meets(centre, RadiusOf(place));
            if (place.ShinesThrough) AllShining.Add(slot, place, isSeen ? centre.Length() : ShiningParts.Unseen, HidesInside(place));
            if (!isSeen) continue;
            if (place.IsOutlined) Outlined.Add(place, null);
            if (place is { ShinesThrough: true, IsSolid: true }) Fogged.Add(place);
            if (place is { ShinesThrough: false, IsLit: false, IsSolid: true, Texture: null }) Ribbons.Add(place, null);
            if (place.Decal is not null) Decals.Add(place, place.Decal);
            if (place is { IsSolid: true, Texture: null })
            {
                solid[solidCount] = slot;
                solidKeys[solidCount++] = centre.Length() - RadiusOf(place);
                continue;
            }

            // Solid parts with a texture come first, sorted by it; then the faded ones by their distance, and last those of them that shine.
            later[laterCount] = slot;
            laterKeys[laterCount++] = place.IsSolid ? float.NegativeInfinity : place.IsGlowing ? 1f / centre.LengthSquared() : -centre.LengthSquared();
            if (place.IsSolid) texturedCount++;
        }

        if (AllShining.HasOpen) AllShining.HandOn(places, ShiningOpen, ShiningOpenVeils);
        else AllShining.HandOn(places, Shining, ShiningVeils);
        FindEmptySkin(places, laterCount);
        // The nearest come first: what they cover isn't lit.
        Array.Sort(solidKeys, solid, 0, solidCount);
        Array.Sort(laterKeys, later, 0, laterCount);
        for (var i = 0; i < texturedCount; i++) laterKeys[i] = places[later[i]].Texture!.GetHashCode();
        Array.Sort(laterKeys, later, 0, texturedCount);
        for (var i = 0; i < laterCount; i++) (i < texturedCount ? Others : places[later[i]].IsVeil ? Veils : Faded).Add(places[later[i]]);
        if (Faded.Count == 0) Fogged.Clear();
    }

    private void FindEmptySkin(Span<PartPlace> places, int laterCount)
    {
        foreach (var slot in Solid)
        {
            ref readonly var skin = ref places[slot];
            if (skin.IsVeil && CallsFor(skin) == Closed[0] && !HasNear(places, skin, Solid) && !HasNear(places, skin, later.AsSpan(0, laterCount))) Empty.Add(skin);
        }
    }

    /// <summary>Whether a part other than skin is shown around or in a piece of it.</summary>
    private bool HasNear(Span<PartPlace> places, in PartPlace skin, ReadOnlySpan<int> slots)
    {
        var (centre, radius) = (CentreOf(skin), RadiusOf(skin));
        foreach (var slot in slots)
        {
            ref readonly var place = ref places[slot];
            if (place is { IsVeil: false, IsLit: true } && Vector3.Distance(CentreOf(place), centre) < radius + RadiusOf(place)) return true;
        }

        return false;
    }

    /// <summary>What a camera can see, in its own space.</summary>
    private readonly struct ViewCone
    {
        private readonly float near, far, slopeX, slopeY, lengthX, lengthY;

        public ViewCone(Camera camera)
        {
            near = camera.Near;
            far = camera.Far;
            slopeY = camera.Slope;
            slopeX = slopeY * camera.PixelRect.Width / camera.PixelRect.Height;
            // Wide enough for what a moved picture shows at one edge.
            slopeX *= (1f + MathF.Abs(camera.Shift.X)) / camera.Framing.Size;
            slopeY *= (1f + MathF.Abs(camera.Shift.Y)) / camera.Framing.Size;
            lengthX = MathF.Sqrt(1f + slopeX * slopeX);
            lengthY = MathF.Sqrt(1f + slopeY * slopeY);
        }

        public bool Meets(Vector3 centre, float radius) =>
            centre.Z + radius > near && centre.Z - radius < far
            && MathF.Abs(centre.X) - slopeX * centre.Z < radius * lengthX
            && MathF.Abs(centre.Y) - slopeY * centre.Z < radius * lengthY;
    }
}
