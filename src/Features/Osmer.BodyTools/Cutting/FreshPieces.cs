using System.Runtime.CompilerServices;

namespace Osmer.BodyTools;

/// <summary>Tells the pieces that somebody has just cut from those that a mark holds. A piece stays the same in every scene that shows it.</summary>
public sealed class FreshPieces
{
    private readonly ConditionalWeakTable<PieceShape, object?> unsaved = [];

    public static FreshPieces Current => ViewerContext.Current.Shared<FreshPieces>();

    public void Add(CutModelBackEvent cut) => cut.Result.ForEach(piece => unsaved.AddOrUpdate(piece, null));

    /// <summary>Labels and isolated parts show pieces too, but those are kept by the scene below, which can cut.</summary>
    public bool AreIn(BaseOsmerScene scene) => scene.FunctionsOfViews<CutFunction>().SelectMany(cutting => cutting.Pieces).Any(piece => unsaved.TryGetValue(piece, out _));

    /// <summary>The marks of those scenes hold the pieces as well.</summary>
    public void NoteSaved(BaseOsmerScene scene)
    {
        foreach (var piece in scene.modelViewList.OfType<FullAnatomyModelView>().SelectMany(view => view.CutModelManager.Shapes)) unsaved.Remove(piece);
    }
}
