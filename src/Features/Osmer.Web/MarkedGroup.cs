using System.Numerics;

namespace Osmer.Web;

/// <summary>Parts that the page has named together: they are red, and their middle is the anchor of the page's label.</summary>
internal sealed class MarkedGroup(string name, string[] partNames)
{
    private List<Model> parts = [];
    private Transform? models;
    private Vector3 anchor;

    public string Name => name;

    public bool HasParts => parts.Count > 0;

    public IEnumerable<Model> Parts => parts.Where(part => !part.IsGone());

    /// <summary>Finds those of its parts that the view shows; in another view than before it finds them anew.</summary>
    public void FindIn(FrontView view)
    {
        if (models == view.Models && HasParts && Parts.Count() == parts.Count) return;
        models = view.Models;
        parts = [.. partNames.SelectMany(named => Resolve(named, view)).Distinct().Where(part => part.isActive)];
        anchor = parts.Aggregate(Bounds.Empty, (box, part) => box.Including(models.ToLocal(part.Transform.Position))).Centre;
    }

    /// <summary>Several parts are shown on the whole body, so that all of them can be seen.</summary>
    public void BringIntoSight(FrontView view)
    {
        if (parts.Count > 1) view.StandAsUsual();
    }

    /// <summary>In pixels from the bottom left; zero where the view has none of its parts.</summary>
    public Vector2 PlaceIn(FrontView? view, Camera? camera) =>
        HasParts && camera is not null && view?.Models == models ? camera.WorldToScreen(models!.ToWorld(anchor)).AsVector2() : Vector2.Zero;

    private static IEnumerable<Model> Resolve(string named, FrontView view)
    {
        List<Model> found = [.. GroupNames.Resolve([named], view.Parts.ContainsKey).Select(view.Parts.GetValueOrDefault).OfType<Model>()];
        if (found.Count == 0) osmer_log.osmer_write_log($"not found: {named} when select");
        return found;
    }
}
