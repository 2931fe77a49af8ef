using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>The record of one part of the body: whether and how it is shown, and all that changes it.</summary>
public sealed partial class Model : Component
{
    private MeshCollider? curMeshCollider;
    private ModelRenderCtrl? modelRenderCtrl;
    private EntitaRenderer? renderer;

    /// <summary>What was last asked of the part, for the menus of modes.</summary>
    public ModelVisibleType currentVisibleType { get; set; } = ModelVisibleType.Hide;

    public ModelDyeType currentDyeType { get; set; } = ModelDyeType.None;

    public ModelSelectType currentSelectType { get; set; } = ModelSelectType.None;

    public ModelTransType currentTransType { get; set; } = ModelTransType.None;

    /// <summary>Keeps the skinned drawing of a part in every view.</summary>
    public bool IgnoreInitRenderType { get; private set; }

    /// <summary>The part has no group.</summary>
    public bool isIndependent { get; set; } = true;

    public string? parentModelName { get; set; }

    /// <summary>The state that the view gives the part at first.</summary>
    public int state_index { get; set; }

    /// <summary>How the view shows the part by itself: one that stands faded around does so again when it has been hidden.</summary>
    public int UsualState { get; set; }

    /// <summary>
    /// The state now as lists of states and snapshots write it; 0 is hidden. Snapshots keep the parts whose state differs from the first one.
    /// Whether one sees the part at this moment, <see cref="isActive"/> answers.
    /// </summary>
    public int current_state_index { get; set; }

    /// <summary>The looks that the part's template brought.</summary>
    public PartMaterials Materials { get; set; } = PartMaterials.Standard;

    public bool isTranslucent { get; set; }

    /// <summary>The part is shown: what drawing, taps and lists go by, however it came to be so.</summary>
    public bool isActive { get; set; }

    public bool isSeleted { get; private set; }

    /// <summary>The part shows the look of a selected and faded one.</summary>
    public bool IsMixed { get; private set; }

    /// <summary>A cut copy that stands in for the whole part.</summary>
    public bool isCut { get; set; }

    /// <summary>A cut has left nothing of the part. Nothing shows it again but the end of that cut.</summary>
    public bool IsCutAway { get; init; }

    /// <summary>Shown, or would be if a cut had left anything of it.</summary>
    internal bool IsMeantToShow => isActive || (IsCutAway && currentVisibleType == ModelVisibleType.Display);

    public bool isPrefix { get; set; }

    public string? prefix { get; set; }

    /// <summary>How many menu entries show the part.</summary>
    public int showNum { get; set; }

    /// <summary>A background part is never lit.</summary>
    public bool isBackground { get; private set; }

    public bool isNotNeedUnbundling { get; set; }

    public BaseModelView? CurrentModelView { get; set; }

    /// <summary>Showing and hiding may switch the part's collider.</summary>
    public bool IsCanCtrlCollider { get; private set; } = true;

    /// <summary>The marked area of a part whose picture tells areas by colour, and those answered and selected.</summary>
    public AreaColours AreaColours { get; private set; }

    internal EntitaRenderer Renderer => renderer ??= new EntitaRenderer(this);

    private ModelRenderCtrl Group => modelRenderCtrl ??= new ModelRenderCtrl(this);

    /// <summary>Shows the part with its whole group.</summary>
    public void BecomeDisplay()
    {
        if (IsCutAway) return;
        Group.SetVisible(true, this);
        currentVisibleType = ModelVisibleType.Display;
        current_state_index = -1;
    }

    public void BecomeHide()
    {
        if (IsCutAway) return;
        Group.SetVisible(false, this);
        currentVisibleType = ModelVisibleType.Hide;
        current_state_index = 0;
    }

    /// <summary>Shows the part without its group.</summary>
    public void BecomeSingleDisplay()
    {
        Group.SetSingleVisible(true);
        currentVisibleType = ModelVisibleType.Display;
    }

    /// <summary>Hides the part for a while without its group: for lists of states it stays as it was.</summary>
    public void BecomeSingleHide()
    {
        Group.SetSingleVisible(false);
        currentVisibleType = ModelVisibleType.Hide;
    }

    /// <summary>Hides the part without its group, in lists of states too.</summary>
    public void HideAlone()
    {
        BecomeSingleHide();
        current_state_index = StateLists.Hidden;
    }

    public void BecomeEnableCollider() => SetCollider(true);

    public void BecomeDisanableCollider() => SetCollider(false);

    [Offered]
    public void BecomeFix() => isBackground = true;

    public void SetForAnimationModelView(bool flag) => IgnoreInitRenderType = flag;

    public void SetModelVisileState(bool visible) =>
        currentVisibleType = visible ? ModelVisibleType.Display : ModelVisibleType.Hide;

    [Offered]
    public void CopyState(Model target)
    {
        target.currentVisibleType = currentVisibleType;
        target.currentSelectType = currentSelectType;
        target.currentTransType = currentTransType;
    }

    public ModelStateDefine GetModelState() => new(
        currentVisibleType == ModelVisibleType.Display,
        currentSelectType == ModelSelectType.Highlight,
        currentTransType == ModelTransType.Transparent);

    public void SetModelState(ModelStateDefine state)
    {
        if (state.IsEmpty()) return;
        if (state.IsHightlight) ApplyModel(ModelOperaType.Highlight);
        if (state.IsTransparent) ApplyModel(ModelOperaType.Transparent);
        ApplyModel(state.IsVisible ? ModelOperaType.Display : ModelOperaType.Hide);
    }

    public void resetState() => internalResetState(state_index);

    public void resetState(int index) => internalResetState(index);

    protected override void CopyFrom(Component source)
    {
        var template = (Model)source;
        Materials = template.Materials;
        isNotNeedUnbundling = template.isNotNeedUnbundling;
        isIndependent = template.isIndependent;
        parentModelName = template.parentModelName;
    }

    private void internalResetState(int index)
    {
        if (index != -2) isBackground = false;
        // What was selected, faded or dyed since must not show through the first look.
        if (index is -3 or 1 or 2) setNormalMat();
        switch (index)
        {
            case -3:
                SetCollider(true);
                BecomeHight();
                BecomeDisplay();
                ModelControll.NoteSelected(this);
                break;
            case 0:
            case 4:
                if (isSeleted) BecomeNormal();
                if (isTranslucent) BecomeNormal();
                if (StateLists.IsFaded(UsualState)) internalResetState(UsualState);
                BecomeHide();
                showNum = 0;
                if (index == 4) SetCollider(false);
                break;
            case 1:
                SetCollider(true);
                BecomeTranslucent();
                break;
            case 2:
                BecomeTranslucent();
                BecomeDisplay();
                SetCollider(false);
                break;
            case 3:
                BecomeNormal();
                BecomeDisplay();
                SetCollider(false);
                break;
            default:
                SetCollider(true);
                if (index == -2) isBackground = true;
                BecomeNormal();
                BecomeDisplay();
                break;
        }

        current_state_index = index;
    }

    private void SetCollider(bool on)
    {
        curMeshCollider ??= Entity.Get<MeshCollider>();
        if (curMeshCollider is not null) curMeshCollider.Enabled = on;
        IsCanCtrlCollider = on;
    }
}
