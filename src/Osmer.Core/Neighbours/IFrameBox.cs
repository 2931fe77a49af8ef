namespace Osmer.Core;

/// <summary>The frame in front of the body up to which isolated parts grow.</summary>
public interface IFrameBox
{
    /// <summary>Puts the frame up and lets the body of the base scene grow; on request it notes how the body stands at the end.</summary>
    void StartTrigger(bool isNeedRecord)
    {
    }
}
