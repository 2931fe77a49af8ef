using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Takes snapshots of the view, and begins as one says.</summary>
public partial class AnatomyModelView
{
    /// <summary>Numbers that were written and read again differ by less.</summary>
    private const float SamePlace = 0.0001f;

    /// <summary>Where each part stood when it came.</summary>
    private readonly Dictionary<string, Vector3> homes = [];

    /// <summary>The states that the view's row gives to parts which the bookmark hides.</summary>
    private readonly Dictionary<string, int> hiddenByBookmark = [];

    /// <summary>The bookmark that the view was opened from.</summary>
    public MarkerEntity? currentShowMarker { get; protected set; }

    /// <summary>What the bookmark's snapshot says.</summary>
    public allMarkCompress? allmark { get; private set; }

    /// <summary>Lets hands pull parts aside; nothing in views without that.</summary>
    public IPulledParts? Pull => Functions.OfType<IPulledParts>().FirstOrDefault();

    /// <summary>The names of the parts that stand elsewhere than at home, or will when they come.</summary>
    public List<string> Pulled =>
    [
        .. CurrentModelData.Where(part => homes.TryGetValue(part.Key, out var home) && part.Value.Transform.LocalPosition != home).Select(part => part.Key),
        .. awaited.Pulled.Where(IsAwaited),
    ];

    /// <summary>Where among the models those parts stand.</summary>
    public Dictionary<string, Vector3> PulledPlaces => Pulled.ToDictionary(name => name, name =>
        CurrentModelData.TryGetValue(name, out var part) ? ModelOperatorHandle!.modelParent.Transform.ToLocal(part.Transform.Position) : awaited.PlaceOf(name)!.Value);

    /// <summary>What is to be seen when the body takes its first pose; without it, all shown parts.</summary>
    protected virtual SeenRoom? SeenFirst => IsInheritModelView ? null : allmark?.Seen;

    /// <summary>How every part of the view's row is now, and how the body stands. Parts that are still loading are written as they will come.</summary>
    public allMarkCompress SaveShot()
    {
        var parts = Json.ParseObject(SceneManagement.instance.GetNounDBData(vevaNoun.nounNo)?.submodelList);
        return new allMarkCompress
        {
            touch_Params = GetModelPosition(),
            mdatas = [.. parts?.Properties().Select(part => Describe(part.Name)) ?? []],
            is_multi_Mode = Selected?.MultiSelectFlag == true,
            noneName = vevaNoun.nounNo,
            pulled = Pulled,
            Seen = RoomFit.SeenIn(Scene.SceneRoot.World),
        };
    }

    /// <summary>How the body and the camera stand.</summary>
    public virtual touch_params GetModelPosition() => BodyPose.Take(ModelOperatorHandle!.newEntita.Transform, ModelOperatorHandle.modelParent.Transform);

    public override void ResetCamera()
    {
        base.ResetCamera();
        if (!IsInheritModelView && allmark?.touch_Params is { IsPose: true } pose) ChangeCamera(pose);
        else if (vevaNoun.camera_params.Length > 0) ChangeCamera(vevaNoun.camera_params);
        if (allmark is not null) RecoverySplitMode(allmark.PulledParts);
        FitIntoRoom(SeenFirst);
    }

    /// <summary>Moves parts back to where they had been moved, as the body stands now. Those that are still loading go there when they come.</summary>
    public void RecoverySplitMode(List<modelState> parts)
    {
        if (ModelOperatorHandle?.modelParent.Transform is not { } models) return;
        foreach (var part in parts)
        {
            if (part.FindPlace() is { } stored) PullTo(part.N, models.ToLocal(PublicTools.vector2Vecotor(stored)));
        }
    }

    /// <summary>Selects what the bookmark's snapshot says, as a hand would. After a reset nothing is selected, here as elsewhere.</summary>
    protected override void BeginRun()
    {
        base.BeginRun();
        if (allmark is { } shot && Scene is ViewScene { IsAfterReset: false }) new SceneRestore(new SceneFront(this), this).Select(shot);
    }

    protected virtual modelState Describe(string name) =>
        CurrentModelData.TryGetValue(name, out var model) ? PartStates.Describe(name, model)
        : Loader.isBusy() && IsAwaited(name) ? DescribeAwaited(name)
        : new modelState { N = name };

    /// <summary>Pulls a part to a place among the models, now or when it comes.</summary>
    protected void PullTo(string name, Vector3 place)
    {
        if (CurrentModelData.TryGetValue(name, out var part)) PullTo(part, place);
        else awaited.SetPlace(name, place);
    }

    /// <param name="part">One that stands there already counts as not pulled.</param>
    /// <param name="place">Among the models.</param>
    private void PullTo(Model part, Vector3 place)
    {
        var models = ModelOperatorHandle!.modelParent.Transform;
        if (Vector3.Distance(models.ToLocal(part.Transform.Position), place) < SamePlace) return;
        Pull?.NoteHomes([part]);
        part.Transform.Position = models.ToWorld(place);
    }

    private void ReadBookmark(MarkerEntity bookmark, PPTRkeyMode mode)
    {
        currentShowMarker = bookmark;
        allmark = allMarkCompress.Parse(bookmark.markData);
        var states = allmark?.mdatas ?? [];
        // A page of a courseware shows what was on it, and nothing that the view got later.
        if (mode == PPTRkeyMode.PPTPlayMode && states.Exists(state => !_CurrentModelData.ContainsKey(state.N)))
            foreach (var name in _CurrentModelData.Keys) _CurrentModelData[name] = StateLists.Hidden;
        ReCalculateMCurrentModelDataAndLoadList(states);
        CreateCutModelDownloadandLoadList();
    }

    /// <summary>Takes the parts' first states from a snapshot; what it shows is loaded first.</summary>
    private void ReCalculateMCurrentModelDataAndLoadList(List<modelState> states)
    {
        foreach (var state in states)
        {
            if (!_CurrentModelData.TryGetValue(state.N, out var standard) || state.FindStateIndex() is not { } index) continue;
            if (index == StateLists.Hidden) hiddenByBookmark[state.N] = standard;
            // What was selected becomes so again once the view runs.
            _CurrentModelData[state.N] = index == StateLists.Lit && standard != StateLists.Lit ? StateLists.Shown : index;
        }
        var first = FindAssets(_CurrentModelData.Where(part => part.Value != StateLists.Hidden).Select(part => part.Key));
        CreatDownloadAndLoadList(true, first);
        var rest = vevaNoun.secondLoad.Split([':', ','], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        CreatDownloadAndLoadList(false, [.. rest.Except(first)]);
    }
}
