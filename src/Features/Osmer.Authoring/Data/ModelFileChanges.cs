namespace Osmer.Authoring;

/// <summary>How a model file differs from what the tables know of it, and what the author decides about that until it is carried out.</summary>
public sealed class ModelFileChanges
{
    private List<FbxToolNounDefinition>? CopyDataList;
    private bool haveMenusMoved;

    /// <param name="fbxPath">The file, whose name is that of its set.</param>
    /// <param name="modelNames">Its parts that have a mesh.</param>
    public ModelFileChanges(string fbxPath, IReadOnlyList<string> modelNames)
    {
        fbxname = Path.GetFileNameWithoutExtension(fbxPath.Replace('\\', '/'));
        var known = SmNamesByFbxNameTool.GetInstance().GetModelNamesByFbxName(fbxname);
        IsNewFile = known.Count == 0;
        OperaList = [.. known.Except(modelNames).Select(name => new FbxToolModelOperaItem { ModelName = name, DataOperaType = FbxToolModelOperaType.Delete })];
        AddModelNameItemList = [.. modelNames.Except(known).Select(name => new FbxToolModelOperaItem { ModelName = name })];
    }

    public string fbxname { get; }

    /// <summary>The tables know no file of this name.</summary>
    public bool IsNewFile { get; }

    /// <summary>What <see cref="Finish"/> carries out: the parts that have gone, and later the new ones.</summary>
    public List<FbxToolModelOperaItem> OperaList { get; }

    /// <summary>The new parts.</summary>
    public List<FbxToolModelOperaItem> AddModelNameItemList { get; }

    /// <summary>The new parts that replace no other.</summary>
    public List<FbxToolModelOperaItem> FreeModels => AddModelNameItemList.FindAll(entry => entry.DataOperaType == FbxToolModelOperaType.Add);

    public bool CanPaste => CopyDataList is not null;

    /// <summary>Writes both sheets into the tables, or neither; gives what was corrected or is wrong in them.</summary>
    public List<Finding> TakeSheets(string submodelSheet, string viewSheet)
    {
        var (parts, views) = (VevaSubmodelExcelTool.GetInstance(), FbxToolNounExcelTool.GetInstance());
        UpdateDataTools.Together(() =>
        {
            haveMenusMoved = parts.DealVevaSubmodelExcel(submodelSheet);
            views.DealNounExcel(viewSheet);
        });
        return [.. parts.Findings, .. views.Findings];
    }

    public static void Split(FbxToolModelOperaItem gone, FbxToolModelOperaItem target)
    {
        gone.DataOperaType = target.DataOperaType = FbxToolModelOperaType.Split;
        gone.SplitModelList.Add(target.ModelName);
    }

    /// <summary>No more is split: the new parts that are left join the list.</summary>
    public void TakeFreeModels() => OperaList.AddRange(FreeModels.Except(OperaList).ToList());

    /// <summary>A view that the part has already gets the new state.</summary>
    public static void AddModelToView(FbxToolModelOperaItem added, IEnumerable<FbxToolNounDefinition> views, string state)
    {
        var chosen = added.NounDefinitionList;
        foreach (var view in views.Select(view => view with { State = state }))
        {
            if (chosen.FindIndex(other => other.NounNo == view.NounNo) is >= 0 and var place) chosen[place] = view;
            else chosen.Add(view);
        }
    }

    public void CopyCurrentData(FbxToolModelOperaItem added) => CopyDataList = [.. added.NounDefinitionList];

    public void PasteCurrentData(FbxToolModelOperaItem added)
    {
        if (CopyDataList is null) return;
        added.NounDefinitionList.Clear();
        added.NounDefinitionList.AddRange(CopyDataList);
    }

    public void ResetView() => OperaList.ForEach(entry => entry.NounDefinitionList.Clear());

    /// <summary>Carries the list out and empties it. When that fails, tables and list stay as they were.</summary>
    public void Finish()
    {
        if (OperaList.Count == 0) return;
        UpdateDataTools.Together(() =>
        {
            UpdateDataTools.UpdateFbxToolRelationData(fbxname, OperaList);
            // Only now are the sets of the sheet's new parts known.
            if (haveMenusMoved) UpdateDataTools.UpdateVevaRightMenuDataTable();
        });
        OperaList.Clear();
        AddModelNameItemList.Clear();
    }
}
