using System.Numerics;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;
using Osmer.Content.Motion;
using Osmer.Content.Tables;

namespace Osmer.Content.Ultrasound;

/// <summary>One way to lay the probe on a tendon, and the names of what the builder makes for it.</summary>
public sealed class Position
{
    /// <summary>The viewer takes this off the names of the parts that move with their joint.</summary>
    public const string MovingPrefix = "Am_";

    public Position(TableRow row, TableRow joint, int number)
    {
        (Row, Joint, Number) = (row, joint, $"{joint["no"]}_{number}");
        Place = row.Read("place", WordLines.Vector);
        Outward = Vector3.Normalize(row.Read("outward", WordLines.Vector));
        var fibres = row.Read("fibres", WordLines.Vector);
        Fibres = Vector3.Normalize(fibres - Outward * Vector3.Dot(fibres, Outward));
        Along = row.Read("lies", lies => lies switch
        {
            "along" => Fibres,
            "across" => Vector3.Cross(Outward, Fibres),
            _ => throw new FormatException($"expected along or across, found \"{lies}\""),
        });
    }

    public TableRow Row { get; }

    public TableRow Joint { get; }

    /// <summary>That of its animation's view, and the name of the clip's set.</summary>
    public string Number { get; }

    /// <summary>A point inside the tendon.</summary>
    public Vector3 Place { get; }

    public Vector3 Outward { get; }

    public Vector3 Fibres { get; }

    /// <summary>The long side of the probe's face, and the right of the sonogram.</summary>
    public Vector3 Along { get; }

    public bool MovesJoint => Row["moves"].Length > 0;

    /// <summary>The probe that waits for a tap.</summary>
    public string StandingProbe => "TanTou_" + Number;

    /// <summary>The probe of the animation.</summary>
    public string WorkingProbe => "TanTou_Am_" + Number;

    /// <summary>The set that the clip moves, and the name of its track.</summary>
    public string MovedSet => MovesJoint ? Number + "_RIG" : Lessons.Set;

    /// <summary>From the side and a little above: head-on the handle would hide the tendon.</summary>
    public Vector3 SeenFrom
    {
        get
        {
            var level = Vector3.Normalize(Outward with { Y = 0 });
            var side = Vector3.Cross(Vector3.UnitY, level);
            return Vector3.Normalize(level + side * (Vector3.Dot(side, new(1, 0, 2)) < 0 ? -0.75f : 0.75f) + Vector3.UnitY * 0.25f);
        }
    }

    /// <summary>Where the middle of the probe meets the skin, when it has glided so many millimetres along the fibres.</summary>
    public Vector3 Stand(Shape skin, float glided = 0) =>
        Skin.Lay(Place + Fibres * glided, Outward, skin) ?? throw new ContentException(Row.Fault("place", "expected skin outward of this place, found none"));
}
