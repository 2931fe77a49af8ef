namespace Osmer.Viewer.Models;

/// <summary>Shows, hides, fades and counts the parts of the registry.</summary>
public sealed partial class ModelControll
{
    public bool isHideOther { get; private set; }

    public bool isFadeOther { get; private set; }

    /// <summary>What was shown when the others were hidden.</summary>
    public List<Model> TempDisplayModels { get; private set; } = [];

    /// <summary>What was shown, and solid, when the others were faded.</summary>
    public List<Model> ActiveModels { get; private set; } = [];

    /// <summary>Parts that no menu entry shows any more, but that are selected.</summary>
    public List<Model> orphanList { get; } = [];

    public string savetype { get; private set; } = "";

    private static ILandmarks Landmarks => ViewerContext.Current.Neighbours.Landmarks;

    public void SetModelVisible(Model? part, bool show)
    {
        if (part.IsGone()) return;
        if (show) part.BecomeDisplay();
        else part.BecomeHide();
    }

    public void SetModelsVisible(IEnumerable<Model?> list, bool show)
    {
        using var batch = PartBatch.Begin();
        foreach (var part in list) SetModelVisible(part, show);
    }

    public void HideAllModel() => SetModelsVisible(allModelData.Values, false);

    [Offered]
    public void Hidemodel(string name, bool show) => SetModelVisible(allModelData.GetValueOrDefault(name), show);

    /// <summary>Switches the object of a shown part without touching its record.</summary>
    [Offered]
    public void HidemodelByState(string name, bool show)
    {
        if (allModelData.TryGetValue(name, out var part) && part.isActive) part.Entity.SetActive(show);
    }

    public void SetSingleModelVisible(Model? part, bool show)
    {
        if (part.IsGone()) return;
        if (show) part.BecomeSingleDisplay();
        else part.BecomeSingleHide();
    }

    public void SetModelsSingleVisible(IEnumerable<Model?> list, bool show)
    {
        foreach (var part in list) SetSingleModelVisible(part, show);
    }

    public void OnChangeSelectedModelHiddenState()
    {
        foreach (var part in selection_scene_model_name)
        {
            IsSelectionLock = part.isActive;
            SetSingleModelVisible(part, !part.isActive);
        }
    }

    public List<Model> ShowModelByNames(IEnumerable<string> names)
    {
        var shown = Registered(names);
        SetModelsVisible(shown, true);
        return shown;
    }

    public List<Model> ModelBecomeNormalByNames(IEnumerable<string> names)
    {
        var parts = Registered(names);
        foreach (var part in parts)
        {
            part.BecomeNormal();
            selection_scene_model_name.Remove(part);
        }

        return parts;
    }

    public Entity? Fedamodel(string name)
    {
        if (!allModelData.TryGetValue(name, out var part)) return null;
        part.isActive = true;
        part.Entity.SetActive(true);
        part.isTranslucent = true;
        part.BecomeTranslucent();
        return part.Entity;
    }

    [Offered]
    public void ChangeModelMeshCollider(string name, bool show)
    {
        if (!currentModelData.TryGetValue(name, out var part)) return;
        if (show)
        {
            part.BecomeNormal();
            part.BecomeEnableCollider();
        }
        else
        {
            part.BecomeTranslucent();
            part.BecomeDisanableCollider();
        }
    }

    /// <summary>One more menu entry shows the part, or one less.</summary>
    public void ChangeModelShowStateByName(string name, bool show)
    {
        if (!currentModelData.TryGetValue(name, out var part)) return;
        part.showNum += show ? 1 : -1;
        SetModelVisible(part, show);
        if (show) part.BecomeNormal();
    }

    /// <summary>The same for many: a part stays until all entries that show it are off, and while it is selected.</summary>
    public void ChangeModelShowStateByName(IEnumerable<string> names, bool show)
    {
        using var batch = PartBatch.Begin();
        var takenOff = new HashSet<Model>();
        foreach (var name in names)
        {
            if (!currentModelData.TryGetValue(GetModelNameAddPrefix(name), out var part)) continue;
            part.showNum += show ? 1 : -1;
            var isSelected = selection_scene_model_name.Contains(part);
            if (show)
            {
                if (!isSelected && !part.isActive) part.BecomeDisplay();
            }
            else if (part.showNum <= 0)
            {
                takenOff.Add(part);
                if (isSelected && !orphanList.Contains(part)) orphanList.Add(part);
                else if (!isSelected && part.isActive) part.BecomeHide();
            }
        }

        // It doesn't come back with the hidden others.
        TempDisplayModels = TempDisplayModels.FindAll(part => !takenOff.Contains(part));
    }

    public void CheckorphanListState() => orphanList.RemoveAll(part => !part.isActive);

    /// <summary>Hides all that isn't selected; the second time it comes back.</summary>
    public void HideOthers()
    {
        savetype = Landmarks.TypeName;
        IsSelectionLock = !IsSelectionLock;
        isHideOther = !isHideOther;
        if (isHideOther)
        {
            GetActiveModels();
            if (savetype.Length > 0) ViewerContext.Current.Neighbours.Loader.UnloadSecondAssets(savetype);
        }

        SetModelsVisible(Unselected(TempDisplayModels), !isHideOther);
        if (isHideOther) return;
        if (savetype.Length > 0) Landmarks.ChangeModelMat();
        TempDisplayModels = [];
    }

    /// <summary>Fades the selected parts; those already faded are lit in full again.</summary>
    public void Fade()
    {
        foreach (var part in selection_scene_model_name)
        {
            IsSelectionLock = !part.isTranslucent && !part.IsMixed;
            if (IsSelectionLock) part.BecomeHightAndTranslucent();
            else part.BecomeHight();
        }
    }

    public void FadeOthers()
    {
        if (ActiveModels.Count == 0) GetActiveModels2();
        IsSelectionLock = !IsSelectionLock;
        isFadeOther = !isFadeOther;
        using var batch = PartBatch.Begin();
        foreach (var part in Unselected(ActiveModels))
        {
            if (isFadeOther) part.BecomeTranslucent();
            else part.BecomeNormal();
        }

        // The next time some of them may have been taken off.
        if (!isFadeOther) ActiveModels = [];
    }

    /// <summary>Every part of the view goes back to its first state.</summary>
    public void ResetAllModels(bool isAutoSetPosition)
    {
        AwaitedStates.Clear();
        using (PartBatch.Begin())
            foreach (var part in currentModelData.Values) part.resetState();
        ViewerContext.Current.Neighbours.LittleMap.ResetMaterials();
        selection_scene_model_name.Clear();
    }

    /// <summary>Forgets that others are hidden or faded, so that the next press is about those of another part.</summary>
    public void ResetHideOther()
    {
        isHideOther = isFadeOther = IsSelectionLock = false;
        TempDisplayModels = ActiveModels = [];
    }

    /// <summary>
    /// Notes what no part tells: whether the others are hidden or faded, and whether taps add to the selection.
    /// What it returns makes that hold again, and changes no part.
    /// </summary>
    internal Action NoteModes()
    {
        var noted = (isHideOther, isFadeOther, IsSelectionLock, TempDisplayModels, ActiveModels);
        var isMulti = is_multi_Mode;
        // What goes with a tapped part is faded with it, but never lit by itself.
        var fadedAlong = selection_scene_model_name.FindAll(part => part is { IsMixed: true, isActive: true, isSeleted: false }).ConvertAll(part => part.Entity.Name);
        return () =>
        {
            (isHideOther, isFadeOther, IsSelectionLock, TempDisplayModels, ActiveModels) = noted;
            if (is_multi_Mode != isMulti) this.Multi_Selection = isMulti;
            foreach (var name in fadedAlong) allModelData.GetValueOrDefault(name)?.BecomeHightAndTranslucent();
        };
    }

    public void ClearActiveModels()
    {
        ActiveModels = [];
        CancelHighOnSelectionList();
    }

    public void GetActiveModels() =>
        TempDisplayModels = [.. currentModelData.Values.Where(part => part.isActive && part.Entity.ActiveInHierarchy)];

    public void GetActiveModels2() => ActiveModels = [.. currentModelData.Values.Where(part => part is { isActive: true, isTranslucent: false, IsMixed: false })];

    public void CancelHighOnSelectionList()
    {
        foreach (var part in selection_scene_model_name)
        {
            if (part.IsGone() || part.isTranslucent) continue;
            // What the user has faded stays so.
            var isFaded = part is { IsMixed: true, isActive: true };
            part.BecomeNormal();
            if (isFaded) part.BecomeTranslucent();
        }

        selection_scene_model_name.Clear();
    }

    private List<Model> Registered(IEnumerable<string> names) =>
        [.. names.Select(name => allModelData.GetValueOrDefault(name)).OfType<Model>()];

    private List<Model> Unselected(List<Model> parts)
    {
        var selected = selection_scene_model_name.ToHashSet();
        return [.. parts.Where(part => !part.IsGone() && !selected.Contains(part))];
    }
}
