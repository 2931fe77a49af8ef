using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>The ways on which the shown parts of a view fly apart. They are kept among the models, so the body may be turned meanwhile.</summary>
internal sealed class Explosion
{
    /// <summary>A part's way, as a share of its distance from the centre.</summary>
    private const float Reach = 0.8f;

    private readonly List<(Transform Part, Vector3 Home, Vector3 Way)> flights = [];

    public Explosion(AnatomyModelView view, Vector3 centre)
    {
        // The heads of a muscle fly as one, with the first of them.
        var groups = view.CurrentModelData.Where(part => part.Value.isActive).GroupBy(part => part.Value.isIndependent ? part.Key : part.Value.parentModelName);
        foreach (var group in groups)
        {
            var way = (view.GetModelPosition(group.First().Key) - centre) * Reach;
            flights.AddRange(group.Select(part => (part.Value.Transform, part.Value.Transform.LocalPosition, way)));
        }
    }

    /// <summary>Puts the parts so far on their ways: 0 is at home, 1 all the way out.</summary>
    public void Spread(float share)
    {
        foreach (var (part, home, way) in flights) part.LocalPosition = home + way * share;
    }
}
