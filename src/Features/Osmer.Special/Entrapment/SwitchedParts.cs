namespace Osmer.Special;

/// <summary>A list of parts that is shown until it is switched off; a part that another list shows too then stays.</summary>
internal sealed class SwitchedParts
{
    private string[]? shown;

    public bool IsOn => shown is not null;

    public string Names => string.Join(',', shown ?? []);

    /// <summary>Takes comma-separated names, in place of those before.</summary>
    public void Show(string names)
    {
        Hide();
        Change(shown = names.Split(',', StringSplitOptions.TrimEntries), true);
    }

    public void Hide()
    {
        if (shown is null) return;
        Change(shown, false);
        ViewerContext.Current.Neighbours.MeridianBar.Forget(shown);
        shown = null;
    }

    /// <summary>A selected part would stay, and a faded one would come back faded.</summary>
    private static void Change(string[] names, bool isShown)
    {
        ModelControll.instance?.CancleSelect();
        ViewerContext.Current.Neighbours.LittleMap.RefrashLittleMap();
        ModelControll.instance?.ApplyOnModels(names, part => part.BecomeNormal());
        ModelControll.instance?.ChangeModelShowStateByName(names, isShown);
    }
}
