namespace Osmer.Special;

/// <summary>
/// How the view's own parts stand, to have them so again after something has shown and hidden them on its way. How many menus show each isn't changed.
/// </summary>
internal sealed class StandingParts
{
    private readonly List<(Model Part, bool IsShown, bool IsFaded)> noted =
        [.. (ModelControll.instance?.Get_init_models() ?? []).Select(part => (part, part.isActive, part.isTranslucent))];

    /// <param name="names">Comma-separated.</param>
    public static void ShowOnly(string names)
    {
        using var batch = PartBatch.Begin();
        ModelControll.instance?.HideAllModel();
        ModelControll.instance?.ShowModelByNames(names.Split(','));
    }

    public void PutBack()
    {
        using var batch = PartBatch.Begin();
        // Showing a part brings its whole group, so what is hidden comes last.
        foreach (var (part, _, isFaded) in noted.Where(entry => entry.IsShown && !entry.Part.IsGone() && (!entry.Part.isActive || entry.Part.isTranslucent != entry.IsFaded)))
        {
            part.BecomeNormal();
            if (isFaded) part.BecomeTranslucent();
            else part.BecomeDisplay();
        }

        foreach (var (part, _, _) in noted.Where(entry => !entry.IsShown && entry.Part is { isActive: true } && !entry.Part.IsGone())) part.BecomeHide();
    }
}
