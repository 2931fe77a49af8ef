namespace Osmer.Core;

/// <summary>The user's bookmarks, among them those that wait until their view stands.</summary>
public interface IBookmarks
{
    bool IsLoadBookmark => false;

    /// <summary>A bookmark of a courseware page is being loaded.</summary>
    bool IsLoadPPTBookMark => false;

    /// <summary>Some of the user's bookmarks are still on the server alone, and nothing is fetching them.</summary>
    bool AreMissing => false;

    /// <summary>Reads the bookmarks of this device again.</summary>
    void InitBookmarks()
    {
    }

    /// <summary>Another user has come or this one has gone: his bookmarks leave the device, and the server keeps them.</summary>
    void Forget()
    {
    }

    /// <summary>Fetches the bookmarks of a user from the server.</summary>
    void GetBookmarkFromWeb(string token)
    {
    }

    /// <summary>Fetches the bookmarks that have come to the server since the last start, as from a colleague.</summary>
    void FetchNews()
    {
    }

    /// <summary>Applies the waiting bookmark, then calls back.</summary>
    IEnumerator<Step?> startLoadBookMark(Action callback)
    {
        callback();
        yield break;
    }
}
