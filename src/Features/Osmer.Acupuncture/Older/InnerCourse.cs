namespace Osmer.Acupuncture;

/// <summary>Shows the inner course of a line alone under a see-through skin, and then gives the view back as it was.</summary>
internal sealed class InnerCourse
{
    private List<(Model Part, int Count, bool WasFaded)>? before;
    private string[] course = [];
    private bool hadSkin;

    public bool IsOn => before is not null;

    private static IEntrapments View => ViewerContext.Current.Neighbours.Entrapments;

    public void Show(string[] parts)
    {
        if (ModelControll.instance is not { } registry) return;
        var shown = before = [.. registry.allModelData.Values.Where(part => part.isActive).Select(part => (part, part.showNum, part.isTranslucent))];
        (course, hadSkin, View.IsSkinShown) = (parts, View.IsSkinShown, true);
        registry.HideAllModel();
        registry.ShowModelByNames(parts);
        foreach (var skin in LineSurroundings.skinList) registry.Fedamodel(skin);

        // Few people ask for the organs, so they load only now.
        registry.LoadBlueformsByModelNames(parts, VevaBlueformDefined.GetInstance().GetBlueformNamesByModelNames(parts), () =>
        {
            if (before == shown) registry.ShowModelByNames(parts);
        });
    }

    public void End()
    {
        if (before is not { } shown) return;
        before = null;
        View.IsSkinShown = hadSkin;
        using var batch = PartBatch.Begin();
        ModelControll.instance?.ApplyOnModels(course.Concat(LineSurroundings.skinList), part =>
        {
            part.BecomeNormal();
            part.BecomeHide();
        });
        foreach (var (part, count, wasFaded) in shown)
        {
            // What a button has switched off meanwhile stays away.
            if (part.IsGone() || (count > 0 && part.showNum <= 0)) continue;
            part.BecomeDisplay();
            if (wasFaded) part.BecomeTranslucent();
        }
    }
}
