namespace Osmer.Teaching;

/// <summary>Ties a preview snapshot to the recording that it belongs to.</summary>
public sealed class nerve_conduction_relation
{
    public string videoNo { get; set; } = "";

    public string nounNo { get; set; } = "";

    public string menuName { get; set; } = "";

    public string menuType { get; set; } = "";
}
