namespace Osmer.Viewer.Pens;

/// <summary>Keeps flat strokes on the body's picture where they were drawn, when panels or another window move or enlarge that picture.</summary>
internal sealed class InkOnBody : Component
{
    private Framing known = Framing.None;

    /// <summary>A page of slides or a section in front has its own place.</summary>
    public bool IsCovered { get; set; }

    protected override void OnLateUpdate()
    {
        var now = Camera.Main(World)?.Framing ?? Framing.None;
        if (now == known) return;
        if (!IsCovered && World.Screen.PageHeight is null) PenInk.Current.Sheet.Follow(known, now);
        known = now;
    }
}
