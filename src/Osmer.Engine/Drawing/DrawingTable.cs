using System.Numerics;

namespace Osmer.Engine;

/// <summary>All drawings of a world as rows of numbers, in the form in which the graphics card reads them.</summary>
internal sealed class DrawingTable(World world)
{
    /// <summary>How far before its part an outline lies, in sizes of it, and at most in metres.</summary>
    private const float OutlineLift = 2.2f, MostOutlineLift = 0.06f;

    private readonly List<Camera> cameras = [];
    private readonly Stack<int> freeSlots = new();
    private readonly List<int> waiting = [];
    private MeshDrawing?[] drawings = new MeshDrawing?[256];
    private PartRecord[] records = new PartRecord[256];
    private PartPlace[] places = new PartPlace[256];
    private bool camerasSorted = true;
    private DirectionalLight? light;

    // Thousands of parts mostly change to the same colour.
    private Colour lastColour;
    private Vector4 lastLight;

    /// <summary>Rows in use, freed ones between them included.</summary>
    public int Count { get; private set; }

    public ReadOnlySpan<PartRecord> Records => records.AsSpan(0, Count);

    public Span<PartPlace> Places => places.AsSpan(0, Count);

    /// <summary>Set when the card's copy of the records is out of date.</summary>
    public bool RecordsChanged { get; set; }

    /// <summary>Set when the scene looks different from the picture of it.</summary>
    public bool SceneChanged { get; set; } = true;

    /// <summary>The drawings whose mesh the card doesn't have yet, in the order in which they came.</summary>
    public List<int> Waiting => waiting;

    /// <summary>The drawings whose bones have moved since the card got their vertices.</summary>
    public HashSet<SkinnedDrawing> Bent { get; } = [];

    /// <summary>Draws the picture of one camera out of turn.</summary>
    public Func<Camera, Picture?>? Photographer { get; set; }

    /// <summary>Told when the card may forget a drawing's mesh.</summary>
    public event Action<int>? Released;

    public DirectionalLight? Light
    {
        get => light;
        set
        {
            light = value;
            Touch();
        }
    }

    /// <summary>The cameras in the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            if (camerasSorted) return cameras;
            var sorted = cameras.OrderBy(camera => camera.Order).ToArray();
            cameras.Clear();
            cameras.AddRange(sorted);
            camerasSorted = true;
            return cameras;
        }
    }

    /// <summary>The layers over the picture, the lowest first.</summary>
    public List<OverlayLayer> Overlays { get; } = [];

    public bool HasBackdrop => Overlays is [{ IsBackdrop: true }, ..];

    /// <summary>The plates that are shown, in the order in which they are drawn.</summary>
    public List<Plate> Plates { get; } = [];

    public MeshDrawing? this[int slot] => drawings[slot];

    public void Touch()
    {
        SceneChanged = true;
        world.PictureChanged = true;
    }

    public void AddOverlay(OverlayLayer layer)
    {
        var place = Overlays.FindIndex(other => other.Order > layer.Order);
        Overlays.Insert(place < 0 ? Overlays.Count : place, layer);
        if (layer.IsBackdrop) Touch();
        world.PictureChanged = true;
    }

    public void RemoveOverlay(OverlayLayer layer)
    {
        Overlays.Remove(layer);
        if (layer.IsBackdrop) Touch();
        world.PictureChanged = true;
    }

    public void AddCamera(Camera camera)
    {
        cameras.Add(camera);
        CamerasChanged();
    }

    public void RemoveCamera(Camera camera)
    {
        cameras.Remove(camera);
        Touch();
    }

    public void CamerasChanged()
    {
        camerasSorted = false;
        Touch();
    }

    public void Add(MeshDrawing drawing)
    {
        if (!freeSlots.TryPop(out var slot)) slot = Count++;
        if (slot == drawings.Length)
        {
            Array.Resize(ref drawings, slot * 2);
            Array.Resize(ref records, slot * 2);
            Array.Resize(ref places, slot * 2);
        }

        drawing.Slot = slot;
        drawings[slot] = drawing;
        places[slot] = default;
        WriteLook(drawing);
        ChangeMesh(drawing);
    }

    public void Remove(MeshDrawing drawing)
    {
        var slot = drawing.Slot;
        Released?.Invoke(slot);
        drawings[slot] = null;
        places[slot] = default;
        freeSlots.Push(slot);
        drawing.Slot = -1;
        Touch();
    }

    public void Show(MeshDrawing drawing, bool shown)
    {
        places[drawing.Slot].IsShown = shown;
        Touch();
    }

    public void ChangeMesh(MeshDrawing drawing)
    {
        Released?.Invoke(drawing.Slot);
        places[drawing.Slot].IndexCount = 0;
        if (drawing.Mesh is { TriangleCount: > 0 }) waiting.Add(drawing.Slot);
        var (anchor, matrix) = PoseAnchor.Find(drawing.Entity);
        WritePose(drawing, anchor, matrix);
    }

    public void Bend(SkinnedDrawing drawing)
    {
        Bent.Add(drawing);
        var (anchor, matrix) = PoseAnchor.Find(drawing.Entity);
        WritePose(drawing, anchor, matrix);
    }

    public void WritePose(MeshDrawing drawing, PoseAnchor? anchor, in Matrix4x4 matrix)
    {
        var slot = drawing.Slot;
        records[slot].SetMatrix(matrix);
        records[slot].Anchor = anchor?.Slot ?? 0;
        ref var place = ref places[slot];
        place.Anchor = anchor?.Slot ?? 0;
        place.Layers = 1 << drawing.Entity.Layer;
        place.IsMirrored = matrix.GetDeterminant() < 0f;
        var box = drawing.Box;
        place.Centre = Vector3.Transform(box.Centre, matrix);
        place.Radius = box.Transformed(matrix).HalfSize.Length();
        RecordChanged();
    }

    public void WriteLook(MeshDrawing drawing)
    {
        var slot = drawing.Slot;
        var look = drawing.Look;
        ref var record = ref records[slot];
        if (lastColour != look.Colour) (lastColour, lastLight) = (look.Colour, look.Colour.ToLight());
        record.Colour = lastLight with { W = look.Alpha };
        record.Share = look.Share;
        record.Glow = look.Glow;
        record.Surface = drawing.Surface.Packed;
        places[slot].IsSolid = look.Alpha >= 1f && drawing.Texture is not { HasHoles: true };
        if (drawing.Outline is { } outline)
        {
            record.Outline = new Vector4(
                outline.R, outline.G, outline.B, MathF.Min((drawing.Mesh?.Bounds.HalfSize.Length() ?? 0f) * OutlineLift, MostOutlineLift));
        }
        places[slot].IsOutlined = drawing.Outline is not null;
        (places[slot].ShinesThrough, places[slot].IsGlowing) = (look.ShinesThrough, look.Glow > 0f);
        places[slot].IsClosed = !drawing.Surface.TwoSided;
        (places[slot].IsLit, places[slot].IsFibrous) = (drawing.Surface.Lit, drawing.Surface.Fibrous);
        places[slot].IsVeil = drawing.Surface.Relief == Relief.Leathery;
        places[slot].IsInvisible = look.Alpha <= 0f;
        places[slot].Texture = drawing.Texture;
        places[slot].Decal = drawing.Decal;
        RecordChanged();
    }

    private void RecordChanged()
    {
        RecordsChanged = true;
        Touch();
    }
}
