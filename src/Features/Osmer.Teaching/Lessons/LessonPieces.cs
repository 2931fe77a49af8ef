using Osmer.Module;
using Osmer.Viewer.Marks;

namespace Osmer.Teaching;

/// <summary>
/// Takes into the snapshots of a lesson, and out of them, what others lack: cut and pulled parts, and what the view shows beside its parts.
/// What is left of the cut ones lies in files beside the snapshots.
/// </summary>
internal sealed class LessonPieces(LessonFiles files)
{
    private readonly Dictionary<string, IReadOnlyList<PieceShape>> read = [];
    private List<PieceShape> written = [];
    private string? writtenName;

    private static AnatomyModelView? View => FrontView.Current?.Anatomy;

    private static IPulledParts? Pull => FrontView.Current?.Pull;

    private static List<ILessonProp> Props => LoadMarker.Instance.Props;

    /// <summary>
    /// Changes when parts have been cut or pulled aside, or something beside them has changed; in a view without a scene also when all others are
    /// hidden or faded, and when a tap brings them back.
    /// </summary>
    public static int State => Props.Aggregate(
        HashCode.Combine(
            (View as FullAnatomyModelView)?.CutModelManager.saveCutList.LastOrDefault(), Pull?.MoveCount, ModelControll.instance?.isHideOther, ModelControll.instance?.isFadeOther),
        (sum, prop) => HashCode.Combine(sum, prop.State));

    /// <summary>Something beside the parts is still being fetched.</summary>
    public static bool AreOnTheirWay => Props.Exists(prop => prop.IsOnItsWay);

    /// <summary>Makes the scene that a snapshot needs; nothing when the ordinary view will do.</summary>
    public static Func<BaseOsmerScene>? SceneFor(ShotItem? shot) =>
        Props.Find(prop => prop.MakeScene is not null && shot?.props?.ContainsKey(prop.Name) == true) is { MakeScene: { } make } ? () => make(shot!) : null;

    /// <summary>A snapshot was taken in a scene that lay over a view, as labels and a part alone do.</summary>
    public static bool IsOverView(ShotItem shot) => SceneFor(shot) is not null || SceneInLesson.IsKeptIn(shot);

    /// <param name="name">Of the snapshot.</param>
    public void TakeInto(ShotItem shot, allMarkCompress state, string name)
    {
        shot.props = Props.Select(prop => (prop.Name, Kept: prop.Take(files))).Where(prop => prop.Kept is not null).ToDictionary(prop => prop.Name, prop => prop.Kept!);
        // A scene that is made for this snapshot knows nothing of the one in which it was taken.
        if (SceneFor(shot) is not null && View is { } view) state.mdatas = view.SaveShot().mdatas;
        // A part that was cut since lies hidden where it was pulled, and what is left of it stands there in its name.
        foreach (var (partName, way) in FrontView.Current is { Pull: not null } front ? front.Pulled : [])
        {
            if (FrontView.Current?.Parts.GetValueOrDefault(partName) is not { } part) continue;
            var entry = state.mdatas!.Find(known => known.N == partName);
            if (entry is null)
            {
                state.mdatas.Add(entry = new modelState
                {
                    N = partName,
                    T = modelState.Flags(part.isActive, part.isSeleted, part.isCut, part.isTranslucent),
                });
            }
            entry.Loc = PublicTools.Vector2vecotor(part.Transform.Position);
            entry.Way = PublicTools.Vector2vecotor(way);
            state.isSpliteMode = true;
        }

        if (View is not FullAnatomyModelView { CutModelManager.Shapes: { Count: > 0 } shapes }) return;
        if (!shapes.SequenceEqual(written))
        {
            (written, writtenName) = (shapes, name + RecordDoc.CutsEnding);
            read[writtenName] = shapes;
            files.KeepLarge(writtenName, path => PieceFile.Write(path, shapes));
        }
        shot.cuts = writtenName;
    }

    /// <summary>Brings the body into the state of a snapshot; lessons from before had neither cuts nor pulled parts.</summary>
    public void Restore(ShotItem shot, allMarkCompress state)
    {
        // What is pinned on the body needs it in its place, and what changes the parts must come before their state.
        ShotManager.instance.changeModelPosition(state.touch_Params);
        var change = BodyChange.Since(state);
        foreach (var prop in Props)
        {
            prop.Follow(change);
            Guard.Run(() => prop.Show(shot.props?.GetValueOrDefault(prop.Name), files.Folder), $"showing the {prop.Name} of a lesson");
        }
        if (View is FullAnatomyModelView view) view.ShowPieces(shot.cuts is { } name ? Read(Path.GetFileName(name), state, view) : []);
        Pull?.PutAllBack();
        ShotManager.instance.RevertShot(state);
    }

    /// <summary>Shows what was chosen among the parts, once they are in their states.</summary>
    /// <param name="movesBody">The body goes along, as after a click.</param>
    public static void Choose(ShotItem shot, bool movesBody)
    {
        foreach (var prop in Props) Guard.Run(() => prop.Choose(shot.props?.GetValueOrDefault(prop.Name), movesBody), $"choosing the {prop.Name} of a lesson");
    }

    private IReadOnlyList<PieceShape> Read(string name, allMarkCompress state, AnatomyModelView view)
    {
        if (read.TryGetValue(name, out var known)) return known;
        try
        {
            return read[name] = EarlierPieces.Fit(PieceFile.Read(files.Folder + name), state, view);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"The cuts '{name}' can't be read: {error.Message}");
            return read[name] = [];
        }
    }
}
