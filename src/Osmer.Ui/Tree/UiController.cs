namespace Osmer.Ui;

/// <summary>A switch with named pages; objects look different from page to page.</summary>
public sealed class UiController(string name, IReadOnlyList<string> pages)
{
    private readonly List<PageLook> looks = [];
    private int selectedIndex;

    public string Name { get; } = name;

    public IReadOnlyList<string> Pages { get; } = pages;

    public UiComponent? Owner { get; internal set; }

    /// <summary>Runs at once when another page is selected, and only then.</summary>
    public Listeners OnChanged { get; private set; } = new();

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (value < 0 || (Pages.Count > 0 && value >= Pages.Count))
                throw new ArgumentOutOfRangeException(nameof(value), $"Controller '{Name}' has {Pages.Count} pages, {value} was asked for.");
            if (selectedIndex == value) return;
            selectedIndex = value;
            ApplyLooks();
            OnChanged.Call(new UiEvent(Owner ?? new UiComponent()) { Data = this });
        }
    }

    /// <summary>The name of the page; a name that no page has selects nothing.</summary>
    public string SelectedPage
    {
        get => selectedIndex < Pages.Count ? Pages[selectedIndex] : "";
        set
        {
            for (var i = 0; i < Pages.Count; i++)
            {
                if (Pages[i] != value) continue;
                SelectedIndex = i;
                return;
            }
        }
    }

    internal void Tie(UiButton button, int page) =>
        AddLook(new PageLook(button, [page], node => ((UiButton)node).Selected = true, node => ((UiButton)node).Selected = false));

    internal void AddLook(PageLook look)
    {
        looks.Add(look);
        look.Apply(selectedIndex);
    }

    internal UiController CopyFor(UiComponent owner) => new(Name, Pages) { Owner = owner, selectedIndex = selectedIndex };

    /// <summary>Gives a copied component the looks of its template, on the copies of the template's objects.</summary>
    internal static void MoveLooks(UiComponent template, UiComponent copy)
    {
        if (template.Controllers.Count == 0) return;
        var pairs = new Dictionary<UiObject, UiObject> { [template] = copy };
        foreach (var (from, to) in template.Descendants().Zip(copy.Descendants())) pairs[from] = to;
        for (var i = 0; i < template.Controllers.Count; i++)
        {
            foreach (var look in template.Controllers[i].looks)
            {
                if (!pairs.TryGetValue(look.Target, out var target)) continue;
                copy.Controllers[i].looks.Add(look with { Target = target });
                (target as UiButton)?.Retie(template.Controllers[i], copy.Controllers[i]);
            }
        }
    }

    private void ApplyLooks()
    {
        // Those of this page come last: a look of another page would take back what they share.
        foreach (var look in looks.OrderBy(look => look.Pages.Contains(selectedIndex))) look.Apply(selectedIndex);
    }
}
