namespace Osmer.Special;

/// <summary>Which area of the skin is lit, and whether the menu still tells of it. Lessons of earlier versions know only an area that it tells of.</summary>
/// <param name="Command">That of the tap; nothing when the menu tells of none.</param>
/// <param name="Name">The colour code of the area that it tells of.</param>
/// <param name="Lit">That of the lit one, which stays when the menu is closed.</param>
internal sealed record SkinAreaChoice(SceneMessageCMD? Command, string? Name, string? Lit = null);
