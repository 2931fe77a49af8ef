namespace Osmer.Acupuncture;

/// <summary>The captions of the anatomy switch, on the skin and in the anatomy, by the numbers of their texts.</summary>
public sealed record AcuAnatomyInfo(int DefaultText, int ChangeText)
{
    public static readonly AcuAnatomyInfo Meridians = new(6, 7), Trains = new(6, 101);

    public string DefaultStr => MultiLanguageSystem.Instance.GetTxtContent(DefaultText);

    public string ChangeStr => MultiLanguageSystem.Instance.GetTxtContent(ChangeText);
}
