namespace Osmer.Special;

/// <summary>A kind of areas on the bones.</summary>
/// <param name="splitType">The type of its rows.</param>
/// <param name="loadModelName">The set with its boxes, and the message that tells the host of a tapped one.</param>
public sealed record TypeInfoData(string splitType, string loadModelName)
{
    public static readonly TypeInfoData Plain = new("PT", ""), Structures = new("JG", "GXJG"), Landmarks = new("BZ", "GXBZ"), Forms = new("XT", "GXXT"),
        Origins = new("QZD", "QZD"), Points = new("CLD", "CLD");

    /// <summary>The type of the scene that shows one bone with areas of this kind.</summary>
    public string SingleSceneType => this == Structures ? "BONE_STRUCTRURE" : this == Landmarks ? "BONE_SIGN" : this == Forms ? "BONE_Form" : "";

    /// <summary>The kind of a level of the skeleton.</summary>
    public static TypeInfoData OfType(string? type) => Array.Find([Structures, Landmarks, Forms, Origins], kind => kind.splitType == type) ?? Plain;

    public static TypeInfoData? OfScene(string sceneType) => sceneType switch
    {
        "ALL_BONE_STRUCTRURE" or "BONE_STRUCTRURE" => Structures,
        "ALL_BONE_SIGN" or "BONE_SIGN" => Landmarks,
        "ALL_BONE_Form" or "BONE_Form" => Forms,
        "CLD" => Points,
        _ => null,
    };
}
