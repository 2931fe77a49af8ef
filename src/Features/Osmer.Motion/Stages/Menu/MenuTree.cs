using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The rows of the right menu: roots that fold, each with its entries. One entry at most has something open beside or below it.</summary>
internal sealed class MenuTree(UiList rows)
{
    private readonly List<(Func<int> Get, Action<int> Set)> noted = [];
    private (UiButton Entry, Action Close)? opened;

    /// <summary>The body has come back to how it was at first, and what the rows tell about it with it.</summary>
    public event Action? WasReset;

    /// <summary>What the rows have noted, and the names of those that are open or on. Roots come first, for one that opens closes what an entry has open.</summary>
    public (int[] Noted, string[] Rows) Chosen
    {
        get => ([.. noted.Select(choice => choice.Get())], [.. Buttons.Where(row => row.Selected).Select(row => row.Name)]);
        set
        {
            foreach (var ((get, set), chosen) in noted.Zip(value.Noted))
                if (get() != chosen) set(chosen);
            foreach (var row in Buttons.Where(row => !row.Selected && value.Rows.Contains(row.Name)).ToList()) row.Click();
        }
    }

    private IEnumerable<UiButton> Buttons => rows.Children.OfType<UiButton>().OrderBy(row => row.Data is not null);

    /// <summary>A name of two characters is spaced out, as the roots are.</summary>
    public static string Spaced(string name) => name is [var first, var second] ? $"{first} {second} " : name;

    /// <summary>Adds a root, which is selected while its entries show.</summary>
    /// <param name="title">Tells what it is called in the present language.</param>
    public UiButton AddRoot(string name, Func<string> title, string icon)
    {
        var root = Add("Root", name, title, icon);
        root.OnChanged.Add(() =>
        {
            CloseEntry();
            foreach (var entry in rows.Children.Where(row => row.Data == root)) entry.Visible = root.Selected;
        });
        return root;
    }

    /// <summary>Adds an entry below the root that was added last.</summary>
    public UiButton AddEntry(UiButton root, string name, Func<string> title, string icon)
    {
        var entry = Add("Entry", name, () => Spaced(title()), icon);
        (entry.Data, entry.Visible) = (root, false);
        return entry;
    }

    /// <summary>Adds something that shows below an entry while that is open.</summary>
    public UiComponent AddFoldOut(string item) => (UiComponent)rows.AddChild(UIManager.Ui.Packages.Create(MotionMenuFunction.Package, item));

    /// <summary>Lets clicks on an entry open and close something; what another entry has open closes first.</summary>
    public void Unfolds(UiButton entry, Action open, Action close) => entry.OnClick.Set(() =>
    {
        var wasOpen = opened?.Entry == entry;
        CloseEntry();
        if (wasOpen) return;
        (opened, entry.Selected) = ((entry, close), true);
        open();
    });

    /// <summary>Has a choice that is made below a row outlast the panel.</summary>
    public void Note(Func<int> get, Action<int> set) => noted.Add((get, set));

    public void Reset() => Guard.Raise(WasReset, "the menu's reset");

    public void CloseEntry()
    {
        if (opened is not var (entry, close)) return;
        (opened, entry.Selected) = (null, false);
        close();
    }

    private UiButton Add(string item, string name, Func<string> title, string icon)
    {
        var row = (UiButton)AddFoldOut(item);
        (row.Name, row.Icon) = (name, icon);
        row.Say(() => row.Title = title());
        return row;
    }
}
