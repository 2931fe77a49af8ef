namespace Osmer.BodyTools;

/// <summary>One cut as a step for undo. It keeps only shapes, so all of it is freed when the step is forgotten.</summary>
/// <param name="Result">What is left of the parts that were cut, or that a section has taken away.</param>
public sealed record CutModelBackEvent(List<PieceShape> Result)
{
    public const string RecordType = "CutBackEventString";

    /// <summary>What earlier cuts had left of these parts. A view that has been opened again for another layout knows only what it shows.</summary>
    private List<PieceShape> earlier = [];

    public void Do(FullAnatomyModelView view) => Change(view, () =>
    {
        earlier = [.. Result.Select(shape => view.GetCutModel(shape.ModelName)?.Shape).OfType<PieceShape>()];
        foreach (var shape in Result) view.CutModelManager.Add(new CutModel(view, shape));
    });

    public void Undo(FullAnatomyModelView view) => Change(view, () =>
    {
        foreach (var shape in Result)
            if (view.GetCutModel(shape.ModelName) is { } piece) view.CutModelManager.Remove(piece);
        foreach (var shape in earlier)
            if (!view.IsCutModel(shape.ModelName)) view.CutModelManager.Add(new CutModel(view, shape));
    });

    /// <summary>The step names whole models, also when the panel has closed since.</summary>
    private static void Change(FullAnatomyModelView view, Action change)
    {
        var wasCutting = view.IsCutting;
        view.ReplaceModelForEnterCuting();
        change();
        if (!wasCutting) view.ReplaceModelForExitCuting();
        view.UpdateDisplayModelsListInformation();
        view.RefreshRightMenu();
    }
}
