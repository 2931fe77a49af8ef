namespace Osmer.Special;

/// <summary>
/// How the view's own parts stand, to have them so again after something has shown and hidden them on its way. How many menus show each isn't changed.
/// </summary>
internal sealed class StandingParts
{
    private readonly List<(Model Part, bool IsShown, (bool IsLit, bool IsFaded) Look)> noted =
        [.. (ModelControll.instance?.Get_init_models() ?? []).Select(part => (part, part.isActive, LookOf(part)))];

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
        foreach (var (part, _, look) in noted.Where(entry => entry.IsShown && !entry.Part.IsGone() && (!entry.Part.isActive || LookOf(entry.Part) != entry.Look)))
        {
            part.BecomeNormal();
            if (look is (false, true)) part.BecomeTranslucent();
            else part.BecomeDisplay();
            if (look.IsLit) part.BecomeHight();
            if (look is (true, true)) part.BecomeHightAndTranslucent();
        }

        foreach (var (part, _, look) in noted.Where(entry => !entry.IsShown && !entry.Part.IsGone()))
        {
            // One that is selected comes back lit.
            if (look.IsLit) part.BecomeHight();
            if (part.isActive) part.BecomeHide();
        }
    }

    private static (bool IsLit, bool IsFaded) LookOf(Model part) => (part.isSeleted, part.isTranslucent || part.IsMixed);
}
