namespace Osmer.Ui;

/// <summary>How an object looks on some pages of a controller, and how on all others.</summary>
internal sealed record PageLook(UiObject Target, IReadOnlyList<int> Pages, Action<UiObject> On, Action<UiObject> Off)
{
    public void Apply(int page)
    {
        if (Pages.Contains(page)) On(Target);
        else Off(Target);
    }
}
