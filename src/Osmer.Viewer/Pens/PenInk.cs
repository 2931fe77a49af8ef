using System.Runtime.CompilerServices;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;

namespace Osmer.Viewer.Pens;

/// <summary>What all pens draw on: one sheet for flat strokes and one trail, above the body and below the panels.</summary>
public sealed class PenInk
{
    /// <summary>A lesson shows them, or has taken them in: nobody loses them with the view.</summary>
    private readonly ConditionalWeakTable<object, object?> ofLessons = [];
    private readonly InkOnBody onBody;
    private Routine? way;

    public PenInk()
    {
        var holder = new Entity(ViewerContext.Current.World, nameof(PenInk));
        (Sheet, Trail, onBody) = (holder.AddComponent<InkSheet>(), holder.AddComponent<InkTrail>(), holder.AddComponent<InkOnBody>());
    }

    public static PenInk Current => ViewerContext.Current.Shared<PenInk>();

    /// <summary>Strokes are to be seen, flat ones or ribbons on the body in front.</summary>
    public static bool HasStrokes => Current.Sheet.IsDrawnOn || Ribbons.Any(ribbons => ribbons.Strokes.Count > 0);

    /// <summary>The same without those of lessons.</summary>
    public static bool HasOwnStrokes =>
        Current.Sheet.Strokes.Any(stroke => stroke is { IsShown: true, Points.Count: > 0 } && IsOwn(stroke))
            || Ribbons.Any(ribbons => ribbons.HasOwnStrokes);

    public InkSheet Sheet { get; }

    public InkTrail Trail { get; }

    /// <summary>The strokes on the body in front.</summary>
    public static List<DrawMeshManager> Ribbons => [.. FrontView.Current?.Models.Entity.GetAllInChildren<DrawMeshManager>() ?? []];

    /// <param name="stroke">The stroke itself, or the pieces of one on the body.</param>
    public static bool IsOwn(object stroke) => !Current.ofLessons.TryGetValue(stroke, out _);

    /// <summary>To be called for each new stroke: while a lesson is recorded, it takes them all in.</summary>
    /// <param name="isOfLesson">It is a lesson that draws.</param>
    public static void Note(object stroke, bool isOfLesson)
    {
        if (isOfLesson || ViewerContext.Current.Neighbours.Recorder.Active) Current.ofLessons.AddOrUpdate(stroke, null);
    }

    /// <summary>A lesson could not be saved, and its strokes with it.</summary>
    public static void ForgetLesson() => Current.ofLessons.Clear();

    /// <summary>Takes a picture of the body in front without the strokes that lie on it.</summary>
    public static Picture WithoutRibbons(Func<Picture> take)
    {
        var shown = Ribbons;
        shown.ForEach(ribbons => ribbons.Entity.SetActive(false));
        var picture = take();
        shown.ForEach(ribbons => ribbons.Entity.SetActive(true));
        return picture;
    }

    /// <summary>For as long as a panel is what one draws on, as the picture of a section is.</summary>
    public void LayOverPanels(bool isOver)
    {
        way?.Stop();
        onBody.IsCovered = isOver;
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
