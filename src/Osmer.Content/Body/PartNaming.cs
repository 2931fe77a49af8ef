namespace Osmer.Content.Body;

/// <summary>What a part is called and where it belongs: a row of the names table, made out for one side of the body.</summary>
/// <param name="Name">The name by which the viewer knows the part.</param>
/// <param name="Set">The model file that holds it.</param>
/// <param name="Group">The group of parts that it is shown and hidden with, or null.</param>
/// <param name="System">The body system, as the menu of systems names it.</param>
/// <param name="Layer">Its layer in that menu, from 1.</param>
/// <param name="Region">The piece of the orientation figure that stands for the part's place in the body.</param>
/// <param name="Chinese">Its shown name in Chinese.</param>
/// <param name="English">Its shown name in English.</param>
/// <param name="Only">Which views have it.</param>
public sealed record PartNaming(string Name, string Set, string? Group, string System, int Layer, string Region, string Chinese, string English, Presence Only = Presence.Always)
{
    /// <summary>What holds for this part alone: words of <see cref="PartMark"/>, parted by blanks.</summary>
    public string Marks { get; init; } = "";
}
