namespace Osmer.Viewer.Loader;

/// <summary>The cut pieces that a mark names: one item for each, and their archive while it hasn't been unpacked yet.</summary>
public sealed record CutPieces(List<LoadListItem> Items, DownloadFileInfo? Archive)
{
    public static CutPieces Of(MarkerCutEntity cuts, string cutMeshPath)
    {
        if (!IsFileName(cuts.timeStamp))
        {
            EngineLog.Error($"A mark names '{cuts.timeStamp}' as the folder of its cut models, which is no folder name.");
            return new CutPieces([], null);
        }

        var folder = cutMeshPath + cuts.timeStamp;
        var items = new List<LoadListItem>();
        var pairs = cuts.cutList.Split(',');
        for (var i = 0; i + 1 < pairs.Length; i += 2)
        {
            if (!IsFileName(pairs[i])) continue;
            var location = int.TryParse(pairs[i + 1], out var number) ? number : 0;
            items.Add(new LoadListItem { assetName = pairs[i], type = "fbx", loadPath = $"{folder}/{pairs[i]}.fbx", location = location });
        }

        var size = long.TryParse(cuts.zipSize, out var bytes) ? bytes : 0;
        // The folder is named by the second of saving, which several people may share.
        var origin = cuts.zipUrl.Length > 0 ? ViewerContext.Current.Servers.Lasting(cuts.zipUrl) : null;
        var archive = new DownloadFileInfo { assetName = cuts.timeStamp, Url = cuts.zipUrl, Type = "zip", Size = size, destPath = folder, Origin = origin };
        return new CutPieces(items, archive.IsHere ? null : archive);
    }

    /// <summary>Names in marks come from other people: they must not lead anywhere else.</summary>
    private static bool IsFileName(string name) => name is not ("" or "." or "..") && name.IndexOfAny(['/', '\\', '\0']) < 0;
}
