namespace Osmer.Acupuncture;

/// <summary>The state of a line that the acupuncture set draws, with its points.</summary>
public sealed class AcuLineInfo(OsmerAcuJlBuweiDefinition row, List<acuParentCtrl> points)
{
    public ACUStatus Status { get; set; } = ACUStatus.Hide;

    public List<acuParentCtrl> QiuList => points;

    public OsmerAcuJlBuweiDefinition JlInfo => row;
}
