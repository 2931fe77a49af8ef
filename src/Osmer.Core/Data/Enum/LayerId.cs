/*
 * Gives render layers their numbers as constants; each has its namesake in LayerName, where Model
 * alone has no number here.
 */
namespace Osmer.Core.Data;

/// <summary>The numbers of the render layers.</summary>
public static class LayerId
{
    public const int Default = 0;
    public const int IgnoreRaycast = 2;
    public const int UI = 5;
    /// <summary>
    /// From here the numbers run without a gap up to LittleMap at 18.
    /// </summary>
    public const int IgnoreRender = 8;
    public const int Surface = 9;
    public const int Content = 10;
    public const int Guide = 11;
    public const int SystemAlert = 12;
    public const int Ult = 13;
    public const int Login = 14;
    public const int ModelViewOne = 15;
    public const int ModelViewTwo = 16;
    public const int ModelViewThree = 17;
    public const int LittleMap = 18;
}
