namespace Osmer.Motion;

/// <summary>A role that muscles have in an animation, known by its dye whatever the language.</summary>
/// <param name="Suffix">Names the dye.</param>
/// <param name="IsOfYoga">Its button is one of the three of yoga.</param>
/// <param name="Button">The number of its button among the three.</param>
/// <param name="Usage">What the host hears at a click.</param>
/// <param name="Icon">The name of its tab's icon on the content server.</param>
public sealed record MuscleRole(string Suffix, bool IsOfYoga, int Button, BuryKey Usage, string Icon = "")
{
    public static readonly MuscleRole Antagonist = new("JK", false, 2, BuryKey.num_vexa_rn_menu_veva_animation_jiekangji, "an_jk");

    private static readonly MuscleRole[] All =
    [
        new("YD", false, 0, BuryKey.num_vexa_rn_menu_veva_animation_yuandongji, "an_yd"),
        new("XT", false, 1, BuryKey.num_vexa_rn_menu_veva_animation_xietongji, "an_xt"),
        Antagonist,
        new("YC", true, 0, BuryKey.num_vexa_rn_menu_veva_animation_yanchangji),
        new("SD", true, 1, BuryKey.num_vexa_rn_menu_veva_animation_suoduanji),
        new("WD", true, 2, BuryKey.num_vexa_rn_menu_veva_animation_wendingji),
    ];

    public static MuscleRole? Of(OsmerAnimDyeMenuDefinition menu) => Array.Find(All, role => role.Suffix == menu.DyeModelMatSuffix);
}
