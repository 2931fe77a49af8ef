using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>Takes snapshots of the view, and begins as one says.</summary>
public partial class AnatomyModelView
{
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

    /// <summary>The parts that stand elsewhere than at home, or will when they come, each with its way from there among the models.</summary>
    public Dictionary<string, Vector3> Pulled => CurrentModelData.Where(part => homes.ContainsKey(part.Key))
        .Select(part => (Name: part.Key, Way: part.Value.Transform.LocalPosition - homes[part.Key]))
        .Concat(awaited.Pulled.Where(part => IsAwaited(part.Name)))
        .Where(part => part.Way != Vector3.Zero)
        .ToDictionary(part => part.Name, part => part.Way);

    /// <summary>What is to be seen when the body takes its first pose; without it, all shown parts.</summary>
    protected virtual SeenRoom? SeenFirst => IsInheritModelView ? null : allmark?.Seen;

    /// <summary>How every part of the view's row is now, and how the body stands. Parts that are still loading are written as they will come.</summary>
    public allMarkCompress SaveShot()
    {
        var parts = Json.ParseObject(SceneManagement.instance.GetNounDBData(vevaNoun.nounNo)?.submodelList);
        var shot = new allMarkCompress
        {
            touch_Params = GetModelPosition(),
            mdatas = [.. parts?.Properties().Select(part => Describe(part.Name)) ?? []],
            is_multi_Mode = Selected?.MultiSelectFlag == true,
            noneName = vevaNoun.nounNo,
            hasHiddenPieces = true,
            bones = BodyChange.Today,
            Seen = RoomFit.SeenIn(Scene.SceneRoot.World),
        };
        PartStates.NotePulled(shot, Pulled);
        return shot;
    }

    /// <summary>How the body and the camera stand.</summary>
    public virtual touch_params GetModelPosition() => BodyPose.Take(ModelOperatorHandle!.newEntita.Transform, ModelOperatorHandle.modelParent.Transform);

    public override void ResetCamera()
    {
        base.ResetCamera();
        if (!IsInheritModelView && allmark?.touch_Params is { IsPose: true } pose) ChangeCamera(pose);
        else if (vevaNoun.camera_params.Length > 0) ChangeCamera(vevaNoun.camera_params);
        if (allmark is not null) RecoverySplitMode(allmark.PulledParts);
        var seen = SeenFirst;
        if (seen is not null && ModelOperatorHandle is { modelParent: var models }) seen = SeenParts.Follow(seen.Value, BodyChange.Since(allmark), models.Transform);
        FitIntoRoom(seen);
    }

    /// <summary>Pulls parts aside as they had been. Those that are still loading go there when they come.</summary>
    public void RecoverySplitMode(List<modelState> parts)
    {
        foreach (var part in parts)
            if (part.Way is { } way) PullAside(part.N, PublicTools.vector2Vecotor(way));
    }

    /// <summary>Where a part stands among the models unless a hand pulls it; nothing for one that hasn't come.</summary>
    public Vector3? FindHome(string part) => homes.TryGetValue(part, out var home) ? home : null;

    /// <summary>Selects what the bookmark's snapshot says, as a hand would. After a reset nothing is selected, here as elsewhere.</summary>
    protected override void BeginRun()
    {
        base.BeginRun();
        if (allmark is not { } shot || Scene is ViewScene { IsAfterReset: true }) return;
        if (Scene is ViewScene) new SceneRestore(new SceneFront(this), this).Select(shot);
        LeftOut.TellOf(shot, this);
    }

    protected virtual modelState Describe(string name) =>
        CurrentModelData.TryGetValue(name, out var model) ? PartStates.Describe(name, model)
        : Loader.isBusy() && IsAwaited(name) ? DescribeAwaited(name)
        : new modelState { N = name };

    /// <summary>Pulls a part aside from its home, now or when it comes.</summary>
    /// <param name="name">The part.</param>
    /// <param name="way">Among the models.</param>
    protected void PullAside(string name, Vector3 way)
    {
        if (!CurrentModelData.TryGetValue(name, out var part))
        {
            awaited.SetWay(name, way);
        }
        else if (homes.TryGetValue(name, out var home))
        {
            // What is left of a cut part comes where that had been pulled, which is no home.
            part.Transform.LocalPosition = home;
            Pull?.NoteHomes([part]);
            part.Transform.LocalPosition = home + way;
        }
    }

    private void ReadBookmark(MarkerEntity bookmark, PPTRkeyMode mode)
    {
        currentShowMarker = bookmark;
        allmark = allMarkCompress.Parse(bookmark.markData);
        // Marks from before pictures were fitted into the room showed the body as it stood.
        if (allmark is { Seen: null, touch_Params.IsPose: true } && bookmark is { width: > 0, height: > 0 }) allmark.Seen = PictureFit.PlainRoom((float)bookmark.width / bookmark.height);
        var states = allmark?.mdatas ?? [];
        if (allmark?.KnownParts(_CurrentModelData.Keys) is { } known)
            foreach (var name in _CurrentModelData.Keys.Where(name => !known.Contains(name)).ToList()) HideFirst(name);
        // A page of a courseware shows what was on it, and nothing that the view got later.
        if (mode == PPTRkeyMode.PPTPlayMode && states.Exists(state => !_CurrentModelData.ContainsKey(state.N)))
            foreach (var name in _CurrentModelData.Keys) _CurrentModelData[name] = StateLists.Hidden;
        ReCalculateMCurrentModelDataAndLoadList(states);
        CreateCutModelDownloadandLoadList();
    }

    private void HideFirst(string name)
    {
        hiddenByBookmark.TryAdd(name, _CurrentModelData[name]);
        _CurrentModelData[name] = StateLists.Hidden;
    }

    /// <summary>Takes the parts' first states from a snapshot; what it shows is loaded first.</summary>
    private void ReCalculateMCurrentModelDataAndLoadList(List<modelState> states)
    {
        foreach (var state in states)
        {
            if (!_CurrentModelData.TryGetValue(state.N, out var standard) || state.FindStateIndex() is not { } index) continue;
            // What was selected becomes so again once the view runs.
            if (index == StateLists.Hidden) HideFirst(state.N);
            else _CurrentModelData[state.N] = index == StateLists.Lit && standard != StateLists.Lit ? StateLists.Shown : index;
        }
        // Also those of cut parts, whose pieces take their places, and of selected ones that were hidden.
        var first = FindAssets(_CurrentModelData.Where(part => part.Value != StateLists.Hidden).Select(part => part.Key)
            .Union(states.Where(state => state.IsCut || state.IsSelected).Select(state => state.N)));
        CreatDownloadAndLoadList(true, first);
        var rest = vevaNoun.secondLoad.Split([':', ','], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        CreatDownloadAndLoadList(false, [.. rest.Except(first)]);
    }
}
