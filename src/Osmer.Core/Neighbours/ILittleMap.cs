namespace Osmer.Core;

/// <summary>The little figure that tells which part is selected.</summary>
public interface ILittleMap
{
    void ResetMaterials()
    {
    }
}
