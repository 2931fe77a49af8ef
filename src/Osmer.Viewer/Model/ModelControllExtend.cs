namespace Osmer.Viewer.Models;

/// <summary>Brings the parts of the current view into a whole set of states, a slice in each frame.</summary>
public static class ModelControllExtend
{
    private const int Slice = 50;

    [Offered]
    public static void ModelShowStateByName1(ModelControll registry, Dictionary<string, int> states)
    {
        var hidden = registry.currentModelData.Keys.Where(name => !states.ContainsKey(name)).ToList();
        // What is left of an earlier state would mix with this one.
        registry.c1?.Stop();
        registry.c2?.Stop();
        registry.c1 = Run(HideRoutine(registry, states));
        registry.c2 = Run(DisplayRoutine(registry, hidden));
    }

    /// <summary>Shows the parts that have a state.</summary>
    public static IEnumerator<Step?> HideRoutine(ModelControll registry, Dictionary<string, int> states)
    {
        var count = 0;
        foreach (var (name, state) in states)
        {
            if (++count % Slice == 0) yield return null;
            if (!registry.currentModelData.TryGetValue(name, out var part)) continue;
            if (!part.isActive) part.BecomeDisplay();
            if (state == 1) part.BecomeTranslucent();
            else if (state == -1 && part.isTranslucent) part.BecomeNormal();
        }

        registry.c1 = null;
    }

    /// <summary>Hides the parts that have none.</summary>
    public static IEnumerator<Step?> DisplayRoutine(ModelControll registry, List<string> names)
    {
        var count = 0;
        foreach (var name in names)
        {
            if (++count % Slice == 0) yield return null;
            if (registry.currentModelData.TryGetValue(name, out var part)) part.BecomeHide();
        }

        registry.c2 = null;
    }

    [Offered]
    public static bool IsCanotClickLayerMenu(ModelControll registry) => registry.c1 is not null || registry.c2 is not null;

    private static Routine? Run(IEnumerator<Step?> steps) =>
        Tick.StartTasklingInvoke(steps) is { IsDone: false } routine ? routine : null;
}
