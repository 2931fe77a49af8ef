namespace Osmer.Special;

/// <summary>Paints a muscle's origin and insertion on the bones of one view, and shows the muscle see-through for a moment.</summary>
/// <param name="find">Finds a part of the view by its name.</param>
/// <param name="groupOf">Tells the parts that belong together with one.</param>
internal sealed class OriginHighlighter(Func<string, Model?> find, Func<Model, List<Model>> groupOf)
{
    private const float FlashSeconds = 3;

    private readonly ResBzjgDao dao = new ResBzjgDaoImpl();
    private readonly PictureLayer maps = PictureLayer.OfMaps(), overlays = PictureLayer.OfOverlays();
    private readonly Dictionary<string, (List<Model> Parts, Routine Timer)> flashes = [];

    /// <summary>The copies of the bones wear the map of all areas: the boxes can't be seen.</summary>
    public void PaintCopies()
    {
        foreach (var relation in dao.GetRelationsByType(TypeInfoData.Origins.splitType)) maps.Put(find(OriginParts.CopyPrefix + relation.sm_name), relation.normal_mat);
    }

    /// <summary>Lights the muscle of a box, and gives its row; nothing when it has none.</summary>
    /// <param name="box">The name of the box.</param>
    /// <param name="sceneType">In the view of all origins the copies stand for the bones.</param>
    public VevaRgb? Light(string box, string? sceneType)
    {
        Dim();
        if (dao.queryVevaRgb(box, TypeInfoData.Origins.splitType) is not { split_name.Length: > 0 } row) return null;
        var prefix = sceneType == SceneTYPE.ALL_START_STOP ? OriginParts.CopyPrefix : "";
        foreach (var bone in row.sq_load_model_list.Split(',')) overlays.Put(find(prefix + bone), $"{row.split_name}_{bone}");
        ShowMuscle(row);
        return row;
    }

    public void Dim() => overlays.Clear();

    /// <summary>Hides the flashed muscles now. Their timers end too, or they would hide what the user has selected meanwhile.</summary>
    public void EndFlashes()
    {
        foreach (var muscle in flashes.Keys.ToList()) EndFlash(muscle);
    }

    /// <summary>Takes all pictures off, and leaves the muscles as they are.</summary>
    public void Leave()
    {
        foreach (var (_, timer) in flashes.Values) timer.Stop();
        flashes.Clear();
        overlays.Clear();
        maps.Clear();
    }

    private void ShowMuscle(VevaRgb row)
    {
        if (find(row.mod_name) is not { } muscle)
        {
            osmer_log.error_log($"起止点===={row.mod_name}====不存在此模型");
            return;
        }

        EndFlash(row.mod_name);
        List<Model> parts = [.. groupOf(muscle).Union(OriginParts.FleshIn(row.load_model_list, row.start_model, row.stop_model).Select(find).OfType<Model>())];
        foreach (var part in parts) part.BecomeGlass();
        flashes[row.mod_name] = (parts, Tick.StartTasklingInvoke(DelayRoutine(row.mod_name)));
    }

    private IEnumerator<Step?> DelayRoutine(string muscle)
    {
        yield return Step.Seconds(FlashSeconds);
        EndFlash(muscle);
    }

    private void EndFlash(string muscle)
    {
        if (!flashes.Remove(muscle, out var flash)) return;
        flash.Timer.Stop();
        // Two muscles may end in one tendon.
        foreach (var part in flash.Parts.Except(flashes.Values.SelectMany(other => other.Parts)).Where(part => !part.IsGone()))
        {
            part.BecomeNormal();
            part.BecomeHide();
        }
    }
}
