namespace Osmer.Acupuncture;

/// <summary>Shows the inner course of a line alone under a see-through skin, and then gives the view back as it was.</summary>
internal sealed class InnerCourse
{
    private List<(Model Part, int Count, bool WasFaded)> before = [];
    private string[] course = [];

    public bool IsOn => Before is not null;

    /// <summary>The same by names, for when the view is opened again; none while the course isn't shown.</summary>
    public CourseChoice? Before { get; private set; }

    private static IEntrapments View => ViewerContext.Current.Neighbours.Entrapments;

    public void Show(string[] parts)
    {
        if (ModelControll.instance is not { } registry) return;
        Note([.. registry.allModelData.Values.Where(part => part.isActive).Select(part => (part, part.isTranslucent))]);
        Before = new(Names(_ => true), Names(entry => entry.WasFaded), View.IsSkinShown);
        View.IsSkinShown = true;
        registry.HideAllModel();
        foreach (var skin in LineSurroundings.skinList) registry.Fedamodel(skin);
        ShowOrgans(parts);

        string Names(Func<(Model Part, int Count, bool WasFaded), bool> counts) => string.Join(',', before.Where(counts).Select(entry => entry.Part.Entity.Name));
    }

    /// <summary>Only the organs are missing.</summary>
    public void GoOn(string[] parts, CourseChoice kept)
    {
        if (ModelControll.instance is not { } registry) return;
        var faded = NameLists.Split(kept.Faded).ToHashSet();
        Note([.. NameLists.Split(kept.Shown).Select(registry.allModelData.GetValueOrDefault).OfType<Model>().Select(part => (part, faded.Contains(part.Entity.Name)))]);
        Before = kept;
        ShowOrgans(parts);
    }

    public void End()
    {
        if (Before is not { } kept) return;
        Before = null;
        View.IsSkinShown = kept.HasSkin;
        using var batch = PartBatch.Begin();
        ModelControll.instance?.ApplyOnModels(course.Concat(LineSurroundings.skinList), part =>
        {
            part.BecomeNormal();
            part.BecomeHide();
        });
        foreach (var (part, count, wasFaded) in before)
        {
            // What a button has switched off meanwhile stays away.
            if (part.IsGone() || (count > 0 && part.showNum <= 0)) continue;
            part.BecomeDisplay();
            if (wasFaded) part.BecomeTranslucent();
        }
    }

    private void Note(List<(Model Part, bool IsFaded)> shown) => before = shown.ConvertAll(entry => (entry.Part, entry.Part.showNum, entry.IsFaded));

    /// <summary>Few people ask for them, so they load only now.</summary>
    private void ShowOrgans(string[] parts)
    {
        if (ModelControll.instance is not { } registry) return;
        course = parts;
        registry.ShowModelByNames(parts);
        var asked = before;
        registry.LoadBlueformsByModelNames(parts, VevaBlueformDefined.GetInstance().GetBlueformNamesByModelNames(parts), () =>
        {
            if (IsOn && before == asked) registry.ShowModelByNames(parts);
        });
    }
}
