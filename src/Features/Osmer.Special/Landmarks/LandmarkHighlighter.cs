namespace Osmer.Special;

/// <summary>Paints the bones of one view with their areas, and lights one landmark on all bones that it spans.</summary>
/// <param name="find">Finds a part of the view by its name.</param>
internal sealed class LandmarkHighlighter(Func<string, Model?> find)
{
    private const float LitBoxAlpha = 0.4f;

    /// <summary>Their bones stay unpainted.</summary>
    private static readonly string[] WholeSkeletons = ["GXJG0001", "GXBZ0002", "GXXT0003"];

    private readonly ResBzjgDao dao = new ResBzjgDaoImpl();
    private readonly PictureLayer maps = PictureLayer.OfMaps(), overlays = PictureLayer.OfOverlays();
    private readonly List<Model> litBoxes = [];

    /// <summary>Gives the parts of a view the maps of a kind.</summary>
    public void PaintView(string? nounNo, IEnumerable<string> partNames, TypeInfoData kind)
    {
        if (!WholeSkeletons.Contains(nounNo)) Paint(dao.queryReplaceModelMatsBysmNames(partNames.Where(name => !name.Contains("mesh")), kind.splitType));
    }

    public void Paint(IEnumerable<ModelRelationMat> materials)
    {
        foreach (var (part, material) in materials)
        {
            maps.Put(find(part), material, () =>
                osmer_log.error_log($"not found Material ===modelRelationMats[i].sm_name{part}==modelRelationMats[i].material_name=={material}"));
        }
    }

    /// <summary>Takes the maps off, and the light with them.</summary>
    public void Unpaint()
    {
        Dim();
        maps.Clear();
    }

    /// <summary>The boxes light up at once; the overlays follow when they have been read.</summary>
    public void Light(IEnumerable<VevaBzjg> rows, TypeInfoData kind)
    {
        foreach (var row in rows)
        {
            var isHole = row.kong_color.Length > 0;
            if (find(row.pengzhuangkuang) is { } box) Light(box, isHole);
            if (isHole) continue;
            overlays.Put(find(row.sm_name), row.split_name);
            overlays.Put(find($"{kind.loadModelName}_{row.sm_name}"), row.split_name);
        }
    }

    public void Dim()
    {
        overlays.Clear();
        foreach (var box in litBoxes.Where(box => !box.IsGone())) box.BecomeNormal();
        litBoxes.Clear();
    }

    private void Light(Model box, bool isHole)
    {
        if (isHole) box.BecomeHight();
        else if (box.Materials.Highlight is { } lit) box.ChangeMaterial(lit.Faded(LitBoxAlpha));
        litBoxes.Add(box);
    }
}
