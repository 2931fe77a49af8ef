/*
 * Drives the orientation figure for views without a scene. Callers switch it on and pass region
 * names; Enable aligns the figure and starts a routine that loads its model, while OnUpdate alone
 * decides whether model and panel are visible. The lit regions are kept apart from the loaded
 * pieces, so they can be set before the model arrives, and Paint joins the two. A change of turn,
 * looks or visibility must reach little_camera.NoteChange, or the panel keeps showing the old
 * picture.
 */
using System.Numerics;
using Osmer.Module;
using Osmer.Viewer.Loader;

namespace Osmer.Orientation;

/// <summary>Holds the one camera for all figures, and the figure of the views that have no scene.</summary>
public sealed class CameraSynchronization : Component, ILittleMap
{
    private readonly List<string> highLittleMap = [];
    private readonly Figures figures = new();
    /// <summary>
    /// The physique last asked for, perhaps still loading. Null is a valid request for the unfitted
    /// figure, so isAskedFor tells that from no request at all.
    /// </summary>
    private Physique? physique;
    private Entity? body;
    private MeshDrawing[] littleMap = [];
    private XiaoRenPanel? panel;
    private bool isAskedFor;

    public static CameraSynchronization? instance => ViewerContext.Current.SceneSingleton<CameraSynchronization>();

    public LittleMapCamera little_camera { get; private set; } = null!;

    public Entity little_model { get; private set; } = null!;

    /// <summary>The figure is meant to be shown; it still gives way while a scene lies over its view.</summary>
    public bool IsEnable { get; private set; }

    /// <summary>The figure stands at the other side of the screen than its layout says.</summary>
    public bool IsAtOtherSide { get; private set; }

    [Offered]
    public void SetLittleMapState(bool active)
    {
        Enable(active);
        RefrashLittleMap();
    }

    [Offered]
    public void SetLittleMapState(bool active, IReadOnlyList<string>? names)
    {
        Enable(active);
        SetLittleMapState(names);
    }

    /// <summary>Lights the regions of a stored list.</summary>
    public void SetLittleMapState(IReadOnlyList<string>? names)
    {
        if (names is null) return;
        if (names.Count > 0) EngineLog.Write("set -------------- " + names[0]);
        Light([.. names]);
    }

    public void RefrashLittleMap()
    {
        if (ModelControll.instance is { } registry) Light([.. Figure.RegionsOf(registry.selection_scene_model_name.Select(part => part.Entity.Name))]);
    }

    public void ResetMaterials() => Light([]);

    /// <summary>
    /// Hands out a copy, so a caller can store or alter it without changing what is lit.
    /// </summary>
    public List<string> GetLittleMapState()
    {
        if (highLittleMap.Count > 0) EngineLog.Write(highLittleMap[0] + " ----------------");
        return [.. highLittleMap];
    }

    public void SynchronousLittleModel()
    {
        if (TouchController.instance.mMoveObject is { IsDestroyed: false } root) Turn(root.Transform.Rotation);
    }

    /// <summary>Turns the figure for a screen that is held the other way, and takes it to the other side.</summary>
    [Offered]
    public void Rotate_screen()
    {
        // Each call flips between two poses: a Z of -90 differs from 180, so the flag becomes true
        // and Z 180; the next call finds 180, clears the flag and sets -90.
        var angles = little_model.Transform.LocalEuler;
        IsAtOtherSide = MathF.Abs(angles.Z - 180) > 0.01f;
        Turn(Angles.FromEuler(angles with { Z = IsAtOtherSide ? 180 : -90 }));
    }

    protected override void OnCreated()
    {
        little_camera = new LittleMapCamera(Entity);
        little_model = new Entity(World, Figure.Name, Entity);
        little_model.Transform.Position = Figure.Place;
        little_model.SetActive(false);
    }

    protected override void OnUpdate()
    {
        // The count of pieces stays zero until a load has finished, so neither an empty model nor
        // its panel appears before that.
        var isShown = IsEnable && littleMap.Length > 0 && SceneManagement.instance.isNullScene(SceneManagement.instance.getCurrentScene());
        if (isShown == little_model.ActiveSelf) return;
        little_model.SetActive(isShown);
        little_camera.NoteChange();
        panel ??= UIManager.Ui.Panels.Create(UIManager.PanelNameOf<XiaoRenPanel>(), Entity).AddComponent<XiaoRenPanel>();
        panel.Entity.SetActive(isShown);
    }

    private void Enable(bool active)
    {
        IsEnable = active;
        if (!active) return;
        SynchronousLittleModel();
        var wanted = figures.Beside(PublicData.instance?.vevaNoun);
        // The same physique again starts no second load, so views can switch the figure on
        // repeatedly at little cost.
        if (isAskedFor && wanted == physique) return;
        physique = wanted;
        // Subscribed at the first request only; a second subscription would run Turn twice for
        // each turn of the body.
        if (!isAskedFor) TouchController.instance.Turned += Turn;
        isAskedFor = true;
        World.Routines.Start(Entity, Load(wanted));
    }

    private IEnumerator<Step?> Load(Physique? wanted)
    {
        var path = Path.Combine(ViewerContext.Current.ModelFolder, Figure.Name + ".glb");
        // File reading and fitting run off the main thread; the routine polls once per step and
        // creates entities only after the task has ended.
        var loading = wanted is null ? PartSet.LoadAsync(path) : Task.Run(() => wanted.Fit(PartSet.Load(path), path));
        while (!loading.IsCompleted) yield return null;
        if (!loading.IsCompletedSuccessfully)
        {
            EngineLog.Error($"The orientation figure can't be loaded: {loading.Exception?.InnerException?.Message}");
            yield break;
        }
        // Another view may have come meanwhile.
        if (wanted != physique) yield break;
        // The old body goes only now, so it stays visible while its successor loads.
        body?.Destroy();
        body = loading.Result.Instantiate(World, little_model);
        littleMap = [.. body.GetAllInChildren<MeshDrawing>(true)];
        foreach (var piece in littleMap) Figure.SetApart(piece.Entity);
        Paint();
    }

    private void Turn(Quaternion rotation)
    {
        little_model.Transform.Rotation = rotation;
        little_camera.NoteChange();
    }

    private void Light(List<string> regions)
    {
        // Order counts here: the same regions in another order are painted anew, which costs a
        // picture but changes no looks.
        if (regions.SequenceEqual(highLittleMap)) return;
        highLittleMap.Clear();
        highLittleMap.AddRange(regions);
        Paint();
    }

    private void Paint()
    {
        // A piece lights up when its entity name equals a region name exactly.
        foreach (var piece in littleMap) piece.Look = highLittleMap.Contains(piece.Entity.Name) ? Figure.Lit : Figure.Normal;
        little_camera.NoteChange();
    }
}
