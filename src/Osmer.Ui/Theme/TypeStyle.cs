namespace Osmer.Ui;

/// <summary>A kind of text of the design: its face, weight, and its size in both layouts.</summary>
public sealed record TypeStyle(string Name, bool Serif, bool Bold, float Landscape, float Portrait, float Line, float LineEnglish)
{
    public float Size(bool portrait) => portrait ? Portrait : Landscape;
}
