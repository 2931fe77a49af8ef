namespace Osmer.Ui;

/// <summary>Room on the four sides of a box.</summary>
public readonly record struct Sides(float Left, float Top, float Right, float Bottom)
{
    public Sides(float all) : this(all, all, all, all)
    {
    }

    public float Across => Left + Right;

    public float Down => Top + Bottom;
}
