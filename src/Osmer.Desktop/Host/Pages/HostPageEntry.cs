using Osmer.Ui;

namespace Osmer.Desktop.Host;

/// <summary>One page of the host's screens.</summary>
/// <param name="Item">Its file in content/ui/host, and the name by which it is opened.</param>
/// <param name="Fill">Brings the file to life, each time the page is shown.</param>
public sealed record HostPageEntry(string Item, string Icon, string Chinese, string English, Action<UiComponent, HostScreens>? Fill = null)
{
    /// <summary>The viewer's messages that open it.</summary>
    public string[] OpenedBy { get; init; } = [];

    /// <summary>For its button, where the English title is too long.</summary>
    public string? ShortEnglish { get; init; }

    /// <summary>Whether it has a button among the pages; one without is reached only by a message or from another page.</summary>
    public Func<HostPreferences, bool> IsListed { get; init; } = _ => true;
}
