namespace Osmer.Core;

/// <summary>How fast the body follows the hand; the stored settings change it.</summary>
public interface ITouchSpeeds
{
    float ZoomSpeed { get => 0; set { } }

    float MouseZoomSpeed { get => 0; set { } }

    float RotationSpeed { get => 2; set { } }
}
