/*
 * Turns the name of an element into a new object, ready for its attributes. Plain elements come
 * from a table of functions, while a "part" is a whole item that the packages create from its
 * address.
 */
namespace Osmer.Ui;

/// <summary>The elements that panels are written with.</summary>
internal static class UiElements
{
    /// <summary>
    /// Holds functions, not objects, so every element gets an object of its own. The names are
    /// case-sensitive.
    /// </summary>
    private static readonly Dictionary<string, Func<UiObject>> Makers = new()
    {
        ["box"] = () => new UiComponent(),
        ["row"] = () => new UiComponent { Flow = Flow.Row },
        ["column"] = () => new UiComponent { Flow = Flow.Column },
        ["grid"] = () => new UiComponent { Flow = Flow.Grid },
        ["button"] = () => new UiButton(),
        ["text"] = () => new UiText(),
        ["icon"] = () => new UiLoader(),
        ["image"] = () => new UiLoader(),
        ["shape"] = () => new UiShape(),
        ["opening"] = () => new UiOpening(),
        ["input"] = () => new UiInput(),
        ["slider"] = () => new UiSlider(),
        ["progress"] = () => new UiProgress(),
        ["ring"] = () => new UiRing(),
        ["list"] = () => new UiList(),
        ["tree"] = () => new UiTree(),
    };

    public static UiObject Make(string element, UiSystem ui, string? source, UiReader reader)
    {
        // Kept out of the table because it needs the source and the reader, which completes the
        // address; other elements ignore both.
        if (element == "part")
            return ui.Packages.Create(reader.FullAddress(source ?? throw new UiFormatException("A part needs a src, such as src=\"Package/Item\".")));
        // The message lists the table's keys, so a new entry shows up there by itself; "part" is
        // added by hand.
        return Makers.TryGetValue(element, out var make)
            ? make()
            : throw new UiFormatException($"<{element}> is unknown; there are part, {string.Join(", ", Makers.Keys)}.");
    }
}
