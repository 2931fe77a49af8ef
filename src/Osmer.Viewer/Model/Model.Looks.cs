namespace Osmer.Viewer.Models;

/// <summary>The looks that a part can take, one operation each.</summary>
public sealed partial class Model
{
    private const float GlassAlpha = 0.5f;

    /// <summary>Of what is see-through little is seen, so it has to shine more to be found.</summary>
    private const float SeeThroughGlow = 4;

    private static readonly Colour Hovered = new(0.35f, 0.85f, 0.5f);
    public static readonly Colour Marked = new(0.8f, 0f, 0f);

    /// <summary>Set while <see cref="IsSeenThrough"/>: the look that the part has besides.</summary>
    private PartLook? covered;

    /// <summary>For a while one looks through the part at what lies below it. That is for the eye alone: states, menus and snapshots don't know of it.</summary>
    public bool IsSeenThrough
    {
        get => covered is not null;
        set
        {
            if (value == IsSeenThrough || Entity.Get<MeshDrawing>() is not { } drawing) return;
            var look = covered ?? drawing.Look;
            covered = value ? look : null;
            Draw(look);
        }
    }

    private bool HasRenderer => Entity.Get<MeshDrawing>() is not null || Entity.Get<ISkinnedDrawing>() is not null;

    private PartLook Look => Entity.Get<MeshDrawing>()?.Look ?? Entity.Get<ISkinnedDrawing>()!.Look;

    public void setNormalMat()
    {
        if (!HasRenderer || Materials.Normal is not { } look) return;
        Show(look);
        isTranslucent = isSeleted = false;
        currentDyeType = ModelDyeType.None;
        currentSelectType = ModelSelectType.None;
        currentTransType = ModelTransType.None;
    }

    public void BecomeNormal()
    {
        current_state_index = IsMeantToShow ? -1 : 0;
        setNormalMat();
    }

    public void BecomeHight()
    {
        if (isBackground || Materials.Highlight is not { } look) return;
        Show(look);
        isTranslucent = false;
        currentSelectType = ModelSelectType.Highlight;
        isSeleted = true;
        current_state_index = -3;
    }

    public void BecomeTranslucent()
    {
        if (Materials.Translucent is null) return;
        FadeUnseen();
        BecomeDisplay();
        current_state_index = 1;
    }

    /// <summary>Takes the faded look without being shown for it.</summary>
    internal void FadeUnseen()
    {
        if (Materials.Translucent is not { } look) return;
        Show(look);
        isTranslucent = true;
        currentTransType = ModelTransType.Transparent;
    }

    public void BecomeHightAndTranslucent()
    {
        if (Materials is not { Highlight: { } lit, Translucent: not null }) return;
        // Its full colour, seen only where something else covers it, would light that instead.
        Show(lit.Faded() with { ShinesThrough = false, Glow = SeeThroughGlow });
        IsMixed = true;
    }

    /// <summary>See-through, but plain to see alone on any ground: for the part that a view is about.</summary>
    public void BecomeGlass()
    {
        ApplyModel(ModelOperaType.Transparent);
        if (Materials.Highlight is { } lit) Show(lit.Faded(GlassAlpha) with { ShinesThrough = false });
    }

    /// <summary>The same, and again whenever the part is faded: after a tap, under the mouse and out of a snapshot.</summary>
    public void StayGlass()
    {
        if (Materials.Highlight is { } lit) Materials = Materials with { Translucent = lit.Faded(GlassAlpha) with { ShinesThrough = false } };
        ApplyModel(ModelOperaType.Transparent);
    }

    public void BecomeYDHigh() => Dye(Materials.PrimeMover, ModelDyeType.DyeYd);

    public void BecomeXTHigh() => Dye(Materials.Synergist, ModelDyeType.DyeXt);

    public void BecomeJKHigh() => Dye(Materials.Antagonist, ModelDyeType.DyeJk);

    public void BecomeWDHigh() => Dye(Materials.Stabiliser, ModelDyeType.DyeWd);

    public void BecomeYCHigh() => Dye(Materials.Lengthening, ModelDyeType.DyeYc);

    public void BecomeSDHigh() => Dye(Materials.Shortening, ModelDyeType.DyeSd);

    /// <summary>A part that lies before what the view is about keeps its dye, but lets that be seen.</summary>
    public void ThinDye()
    {
        if (currentDyeType != ModelDyeType.None) Show(Look.Faded(GlassAlpha));
    }

    /// <summary>The part lies under the mouse; its types stay, so that its look can come back.</summary>
    public void BecomeMouseColor() => Show(PartLook.Own.Dyed(Hovered, 0.45f));

    /// <summary>Marks the part red and hands that look back.</summary>
    public void BecomeRed(ref PartLook lastMat)
    {
        if (!HasRenderer) return;
        lastMat = Look.Dyed(Marked);
        Show(lastMat);
    }

    public void ChangeMaterial(PartLook mat)
    {
        if (Entity.Get<MeshDrawing>() is { } drawing) drawing.Look = mat;
    }

    public void ChangeChoseColor(Colour colour)
    {
        if (HasRenderer) AreaColours = AreaColours with { Chosen = colour };
    }

    [Offered]
    public void ChangeResColor(Colour colour)
    {
        if (HasRenderer) AreaColours = AreaColours with { Response = colour };
    }

    [Offered]
    public void ChangeHightColor(Colour colour)
    {
        if (HasRenderer) AreaColours = AreaColours with { Selected = colour };
    }

    /// <summary>Takes a normal look that was loaded later; none means that the load failed.</summary>
    public void LoadNormalComplete(PartLook? loaded)
    {
        if (loaded is null)
        {
            osmer_log.error_log("normal mat load failed.");
            return;
        }

        Materials = Materials with { Normal = loaded };
        setNormalMat();
    }

    private void Dye(PartLook? material, ModelDyeType type)
    {
        if (!HasRenderer || material is not { } look) return;
        Show(look);
        isTranslucent = isSeleted = false;
        currentDyeType = type;
    }

    private void Show(PartLook look)
    {
        IsMixed = false;
        if (IsSeenThrough) covered = look;
        Draw(look);
    }

    private void Draw(PartLook look)
    {
        if (IsSeenThrough) look = look.Faded(MathF.Min(look.Alpha, Design.FadedAlpha));
        // The faces of a cut piece are lit and faded with it.
        if (isCut)
            foreach (var face in Entity.Children) face.Get<MeshDrawing>()?.Look = look;
        foreach (var component in Entity.Components)
        {
            if (component is MeshDrawing drawing) drawing.Look = look;
            else if (component is ISkinnedDrawing skinned) skinned.Look = look;
        }
    }
}
