namespace Osmer.Authoring;

/// <summary>Sends the cut pieces of the view in front to the server, as model files in one archive.</summary>
[Offered]
public static class SaveModelToFBX
{
    /// <summary>Calls back with a new record each time, once the archive is there; not at all without pieces.</summary>
    /// <param name="callback">Gets the record that a mark could carry.</param>
    /// <param name="Progress">Hears 0 at the beginning and 1 at the end.</param>
    public static void UploadModel(Action<MarkerCutEntity> callback, Action<float>? Progress = null)
    {
        if (FrontView.Current?.Anatomy is not FullAnatomyModelView view) return;
        var export = new CutExport(view.CutModelManager.saveCutList) { Progress = Progress };
        if (export.Pieces.Count > 0) export.UploadModel(() => callback(export.cutEntityList));
    }
}
