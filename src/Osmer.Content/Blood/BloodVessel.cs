using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Blood;

/// <summary>A vessel within the tree of its blood.</summary>
/// <param name="Course">Which of the given courses it is.</param>
/// <param name="Rows">Places and radii, beginning at the end that is nearer to the root.</param>
/// <param name="Ways">For each row the millimetres along the vessels from the root.</param>
/// <param name="Before">The course that it branches from; -1 for one that begins at a root.</param>
public sealed record BloodVessel(int Course, IReadOnlyList<float[]> Rows, float[] Ways, int Before)
{
    /// <summary>Its pieces within a ball, or those without.</summary>
    public IEnumerable<BloodVessel> Pieces(Vector3 middle, float reach, bool isWithin)
    {
        List<float[]> rows = [];
        List<float> ways = [];
        for (var i = 0; i < Rows.Count; i++)
        {
            if (i > 0 && IsWithin(i) != IsWithin(i - 1))
            {
                var border = Border(i);
                Add(border);
                if (IsWithin(i - 1) == isWithin) yield return this with { Rows = rows, Ways = [.. ways] };
                (rows, ways) = ([], []);
                Add(border);
            }

            Add((Rows[i], Ways[i]));
        }

        if (IsWithin(Rows.Count - 1) == isWithin) yield return this with { Rows = rows, Ways = [.. ways] };

        void Add((float[] Row, float Way) place)
        {
            rows.Add(place.Row);
            ways.Add(place.Way);
        }

        float Away(int row) => Vector3.Distance(Curve.Point(Rows[row]), middle) - reach;

        bool IsWithin(int row) => Away(row) < 0;

        (float[] Row, float Way) Border(int next)
        {
            var share = Away(next - 1) / (Away(next - 1) - Away(next));
            return ([.. Rows[next - 1].Zip(Rows[next], (one, other) => float.Lerp(one, other, share))], float.Lerp(Ways[next - 1], Ways[next], share));
        }
    }
}
