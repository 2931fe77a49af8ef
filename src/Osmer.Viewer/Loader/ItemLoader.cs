using System.Diagnostics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Loader;

/// <summary>Reads the set of one item and puts its parts into the world.</summary>
internal sealed class ItemLoader(Entity modelParent, LoadedAssets assets, LoaderCover cover)
{
    /// <summary>So many sets are read, on other threads, while those before them come into the scene.</summary>
    private const int SetsReadAhead = 8;

    private readonly PartSetStore sets = new(ViewerContext.Current.EarlySets);
    private readonly Figures figures = new();
    private readonly Regions regions = new();
    private List<PartSetHandle> ahead = [];
    private long workBegun;

    /// <summary>The set with the origins and insertions of the muscles, when it is loaded.</summary>
    public Entity? pzkQZD { get; private set; }

    private World World => modelParent.World;

    /// <summary>Small sets come into the scene together, as many as a frame has time for.</summary>
    private bool IsFrameSpent => Stopwatch.GetElapsedTime(workBegun).TotalMilliseconds > World.UploadMilliseconds;

    /// <summary>The next item waits for a new frame, however quick it is.</summary>
    public void EndFrame() => workBegun = 0;

    /// <summary>Begins to read the item's set, and those of the items behind it.</summary>
    public void Read(LoadListItem? item, IEnumerable<LoadListItem> following)
    {
        if (item is not null) item.loadHandle = Ask(item);
        var next = following.Take(SetsReadAhead).Select(Ask).ToList();
        foreach (var handle in ahead) handle.Release();
        ahead = next;
    }

    /// <summary>Waits for the set, makes and shows its instance, and calls back, also when that failed.</summary>
    public IEnumerator<Step?> Load(LoadListItem item, PartSetHandle handle, Action<LoadListItem> done)
    {
        if (item.type == "ab") osmer_log.osmer_write_log("加载ab包-----:" + item.loadPath);
        if (!handle.IsDone || IsFrameSpent)
        {
            yield return Step.Of(handle.Task);
            workBegun = Stopwatch.GetTimestamp();
        }

        while (item.type == "ab" && DropIfUnreadable(item, handle))
        {
            handle.Release();
            handle = item.loadHandle = Ask(item);
            yield return Step.Of(handle.Task);
        }

        Entity? asset = null;
        var trouble = handle.Error;
        if (handle.Set is { } set)
        {
            if (item.type == "ab") FileVersions.DeleteLower(handle.Path);
            // The archive of a mark comes from elsewhere: its files can hold anything.
            if (item.type == "fbx" && set.Find(CutModel.PartOf(item.assetName)) is null) trouble = new InvalidDataException("its file has no part of that name.");
            else Guard.Run(() => asset = Instantiate(item, set), $"making '{item.assetName}'");
        }

        if (asset is null) Fail(item, trouble);
        else Guard.Run(() => Show(item, asset), $"showing '{item.assetName}'");
        item.entita = asset;
        done(item);
    }

    /// <summary>Pieces that somebody has cut are stored with the measures that they had.</summary>
    private PartSetHandle Ask(LoadListItem item) => item.type == "fbx"
        ? sets.Load(PathOf(item))
        : sets.Load(PathOf(item), figures.Of(item.modelView), regions.Of(item.modelView));

    /// <summary>Names come with the content from a server: they must not lead out of the folder.</summary>
    private static string PathOf(LoadListItem item) => item.type switch
    {
        "blueform" => Path.Combine(ViewerContext.Current.ModelFolder, Path.GetFileName(item.assetName) + ".glb"),
        "ab" => FileVersions.Usable(item.loadPath) ?? item.loadPath,
        _ => item.loadPath,
    };

    /// <summary>Deletes a download that is no model, so that the next opening fetches it again; true when an older version can stand in.</summary>
    private static bool DropIfUnreadable(LoadListItem item, PartSetHandle handle)
    {
        if (handle.Error is not InvalidDataException error) return false;
        EngineLog.Error($"The download of '{item.assetName}' is deleted: {error.Message}");
        Osmer_DirFiles.DelFile(handle.Path);
        return !File.Exists(handle.Path) && FileVersions.Usable(item.loadPath) is not null;
    }

    /// <summary>Puts the set's parts into the world, each with the record of its state, all hidden.</summary>
    private Entity Instantiate(LoadListItem item, PartSet set)
    {
        var asset = set.Instantiate(World, item.Place ?? modelParent);
        asset.Name = item.assetName + "(Clone)";
        foreach (var drawing in asset.GetAllInChildren<MeshDrawing>(includeInactive: true))
            drawing.Look = (drawing.Entity.GetOrAdd<Model>().Materials = PartMaterials.Of(drawing.Entity.Tag)).Normal ?? drawing.Look;
        asset.AddComponent<ADDModelANDcollider>().List();
        assets.Add(item, asset);
        World.Routines.Start(asset, PrepareRays(set));
        return asset;
    }

    /// <summary>The picture comes first; the first tap still finds its trees ready, and one that comes earlier builds those it needs.</summary>
    private IEnumerator<Step?> PrepareRays(PartSet set)
    {
        while (World.IsLoading) yield return null;
        yield return null;
        _ = set.PrepareRaysAsync();
    }

    /// <summary>A set that can't be had is told, and counts as done, so that the rest comes.</summary>
    private void Fail(LoadListItem item, Exception? reason)
    {
        item.loadHandle?.Release();
        item.loadHandle = null;
        osmer_log.error_log("obj load failed.  ");
        EngineLog.Error($"The model '{item.assetName}' can't be loaded: {reason?.Message ?? "its parts can't be made"}");
        cover.TellMissingSet(item.modelView?.Scene);
    }

    private void Show(LoadListItem item, Entity asset)
    {
        if (asset.Name == "JiRouQiZhiDian(Clone)") pzkQZD = asset;
        if (item.type == "fbx") return;
        if (item.modelView is { ModelOperatorHandle: not null } view)
        {
            EngineLog.Write("Asset Loaded!:" + item.assetName);
            view.ShowModelbyAsset(asset);
            view.LoadAssetAfter(asset);
            EngineLog.Write("Asset Init and show:" + item.assetName);
        }
        else
        {
            ModelControll.instance?.incrementInitModel(asset, item.flag is LOAD_FLAG.NORMAL_END or LOAD_FLAG.NORMAL_NOEND, true);
        }
    }
}
