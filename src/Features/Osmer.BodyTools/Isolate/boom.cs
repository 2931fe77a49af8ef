namespace Osmer.BodyTools;

/// <summary>Spreads all parts of the base scene away from the origin of the world, and gathers them again.</summary>
public sealed class @boom : Component
{
    public static boom? instance => ViewerContext.Current.World.FindComponent<boom>();

    public float num { get; set; } = 5;

    public bool isboom { get; private set; }

    [Offered]
    public void Boom() => Spread(true, num);

    [Offered]
    public void ClearBoom() => Spread(false, 1 / num);

    private void Spread(bool isSpread, float factor)
    {
        if (isboom == isSpread || !Entity.ActiveInHierarchy) return;
        foreach (var part in ModelControll.AllParts.Values) part.Transform.Position *= factor;
        isboom = isSpread;
    }
}
