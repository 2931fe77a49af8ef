namespace Osmer.Acupuncture;

/// <summary>Which tools a scene has: those of meridians, of anatomy trains, of ear points or of the ear's shape.</summary>
public enum AcuLeftType
{
    Default,
    JML,
    erxue,
    erkuo,
}
