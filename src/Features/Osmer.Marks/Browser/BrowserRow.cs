using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>A piece of the browser that is made from a file, and shows one thing for all its life.</summary>
internal abstract class BrowserRow(UiComponent parent, string item)
{
    public const string Package = "MarkBrowser";

    public UiComponent Node { get; } = (UiComponent)parent.AddChild(UIManager.Ui.Packages.Create(Package, item));

    protected T Part<T>(string name) where T : UiObject => Node.Descendants().OfType<T>().First(part => part.Name == name);

    protected void ShowPicture(string url) => RowPictures.Current.Show(Part<UiImage>("RawImage"), url, Part<UiObject>("Loading"));
}
