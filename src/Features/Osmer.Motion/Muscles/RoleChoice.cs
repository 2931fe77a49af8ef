namespace Osmer.Motion;

/// <summary>The roles whose muscles are dyed, and those whose muscles are hidden: by the names of their dyes, with commas between.</summary>
public sealed record RoleChoice(string Dyed, string Hidden = "")
{
    public bool Dyes(OsmerAnimDyeMenuDefinition role) => Dyed.Split(',').Contains(role.DyeModelMatSuffix);

    public bool Hides(OsmerAnimDyeMenuDefinition role) => Hidden.Split(',').Contains(role.DyeModelMatSuffix);

    public static string NamesOf(IEnumerable<OsmerAnimDyeMenuDefinition> roles) => string.Join(',', roles.Select(role => role.DyeModelMatSuffix));
}
