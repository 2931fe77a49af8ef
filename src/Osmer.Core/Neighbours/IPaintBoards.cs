namespace Osmer.Core;

/// <summary>The boards on which the user paints over the body.</summary>
public interface IPaintBoards
{
    void HideMaps(bool visible)
    {
    }
}
