using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Pens;

/// <summary>What all pens draw on: one sheet for flat strokes and one trail, above the body and below the panels.</summary>
public sealed class PenInk
{
    private Routine? way;

    public PenInk()
    {
        var holder = new Entity(ViewerContext.Current.World, nameof(PenInk));
        (Sheet, Trail) = (holder.AddComponent<InkSheet>(), holder.AddComponent<InkTrail>());
    }

    public static PenInk Current => ViewerContext.Current.Shared<PenInk>();

    /// <summary>Strokes are to be seen, flat ones or ribbons on the body in front.</summary>
    public static bool HasStrokes => Current.Sheet.IsDrawnOn || Ribbons.Any(ribbons => ribbons.Strokes.Count > 0);

    public InkSheet Sheet { get; }

    public InkTrail Trail { get; }

    private static List<DrawMeshManager> Ribbons => [.. FrontView.Current?.Models.Entity.GetAllInChildren<DrawMeshManager>() ?? []];

    /// <summary>For a picture of the body in front without the strokes that lie on it.</summary>
    public static void ShowRibbons(bool areShown) => Ribbons.ForEach(ribbons => ribbons.Entity.SetActive(areShown));

    /// <summary>For as long as a panel is what one draws on, as the picture of a section is.</summary>
    public void LayOverPanels(bool isOver)
    {
        way?.Stop();
        way = isOver ? Tick.StartTasklingInvoke(GiveWay()) : null;
        if (!isOver) Place(-1);
    }

    /// <summary>Pages and questions that open over that panel lie over the strokes too.</summary>
    private IEnumerator<Step?> GiveWay()
    {
        while (true)
        {
            Place(UIManager.Ui.Layers.Modal is null ? 1 : -1);
            yield return null;
        }
    }

    private void Place(int order) => Sheet.Order = Trail.Order = order;
}
