namespace Osmer.Core;

/// <summary>The state of the body's parts, as far as the core touches it.</summary>
public interface IModels
{
    void UpdateModelInfo()
    {
    }

    /// <summary>Hides the parts that a view without a scene of its own has left on the screen.</summary>
    void ClearOldFrameworkScene()
    {
    }

    /// <summary>Lets parts be tapped, or not.</summary>
    void SetClickActive(bool isActive)
    {
    }
}
