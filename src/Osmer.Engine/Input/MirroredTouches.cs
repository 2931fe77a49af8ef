using System.Numerics;

namespace Osmer.Engine;

/// <summary>Plays several fingers with one mouse: around the point that was pressed, one follows the mouse and its twin goes the other way.</summary>
public sealed class MirroredTouches(InputState input)
{
    /// <summary>How far from the pressed point the fingers begin, in pixels.</summary>
    private const float Reach = 100f;

    /// <summary>Real fingers count from 0.</summary>
    private const int FirstId = 1000;

    private Vector2 centre;
    private int fingers;

    public bool IsHeld => fingers > 0;

    /// <summary>Puts down two or four fingers.</summary>
    public void Press(Vector2 position, int count)
    {
        centre = position;
        fingers = count;
        for (var finger = 0; finger < fingers; finger++) input.TouchDown(FirstId + finger, Place(finger, position));
    }

    public void Move(Vector2 position)
    {
        for (var finger = 0; finger < fingers; finger++) input.TouchMove(FirstId + finger, Place(finger, position));
    }

    public void Release(Vector2 position)
    {
        for (var finger = 0; finger < fingers; finger++) input.TouchUp(FirstId + finger, Place(finger, position));
        fingers = 0;
    }

    private Vector2 Place(int finger, Vector2 position)
    {
        var way = position - centre + new Vector2(Reach, 0);
        if (finger >= 2) way = new Vector2(-way.Y, way.X);
        return finger % 2 == 0 ? centre + way : centre - way;
    }
}
