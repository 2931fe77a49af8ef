namespace Osmer.Core;

/// <summary>The landmarks painted on the bones, as far as the parts' registry touches them.</summary>
public interface ILandmarks
{
    /// <summary>The kind of landmarks that is shown; empty when there is none.</summary>
    string TypeName => "";

    /// <summary>Puts the materials of the current kind on again.</summary>
    void ChangeModelMat()
    {
    }
}
