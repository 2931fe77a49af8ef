using System.Numerics;

namespace Osmer.Viewer.Pens;

/// <summary>A place through which a ribbon leads, in the body's own space: its middle, where its side lies, and where it is up from the body.</summary>
public readonly record struct RibbonRung(Vector3 Middle, Vector3 Side, Vector3 Up);
