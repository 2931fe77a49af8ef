namespace Osmer.Core.Data;

/// <summary>A category of marks; its name is Chinese in every language.</summary>
/// <param name="fyId">Its place in the list, from "0".</param>
/// <param name="fyName">Its name as marks store it.</param>
public sealed record MarkerClassifyEntity(string fyId, string fyName)
{
    private static readonly (string Chinese, string English)[] Parts =
    [
        ("全身结构", "Whole body"), ("腹部", "Abdomen"), ("脊柱", "Spine"), ("下肢", "Lower limb"), ("肌肉", "Muscles"),
        ("胸部", "Thorax"), ("盆部", "Pelvis"), ("上肢", "Upper limb"), ("骨骼", "Bones"),
    ];

    /// <summary>The categories that there are without a server.</summary>
    public static List<MarkerClassifyEntity> BodyParts => Of(Parts.Select(part => part.Chinese));

    /// <summary>What the user reads.</summary>
    public string Caption =>
        MultiLanguageSystem.Instance.CurrentLanguage == Language.Language_EN ? Array.Find(Parts, part => part.Chinese == fyName).English ?? fyName : fyName;

    public static List<MarkerClassifyEntity> Of(IEnumerable<string> names) => [.. names.Select((name, place) => new MarkerClassifyEntity($"{place}", name))];
}
