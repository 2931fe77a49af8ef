using System.Numerics;

namespace Osmer.Content.Motion;

/// <summary>
/// The soft fold behind a joint that bends far. If the skin there followed only the two bones, it would go into itself and leave a sharp crease.
/// So it turns step by step from one to the other, and comes out in the middle, as flesh does that is pressed together.
/// </summary>
/// <param name="Above">Millimetres above the joint at which it begins.</param>
/// <param name="Below">Millimetres below the joint at which it ends.</param>
/// <param name="Out">Millimetres by which its middle comes out for each degree.</param>
public sealed record SkinFold(float Above, float Below, float Out)
{
    /// <summary>Fewer would show as small wrinkles.</summary>
    public const int Steps = 12;

    /// <summary>So far behind the joint, in millimetres, the skin begins to belong to the fold, and is wholly a part of it.</summary>
    private const float Side = 8, Back = 42;

    /// <summary>How far a place, told from the joint, belongs to the fold, and at which step of it that lies.</summary>
    public (float Share, float Step) At(Vector3 place) =>
        (place.Y > -Below && place.Y < Above ? Easing.Soft((-place.Z - Side) / (Back - Side)) : 0, (Above - place.Y) / (Above + Below) * Steps);

    /// <summary>What carries the skin between the two bones.</summary>
    public IEnumerable<Joint> StepsOf(Joint joint)
    {
        for (var step = 1; step < Steps; step++)
        {
            var turned = (float)step / Steps;
            yield return joint with
            {
                Name = $"{joint.Name}_fold{step}",
                Axes = joint.Axes.ToDictionary(axis => axis.Key, axis => axis.Value * turned),
                Carries = [],
                Fold = null,
                // Of its own degrees, which are fewer: in all it comes out by 4 * turned * (1 - turned) of the middle's way.
                Yields = new(0, 0, -4 * (1 - turned) * Out),
            };
        }
    }
}
