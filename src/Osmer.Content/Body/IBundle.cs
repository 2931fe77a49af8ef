using System.Numerics;

namespace Osmer.Content.Body;

/// <summary>Neighbouring pieces of a tube, band or sheet, one in each lane.</summary>
public interface IBundle
{
    /// <summary>The distance of a point from each piece, and where its nearest place lies along and across the fibres.</summary>
    Vector<float> Measure(in Points point, out Vector<float> along, out Vector<float> across, out Vector<float> around);
}
