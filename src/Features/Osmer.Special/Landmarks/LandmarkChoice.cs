namespace Osmer.Special;

/// <summary>The landmark that is lit on a structure, by the colour that tells it from the others.</summary>
internal sealed record LandmarkChoice(string Structure, string Rgb);
