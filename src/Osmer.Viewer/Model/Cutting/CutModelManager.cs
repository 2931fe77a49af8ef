using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Keeps the pieces of a view's parts, and puts the newest of each in its part's place, so that every feature works on it.</summary>
public sealed class CutModelManager(AnatomyModelView modelView)
{
    public Dictionary<string, CutModelInfo> CutModelDic { get; } = [];

    /// <summary>The pieces of all histories, in the order in which they came.</summary>
    public List<CutModel> saveCutList { get; } = [];

    /// <summary>What is left of each cut part.</summary>
    public List<PieceShape> Shapes => [.. CutModelDic.Values.Select(history => history.GetCurrent()!.Shape)];

    public CutExport Export => field ??= new CutExport(saveCutList);

    /// <summary>A hip bone was cut.</summary>
    [Offered]
    public bool KuanguIsCut() => saveCutList.Exists(piece => piece.ModelName.Contains("KuanGu", StringComparison.Ordinal));

    public void Add(CutModel piece)
    {
        if (!CutModelDic.TryGetValue(piece.ModelName, out var history)) CutModelDic[piece.ModelName] = history = new CutModelInfo(piece.ModelName);
        history.CutModelList.Add(piece);
        saveCutList.Add(piece);
        Replace(piece.ModelName, piece.CurrentModel);
    }

    /// <summary>Takes a part's newest piece away and frees it; what it was cut from is seen again.</summary>
    public void Remove(CutModel piece)
    {
        if (!CutModelDic.TryGetValue(piece.ModelName, out var history) || !history.CutModelList.Remove(piece)) return;
        saveCutList.Remove(piece);
        if (history.CutModelList.Count == 0) CutModelDic.Remove(piece.ModelName);
        Replace(piece.ModelName, history.GetCurrent()?.CurrentModel ?? piece.soureModel);
        piece.Destory();
    }

    public void Clear()
    {
        foreach (var piece in CutModelDic.Values.SelectMany(history => history.CutModelList).Reverse().ToList()) Remove(piece);
    }

    private void Replace(string name, Model next)
    {
        if (modelView.CurrentModelData.GetValueOrDefault(name) is not { IsDestroyed: false } present || next.IsDestroyed) return;
        var look = PartAppearance.Of(present);
        modelView.ReplaceCurrentModelData(name, next);
        look.GiveTo(next);
    }
}
