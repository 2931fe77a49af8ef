/*
 * Reads a model with PartSet and places it in the world, reporting through virtual methods that a
 * subclass can replace. A local path goes straight to Read. An address goes through Fetch, which
 * downloads to a temporary file with a unique name, waits for Read and then deletes the file.
 */
namespace Osmer.Core.Data;

/// <summary>Puts a model of another program into the world, from a file or an address; it may lie in a zip archive.</summary>
public class LoadCutModel : Component
{
    [Offered]
    public void LoadLocalModel(string modelpath) => StartRoutine(Read(modelpath, null, null));

    /// <summary>
    /// The query and fragment are cut off before the extension is taken: "model.zip?v=2" gives
    /// ".zip". LoadModelFromURL then keeps only its ASCII letters and digits and sets the dot
    /// itself.
    /// </summary>
    [Offered]
    public void LoadAvatarFromFile(string url) => LoadModelFromURL(url, Path.GetExtension(url.Split('?', '#')[0]), null, null);

    /// <param name="onMaterialsLoad">Gets the finished model in place of <see cref="OnMaterialsLoad"/>.</param>
    public void LoadModelFromURL(string url, string fileExtension, Entity? parent, Action<Entity>? onMaterialsLoad) =>
        StartRoutine(Fetch(url, $"{PublicData.instance!.tempPath}{Guid.NewGuid():N}.{string.Concat(fileExtension.Where(char.IsAsciiLetterOrDigit))}", parent, onMaterialsLoad));

    protected virtual void OnError(string error) => EngineLog.Error($"An error occurred while loading your Model: {error}");

    protected virtual void OnProgress(float progress) => EngineLog.Write($"Loading Model. Progress: {progress:P}");

    protected virtual void OnMaterialsLoad(Entity model) => EngineLog.Write("Materials loaded. Model fully loaded.");

    protected virtual void OnLoad(Entity model) => EngineLog.Write("Model loaded. Loading materials.");

    private IEnumerator<Step?> Fetch(string url, string file, Entity? parent, Action<Entity>? onMaterialsLoad)
    {
        var transfer = new FileTransfer(url, file);
        // Progress is told only when it has grown since the last look. It stays 0 when the server
        // announces no size, and then nothing is told until Read reports 1.
        for (float told = 0; !transfer.Done.IsCompleted; told = transfer.Progress)
        {
            yield return null;
            if (transfer.Progress > told) OnProgress(transfer.Progress);
        }
        // Waits until Read is through, because the file is deleted right after and must not vanish
        // while it is being read.
        if (transfer.Done.Result.IsSuccess) yield return StartRoutine(Read(file, parent, onMaterialsLoad));
        else OnError(transfer.Done.Result.Error);
        Osmer_DirFiles.DelFile(file);
    }

    private IEnumerator<Step?> Read(string file, Entity? parent, Action<Entity>? onMaterialsLoad)
    {
        var reading = PartSet.LoadAsync(file);
        yield return Step.Of(reading);
        // The failure is looked at here instead of being thrown by Result, and its innermost cause
        // is what OnError gets.
        if (reading.Exception is { } failure)
        {
            OnError(failure.GetBaseException().Message);
            yield break;
        }
        var model = reading.Result.Instantiate(World, parent);
        // Both calls come in the same frame, first OnLoad and then either the caller's action or
        // OnMaterialsLoad, never both.
        OnProgress(1);
        OnLoad(model);
        (onMaterialsLoad ?? OnMaterialsLoad)(model);
    }
}
