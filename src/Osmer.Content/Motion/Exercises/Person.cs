namespace Osmer.Content.Motion;

/// <summary>One of the two people: the set, the dye menu that offers it, and the parts by the names that the viewer looks for.</summary>
/// <param name="Set">The part set.</param>
/// <param name="DyeId">Its number in osmer_anim_dye_menu.</param>
/// <param name="Outfit">Body, head, lower and upper garment.</param>
/// <param name="Shoes">Taken off for some exercises.</param>
public sealed record Person(string Set, int DyeId, string[] Outfit, string Shoes)
{
    public static readonly Person Man = new("man_rig", 7, ["male_rig_male_body", "male_rig_male_head", "male_rig_male_shorts", "male_rig_male_Tshirt"], "male_rig_male_shoe");

    public static readonly Person Woman = new("woman_rig", 8,
        ["woman_rig_Fitness_Famale_body", "woman_rig_Fitness_Famale_head", "woman_rig_Fitness_Famale_Pants_low", "woman_rig_Fitness_Famale_Vest_low"],
        "woman_rig_Fitness_Famale_Shoes");

    public static Person[] Both => [Man, Woman];

    public List<string> Parts => [.. Outfit, Shoes];
}
