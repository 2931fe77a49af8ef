using System.Numerics;

namespace Osmer.Content.Acupuncture;

/// <summary>What the tables need to know of a placed point.</summary>
/// <param name="Position">In metres, in the frame of the model file.</param>
/// <param name="Side">From where a camera sees it.</param>
/// <param name="Ground">The skin that it belongs to.</param>
/// <param name="Structures">The parts in its section, by their names in the description; first those that its needle meets.</param>
/// <param name="Cautions">What its needling must mind beside what its row says.</param>
/// <param name="Muscles">Those that its needle passes, by their names in the viewer; of a pair of points on both sides.</param>
/// <param name="Nerves">Those beside its needle.</param>
/// <param name="Veins">Such veins.</param>
/// <param name="Arteries">Such arteries.</param>
public sealed record SurveyedPoint(
    Vector3 Position, Vector3 Side, string Ground, string[] Structures, string[] Cautions, string[] Muscles, string[] Nerves, string[] Veins, string[] Arteries);
