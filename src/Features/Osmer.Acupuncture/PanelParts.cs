using Osmer.Ui;

namespace Osmer.Acupuncture;

/// <summary>Finds the objects of a panel by their names, wherever its layout has them.</summary>
internal sealed class PanelParts(UiComponent root)
{
    private readonly ILookup<string, UiObject> byName = root.Descendants().ToLookup(part => part.Name);

    public T? Find<T>(string name) where T : UiObject => byName[name].OfType<T>().FirstOrDefault();

    public T Require<T>(string name) where T : UiObject => Find<T>(name) ?? throw new InvalidOperationException($"{root} has no {typeof(T).Name} '{name}'.");
}
