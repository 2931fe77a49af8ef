namespace Osmer.Acupuncture;

/// <summary>An ear point and the zone of the ear that it lies in, both by the names of their spheres.</summary>
public sealed record acu_erxue_relation
{
    public string acu_name { get; set; } = "";
    public string quyu_name { get; set; } = "";
}
