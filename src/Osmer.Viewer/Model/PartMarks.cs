namespace Osmer.Viewer.Models;

/// <summary>What the content notes of single parts, for rules that hold for them alone.</summary>
public static class PartMarks
{
    /// <summary>
    /// On the ureters, and on the long muscles of the nape that rise from the thoracic spine. No length tells them:
    /// rectus abdominis, psoas and diaphragm reach as far beyond their regions, and must keep both ends.
    /// </summary>
    public const string FromAfar = "from_afar";

    /// <summary>On the part from which the head is counted upwards.</summary>
    public const string LowestOfHead = "lowest_of_head";

    public static bool Has(string part, string mark) => SubmodelDefined.GetInstance().GetDefByName(part) is { } row && Has(row, mark);

    /// <summary>All of them, parted by blanks.</summary>
    public static string Of(string part) => SubmodelDefined.GetInstance().GetDefByName(part)?.label ?? "";

    /// <summary>The part that bears a mark of which there is one.</summary>
    public static string? Bearer(string mark) => SubmodelDefined.GetInstance().GetAllSubModelInfo().Values.FirstOrDefault(row => Has(row, mark))?.sm_name;

    private static bool Has(SubmodelDefinition row, string mark) => row.label.Split(' ').Contains(mark);
}
