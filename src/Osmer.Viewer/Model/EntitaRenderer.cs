namespace Osmer.Viewer.Models;

/// <summary>
/// Shows and hides one part. A part that can move by bones is drawn by its skinned mesh in the views that animate it,
/// else by a plain one; all other parts are switched on and off as a whole.
/// </summary>
public sealed class EntitaRenderer
{
    private static readonly HashSet<string> AnimatedScenes =
    [
        "KF_ANIMATION", "SPORT_ANIMATION", "YOGA_ANIMATION", "MUSCLE_ANIMATION", "CirculatorySystem",
        "GUPEN_ANIMATION", "GUANJIE_ANIMATION", "DZFX", "JGCS_ANIMATION",
    ];

    private readonly Model model;
    private readonly ISkinnedDrawing? smr;
    private readonly bool hasAnimation;
    private MeshDrawing? mr;
    private MeshCollider? collider;

    public EntitaRenderer(Model model)
    {
        this.model = model;
        mr = model.Entity.Get<MeshDrawing>();
        smr = model.Entity.Get<ISkinnedDrawing>();
        collider = model.Entity.Get<MeshCollider>();
        // A drawing that bends by itself needs no plain twin.
        hasAnimation = smr is not (null or MeshDrawing) && !model.isNotNeedUnbundling;
    }

    public RendererType CurrentRendererType { get; set; }

    public void InitRenderType(string? sceneType)
    {
        if (!hasAnimation)
        {
            CurrentRendererType = RendererType.Entita;
        }
        else if (model.IgnoreInitRenderType)
        {
            SwitchToSkinned();
        }
        else
        {
            mr = model.Entity.Get<MeshDrawing>();
            if (sceneType is not null && AnimatedScenes.Contains(sceneType)) SwitchToSkinned();
            else SwitchToMesh();
        }
    }

    public void SwitchToSkinned()
    {
        if (CurrentRendererType == RendererType.Skinned) return;
        if (smr is not null) smr.Enabled = true;
        if (mr is not null) mr.Enabled = false;
        CurrentRendererType = RendererType.Skinned;
    }

    public void SwitchToMesh()
    {
        if (CurrentRendererType == RendererType.Mesh) return;
        if (smr is not null)
        {
            smr.Enabled = false;
            mr ??= model.Entity.AddComponent(new MeshDrawing { Mesh = smr.Mesh, Surface = smr.Surface, Look = smr.Look });
        }

        if (mr is not null) mr.Enabled = true;
        CurrentRendererType = RendererType.Mesh;
    }

    [Offered]
    public void SwitchToEntita() => CurrentRendererType = RendererType.Entita;

    public void SetVisible(bool isVisible)
    {
        model.isActive = isVisible && !model.IsCutAway;
        if (!PartBatch.Defer(this)) Apply();
    }

    /// <summary>Brings the object in line with what the part's record says.</summary>
    internal void Apply()
    {
        var isVisible = model.isActive;
        if (!hasAnimation) model.Entity.SetActive(isVisible);
        collider ??= model.Entity.Get<MeshCollider>();
        if (collider is not null && model.IsCanCtrlCollider) collider.Enabled = isVisible;
        if (CurrentRendererType == RendererType.Mesh && mr is not null) mr.Enabled = isVisible;
        else if (CurrentRendererType == RendererType.Skinned && smr is not null) smr.Enabled = isVisible;
    }
}
