using System.Numerics;

namespace Osmer.Engine;

/// <summary>Draws a mesh where its entity stands; <see cref="Component.Enabled"/> is the switch.</summary>
public class MeshDrawing : MeshComponent
{
    private PartLook look = PartLook.Own;
    private Surface surface = Surface.Plain;
    private Texture? texture, decal;
    private Colour? outline;

    public PartLook Look
    {
        get => look;
        set
        {
            if (look == value) return;
            look = value;
            if (Slot >= 0) World.Drawings.WriteLook(this);
        }
    }

    public Surface Surface
    {
        get => surface;
        set
        {
            if (surface == value) return;
            surface = value;
            if (Slot >= 0) World.Drawings.WriteLook(this);
        }
    }

    /// <summary>A picture on the mesh, multiplied with its colours.</summary>
    public Texture? Texture
    {
        get => texture;
        set
        {
            if (ReferenceEquals(texture, value)) return;
            texture = value;
            if (Slot >= 0) World.Drawings.WriteLook(this);
        }
    }

    /// <summary>A picture laid over the part, whatever its look: shown where it isn't clear.</summary>
    public Texture? Decal
    {
        get => decal;
        set
        {
            if (ReferenceEquals(decal, value)) return;
            decal = value;
            if (Slot >= 0) World.Drawings.WriteLook(this);
        }
    }

    /// <summary>A line around the part in this colour; null for none.</summary>
    public Colour? Outline
    {
        get => outline;
        set
        {
            if (outline == value) return;
            outline = value;
            if (Slot >= 0) World.Drawings.WriteLook(this);
        }
    }

    /// <summary>The place in the world's table of drawings; -1 before it was first shown.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Shows the next picture of a film or a camera, in the texture of the one before where it fits.</summary>
    public void Show(Picture picture)
    {
        if (texture is not null && (texture.Width, texture.Height) == (picture.Width, picture.Height))
        {
            texture.Update(picture);
            if (Slot >= 0) World.Drawings.Touch();
            return;
        }

        texture?.Dispose();
        Texture = new Texture(picture);
    }

    internal override void PoseChanged(PoseAnchor? anchor, in Matrix4x4 toAnchor)
    {
        if (Slot >= 0) World.Drawings.WritePose(this, anchor, toAnchor);
    }

    protected override void MeshChanged()
    {
        if (Slot >= 0) World.Drawings.ChangeMesh(this);
    }

    protected override void CopyFrom(Component source)
    {
        base.CopyFrom(source);
        var template = (MeshDrawing)source;
        look = template.look;
        surface = template.surface;
        (texture, decal) = (template.texture, template.decal);
        outline = template.outline;
    }

    protected override void OnEnabled()
    {
        if (Slot < 0) World.Drawings.Add(this);
        World.Drawings.Show(this, true);
    }

    protected override void OnDisabled() => World.Drawings.Show(this, false);

    protected override void OnDestroyed()
    {
        if (Slot >= 0) World.Drawings.Remove(this);
    }
}
