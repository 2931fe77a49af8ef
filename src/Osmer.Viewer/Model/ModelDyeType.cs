namespace Osmer.Viewer.Models;

/// <summary>The role of a muscle in a movement, told by its colour: antagonist, prime mover, stabiliser, synergist, lengthening, shortening.</summary>
public enum ModelDyeType
{
    DyeJk,
    DyeYd,
    DyeWd,
    DyeXt,
    DyeYc,
    DyeSd,
    None,
}
