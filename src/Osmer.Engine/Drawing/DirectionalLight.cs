namespace Osmer.Engine;

/// <summary>The sun of the scene. It stands over the viewer's shoulder wherever its entity is; a soft fill from all around is added to it.</summary>
public sealed class DirectionalLight : Component
{
    private Colour colour = Colour.White;

    /// <summary>Colour and strength in one: white is full light.</summary>
    public Colour Colour
    {
        get => colour;
        set
        {
            if (colour == value) return;
            colour = value;
            World.Drawings.Touch();
        }
    }

    protected override void OnEnabled() => World.Drawings.Light = this;

    protected override void OnDisabled()
    {
        if (ReferenceEquals(World.Drawings.Light, this)) World.Drawings.Light = null;
    }

    protected override void CopyFrom(Component source) => colour = ((DirectionalLight)source).colour;
}
