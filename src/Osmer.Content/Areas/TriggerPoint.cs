using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>A trigger point as it is written, on the left; it shapes its marker and its pain area for either side.</summary>
internal sealed record TriggerPoint(string Number, Part Muscle, Sight Sight, Area Pain)
{
    public const string SkinSet = "integumentary_3";

    private const float Radius = 7;
    private const uint MarkerColour = 0xFFE030, PainColour = 0xCCA0FF;

    /// <summary>A part further out than this belongs to another limb.</summary>
    private const float Deepest = 110;

    /// <summary>The pain area on the skin leaves a window over the marker, so wide and through so much flesh: its colour would make that dull.</summary>
    private const float Window = 10, Flesh = 60;

    /// <summary>They are shown with the muscle, as the tendon in which it ends.</summary>
    public IReadOnlyList<Part> Companions { get; init; } = [];

    private Area AroundMarker
    {
        get
        {
            var window = new Zone(new Tube([RowAt(0), RowAt(Flesh)]));
            return Pain with { Zones = new(Pain.Zones.Select(zone => KeyValuePair.Create(zone.Key, zone.Value.Without([window])))) };
        }
    }

    public string NumberOn(char side) => $"{Number}_{side}";

    /// <summary>The viewer finds a marker's area by the first and last pieces of this name.</summary>
    public string PainOn(char side) => $"{Number}_TONGQU_{side}";

    /// <summary>A ball half sunk into the muscle, which knows the muscles and the piece of skin over it.</summary>
    public BuiltPart Marker(AidBuilder builder, PartNames names, char side)
    {
        var muscle = builder.Parts.First(part => part.Name == names.All(Muscle, side)[0].Name);
        var flip = new Vector3(side == 'L' ? 1 : -1, 1, 1);
        var sight = OnSurface(new Sight(Sight.Place * flip, Sight.Direction * flip), muscle);
        var muscles = builder.Parts.Where(part => part.Set == muscle.Set && part != muscle && (part.Group is null || part.Group != muscle.Group))
            .Where(part => sight.Widened(Radius).SelectMany(line => line.Crossings(part)).Any(distance => distance is > 1 and < Deepest));
        var skin = from part in builder.Parts
                   where part is { Set: SkinSet, Tissue: "skin" }
                   from distance in sight.Crossings(part)
                   where distance > -Radius
                   orderby distance
                   select part;
        return new BuiltPart(muscle.Naming, Tissue.Aid, AidBuilder.Ball(sight.Place, Radius, MarkerColour))
        {
            Covers = string.Join(',', muscles.Concat(skin.Take(1)).Select(part => part.Name)),
        };
    }

    /// <summary>One mesh over all the pieces of skin that the pain reaches.</summary>
    public BuiltPart PainArea(AidBuilder builder, PartNames names, char side) =>
        builder.Cover(Site.Of(AroundMarker, names, SkinSet).Where(site => site.Side == side), PainColour) with { Tag = "CfdPain" };

    private float[] RowAt(float distance)
    {
        var place = Sight.Place + Sight.Direction * distance;
        return [place.X, place.Y, place.Z, Window];
    }

    /// <summary>Where the line leaves the muscle; one that misses it moves to the nearest place that looks its way.</summary>
    private static Sight OnSurface(Sight sight, BuiltPart muscle) => sight with
    {
        Place = sight.Crossings(muscle).ToList() is [_, ..] crossings
            ? sight.Place + sight.Direction * crossings.Max()
            : muscle.Mesh.Positions.Where((_, v) => Vector3.Dot(muscle.Mesh.Normals[v], sight.Direction) > 0.5f).MinBy(point => Vector3.Distance(point, sight.Place)),
    };
}
