using Newtonsoft.Json.Linq;

namespace Osmer.Special;

/// <summary>Lets a lesson keep which trigger point is shown, and whether with the area where it hurts. The muscles and the skin around it are parts.</summary>
internal sealed class TriggerInLesson : ILessonProp
{
    public string Name => "trigger point";

    public int State => Now?.GetHashCode() ?? 0;

    private static CFDModelView? View => FrontView.Current?.Anatomy as CFDModelView is { Noun: CFDModelView.SecondView } view ? view : null;

    private static Kept? Now =>
        View is { currentTrigger: { } point } view && CFDDefined.GetInstance().CurrentRelation is { } relation ? new(relation.name, point.trigger_no, view.IsPainShown) : null;

    public JToken? Take(LessonFiles files) => Now is { } kept ? JObject.FromObject(kept) : null;

    public void Show(JToken? kept, string folder)
    {
        if (View is not { } view || Json.Read<Kept>(Json.TextOf(kept)) is not { } read) return;
        if (read.Point != view.currentTrigger?.trigger_no) view.Functions.OfType<CFDModelMessageUIFunction>().FirstOrDefault()?.ShowAgain(read.Relation, read.Point);
    }

    /// <summary>The states of the parts show the area with its point.</summary>
    public void Choose(JToken? kept, bool movesBody)
    {
        if (Json.Read<Kept>(Json.TextOf(kept)) is { } read) View?.SetTengTongQUVisible(read.HasPain);
    }

    private sealed record Kept(string Relation, string Point, bool HasPain);
}
