namespace Osmer.Viewer.Core;

/// <summary>Bookmarks that wait until their view stands.</summary>
public interface IBookmarks
{
    bool IsLoadBookmark => false;

    /// <summary>A bookmark of a courseware page is being loaded.</summary>
    bool IsLoadPPTBookMark => false;

    /// <summary>Applies the waiting bookmark, then calls back.</summary>
    IEnumerator<Step?> startLoadBookMark(Action callback)
    {
        callback();
        yield break;
    }
}
