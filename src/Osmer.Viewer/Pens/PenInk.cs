namespace Osmer.Viewer.Pens;

/// <summary>What all pens draw on: one sheet for flat strokes and one trail, above the body and below the panels.</summary>
public sealed class PenInk
{
    public PenInk()
    {
        var holder = new Entity(ViewerContext.Current.World, nameof(PenInk));
        (Sheet, Trail) = (holder.AddComponent<InkSheet>(), holder.AddComponent<InkTrail>());
    }

    public static PenInk Current => ViewerContext.Current.Shared<PenInk>();

    public InkSheet Sheet { get; }

    public InkTrail Trail { get; }

    /// <summary>For as long as a panel is what one draws on, as the picture of a section is.</summary>
    public void LayOverPanels(bool isOver) => Sheet.Order = Trail.Order = isOver ? 1 : -1;
}
