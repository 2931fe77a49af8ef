namespace Osmer.Core.Data;

/// <summary>Tells bones from all other parts.</summary>
public static class BoneNames
{
    /// <summary>The set of models that they are in.</summary>
    public const string Set = "GG";

    public static bool Contains(string name) => VevaBlueformDefined.GetInstance().IsIn(Set, name);
}
