/*
 * Tints the area of skin under a finger and keeps the menu in step with it. PostLoadProcess reads
 * the area rows and asks for the masks. A tap goes through HitsAround and the picker to a colour
 * code, which PSJOnclick sends to this view as a command; ReceiveMessage passes it to Choose,
 * which tints the pieces and sends the row to the menu. The state is in lit and told: Untint
 * clears both, while CancelSelect clears only told, so an area can stay lit after the menu has
 * closed.
 */
using System.Numerics;

namespace Osmer.Special;

/// <summary>The skin in the areas of its nerves: a touch tints the area under the finger and tells the menu.</summary>
public sealed class PSJModelView(BaseOsmerScene scene, string noun, FunctionID id, Vector3 location) : AnatomyModelView(scene, noun, id, location, 0, 0, 0, 0)
{
    private const string SkinMark = "PSJ_PF", MaskPrefix = "MASK_";

    private readonly PictureLayer maps = PictureLayer.OfMaps();

    /// <summary>A piece stands here from when its mask is asked for.</summary>
    private readonly Dictionary<Model, SkinMask?> model_maskTex_dic = [];

    /// <summary>
    /// Empty until PostLoadProcess fills it, so that an earlier touch or command finds no area.
    /// </summary>
    private SkinAreaPicker picker = new([]);

    /// <summary>The colour codes of the lit area, and of the one that the menu tells of.</summary>
    private string? lit, told;

    /// <summary>
    /// Restoring goes through the same commands as a tap. For a choice with Lit "A" and no Name,
    /// "A" is selected first, which sets both lit and told; the CancelSelect after it then takes
    /// away told alone, and the area stays lit.
    /// </summary>
    public override ViewChoice Choice => ViewChoice.Of<SkinAreaChoice>(() => new(told is null ? null : SceneMessageCMD.BzJgSelect, told, lit), (chosen, _) =>
    {
        var area = chosen.Lit ?? chosen.Name;
        if (area is null) Untint();
        else if (area != lit || chosen.Name != told) SendMessageInModelView(Id, FunctionID.All, SceneMessageCMD.BzJgSelect, area);
        if (chosen.Name is null && told is not null) SendMessageInModelView(Id, FunctionID.All, SceneMessageCMD.CancelSelect);
    }) with { HasSteps = true };

    public override void PostLoadProcess()
    {
        base.PostLoadProcess();
        picker = new(DBUtils._DBInstance().GetDataByProperty<veva_bzjg>($"select * from veva_bzjg where type = {vevaNoun.sceneType}"));
        foreach (var relation in new ResBzjgDaoImpl().GetRelationsByType(vevaNoun.sceneType)) maps.Put(GetModelByName(relation.sm_name), relation.normal_mat);
        foreach (var (name, piece) in CurrentModelData)
        {
            if (name.Contains(SkinMark) && model_maskTex_dic.TryAdd(piece, null)) ReadMask(MaskPrefix + name, piece);
        }
    }

    public override void Reset()
    {
        Untint();
        base.Reset();
    }

    public override void Exit()
    {
        maps.Clear();
        Untint();
        base.Exit();
    }

    public override void ReceiveMessage(FunctionID source, SceneMessageCMD cmd, object? para)
    {
        base.ReceiveMessage(source, cmd, para);
        // The test for a string matters: Choose sends the same command on to the menu with a row
        // as its parameter, and that must not count as a new choice.
        if (cmd == SceneMessageCMD.BzJgSelect && para is string mask) Choose(mask);
        if (cmd == SceneMessageCMD.CancelSelect) told = null;
        if (cmd != SceneMessageCMD.HideModelsInView || model_maskTex_dic.Keys.Any(piece => piece.isActive)) return;
        // Without skin there is no area to tell about.
        Untint();
        SendMessageInModelView(Id, FunctionID.BZJG, SceneMessageCMD.CancelSelect);
    }

    /// <summary>A command of its own, so that lessons and a view that is opened again can repeat it.</summary>
    public void PSJOnclick(Vector3 screenPos)
    {
        if (picker.Pick(HitsAround(new Vector2(screenPos.X, screenPos.Y))) is var (_, colour))
            SendMessageInModelView(Id, Id, SceneMessageCMD.BzJgSelect, HexConverter.ColorToHex(colour));
    }

    private void Choose(string code)
    {
        var colour = Colour.FromHex(code);
        // A code that no row stands for leaves the present area lit and told.
        if (picker.Find(colour) is not { } row) return;
        lit = told = code;
        // Pieces that already have this colour are passed over, which spares building their
        // overlay anew. A piece whose mask lacks the colour, or hasn't arrived, gets no overlay
        // and so loses its former tint.
        foreach (var (piece, mask) in model_maskTex_dic.Where(entry => entry.Key.AreaColours.Chosen != colour))
        {
            piece.ChangeChoseColor(colour);
            Tint(piece, mask?.OverlayOf(colour));
        }

        SendMessageInModelView(Id, FunctionID.BZJG, SceneMessageCMD.BzJgSelect, row);
    }

    private void Untint()
    {
        lit = told = null;
        foreach (var piece in model_maskTex_dic.Keys)
        {
            // Without this, Choose would take the piece for one that is still tinted and pass it
            // over when the same area is touched again.
            if (!piece.IsGone()) piece.ChangeChoseColor(default);
            Tint(piece, null);
        }
    }

    private static void Tint(Model piece, Picture? overlay)
    {
        if (piece.IsGone() || piece.Entity.Get<MeshDrawing>() is not { } drawing) return;
        // The texture is made here for this drawing, so the old one is disposed of here before it
        // is replaced.
        drawing.Decal?.Dispose();
        drawing.Decal = overlay is null ? null : new Texture(overlay);
    }

    /// <summary>
    /// If no picture comes, the entry stays null and a touch on the piece picks nothing. The name
    /// is released in either case.
    /// </summary>
    private void ReadMask(string name, Model piece) => AreaPictures.Current.Take(name, texture =>
    {
        if (texture?.Picture is { } picture) model_maskTex_dic[piece] = new SkinMask(picture);
        AreaPictures.Current.Release(name);
    });

    /// <summary>
    /// Casts lazily, the finger's own point first, so the picker can stop without the remaining
    /// rays. A hit on something without a mask is handed on as null, which ends the search, while
    /// rays that meet nothing or the background are left out. At a DisplayScale of 2 the offset (0,
    /// 2) becomes (0, 4).
    /// </summary>
    private IEnumerable<(SkinMask?, Vector2)> HitsAround(Vector2 point)
    {
        if (Camera.Main(Scene.SceneRoot.World) is not { } camera) yield break;
        foreach (var offset in SkinAreaPicker.Offsets)
        {
            var ray = camera.ScreenToRay(point + offset * camera.World.Screen.DisplayScale);
            if (camera.World.Rays.Cast(ray, out var hit, layerMask: BodyHits.Layers) && hit.Entity.Tag != Background.Tag)
                yield return (hit.Entity.Get<Model>() is { } piece ? model_maskTex_dic.GetValueOrDefault(piece) : null, hit.TextureCoordinate);
        }
    }
}
