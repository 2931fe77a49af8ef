/*
 * Maps the commands onto the registry of models. Hiding and isolating work on the registry's
 * selection, so they first allow several parts to be selected, gather them with ChooseAll, act,
 * and then end the multiple selection.
 */
namespace Osmer.Search;

/// <summary>Carries out the host's commands in a view without a scene.</summary>
internal sealed class RegistryParts(FrontView front, ModelControll registry) : IFoundParts
{
    /// <summary>
    /// The registry takes the names as one text. A secondLoad of "a:b,c" is split into three
    /// entries, and a view without a row gives an empty list.
    /// </summary>
    public void Load(List<string> names, Action loaded) =>
        registry.SearchAddBlueformsShowModels(string.Join(',', names), front.Row?.secondLoad.Split(':', ',') ?? [], _ => loaded());

    public List<Model> Select(List<string> names, bool adds)
    {
        ViewerContext.Current.Neighbours.RightMenu.RefreshRightMenuByModelNames(names);
        if (!adds) return registry.SelectModels(names);
        // Set before the call, so that the parts join the selection as a multiple one.
        registry.searchMulState = true;
        return registry.AddModelToMultiple(names);
    }

    public void Centre(List<Model> found)
    {
        var middle = RotationFunction.GetVector3ResultMoveToCenter(found);
        new BodyGlide(front.Body.Entity, front.Models.Entity, new LookedAtPoint(front.Body, front.Models)).Start(TouchController.instance.SetModelOperator, middle);
        registry.mulModelList.Add(found);
        ViewerContext.Current.Neighbours.Ui.ShowNoModelImage(false);
    }

    public void TellHostAbout(Model part) => ModelClickController.instance?.SetModelInfo(part);

    public void ToggleHidden(List<string> names)
    {
        // A single part needs no multiple selection, but the mode is closed below in either case.
        if (names.Count > 1) UIFunction.instance?.OpenMultiChoose(true);
        ChooseAll(names);
        registry.OnChangeSelectedModelHiddenState();
        UIFunction.instance?.OpenMultiChoose(false);
    }

    public void Isolate(List<string> names)
    {
        registry.Multi_Selection = true;
        ChooseAll(names);
        registry.ISO();
        // Isolating needs the selection, so it is cleared only afterwards.
        registry.CancleSelect();
        registry.Multi_Selection = false;
    }

    public void Release(List<string> names)
    {
        // Choosing a part that is already selected takes it out of the selection.
        if (names is [var only]) registry.ChooseModelByName(only);
        else registry.ModelBecomeNormalByNames(names);
    }

    private void ChooseAll(List<string> names)
    {
        // Selected parts are skipped, for choosing them again would release them.
        foreach (var name in names)
            if (!front.Selection.Contains(name)) registry.ChooseModelByName(name);
    }
}
