namespace Osmer.Acupuncture;

/// <summary>Keeps the row of an acupoint on its sphere.</summary>
public sealed class ACUSubmodel : Component
{
    public acu_submodel? acu_Submodel { get; set; }
}
