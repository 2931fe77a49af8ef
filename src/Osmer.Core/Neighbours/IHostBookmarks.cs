using Newtonsoft.Json.Linq;

namespace Osmer.Core;

/// <summary>The bookmarks that the host keeps: what a phone saves goes to these.</summary>
public interface IHostBookmarks
{
    /// <summary>As the viewer handed them over, the oldest first.</summary>
    IReadOnlyList<JObject> All => [];

    void Remove(JObject bookmark)
    {
    }
}
