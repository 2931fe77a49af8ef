/*
 * Builds one letter's heading and its bookmark elements inside the panel's list, in the order the
 * caller gives, and disposes of both together when the panel refills or closes.
 */
using Osmer.Ui;

namespace Osmer.Marks;

/// <summary>The bookmarks under one letter of the panel.</summary>
internal sealed class BookMarksNode : IDisposable
{
    private readonly UiComponent node;

    public BookMarksNode(UiComponent parent, string first, IEnumerable<veva_bookmark> bookmarks, BookMarkUIManager panel)
    {
        node = parent.Ui!.Packages.Create(BookMarkUIManager.Package, nameof(BookMarksNode));
        node.Require<UiText>("Label").Text = First = first;
        parent.AddChild(node);
        // Made once and stored, since the panel goes through ChildList repeatedly and must meet
        // the same elements each time.
        ChildList = [.. bookmarks.Select(bookmark => new BookMarkUIElement(node.Require<UiComponent>("elements"), bookmark, panel))];
    }

    public string First { get; }
    public IReadOnlyList<BookMarkUIElement> ChildList { get; }

    /// <summary>Where the group begins in the list.</summary>
    public float Top => node.Y;

    public void Dispose()
    {
        node.Dispose();
        foreach (var element in ChildList) element.Dispose();
    }
}
