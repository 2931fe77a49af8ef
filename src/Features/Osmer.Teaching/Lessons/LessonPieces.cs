using Osmer.Module;

namespace Osmer.Teaching;

/// <summary>Takes cut and pulled parts into the snapshots of a lesson and out of them. What is left of the cut ones lies in files beside the snapshots.</summary>
internal sealed class LessonPieces(string folder)
{
    private const string Ending = ".cuts";

    private readonly Dictionary<string, IReadOnlyList<PieceShape>> read = [];
    private List<PieceShape> written = [];
    private string? writtenName;

    private static AnatomyModelView? View => FrontView.Current?.Anatomy;

    private static IPulledParts? Pull => View?.Functions.OfType<IPulledParts>().FirstOrDefault();

    /// <summary>Changes when parts have been cut or pulled aside.</summary>
    public static int State => HashCode.Combine((View as FullAnatomyModelView)?.CutModelManager.saveCutList.LastOrDefault(), Pull?.MoveCount);

    /// <param name="name">Of the snapshot.</param>
    public void TakeInto(ShotItem shot, allMarkCompress state, string name)
    {
        foreach (var part in Pull?.Pulled ?? [])
        {
            var entry = state.mdatas!.Find(known => known.N == part.Entity.Name);
            if (entry is null) state.mdatas.Add(entry = new modelState { N = part.Entity.Name, T = modelState.Flags(part.isActive, part.isSeleted, part.isCut, part.isTranslucent) });
            entry.Loc = PublicTools.Vector2vecotor(part.Transform.Position);
            state.isSpliteMode = true;
        }

        if (View is not FullAnatomyModelView { CutModelManager.Shapes: { Count: > 0 } shapes }) return;
        if (!shapes.SequenceEqual(written))
        {
            (written, writtenName) = (shapes, name + Ending);
            var path = folder + RecordDoc.ShotFolder + writtenName;
            _ = Task.Run(() => Guard.Run(() => PieceFile.Write(path, shapes), "keeping the cuts of a lesson"));
        }
        shot.cuts = writtenName;
    }

    /// <summary>Brings the body into the state of a snapshot; lessons from before had neither cuts nor pulled parts.</summary>
    public void Restore(ShotItem shot, allMarkCompress state)
    {
        (View as FullAnatomyModelView)?.ShowPieces(shot.cuts is { } name ? Read(Path.GetFileName(name)) : []);
        Pull?.PutAllBack();
        if (state.isSpliteMode) Pull?.NoteHomes((state.mdatas ?? []).Where(part => part.Loc is not null).Select(part => View!.GetModelByName(part.N)).OfType<Model>());
        ShotManager.instance.RevertShot(state);
    }

    private IReadOnlyList<PieceShape> Read(string name)
    {
        if (read.TryGetValue(name, out var known)) return known;
        try
        {
            return read[name] = PieceFile.Read(folder + RecordDoc.ShotFolder + name);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"The cuts '{name}' can't be read: {error.Message}");
            return read[name] = [];
        }
    }
}
