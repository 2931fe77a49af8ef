namespace Osmer.Core;

/// <summary>Records a lesson, step by step.</summary>
public interface ITeachingRecorder
{
    /// <summary>A recording is in progress; only then steps are wanted.</summary>
    bool Active => false;

    void RecordCommand(RecordItem item)
    {
    }

    /// <summary>Ends the player of lessons, or the recorder; a recording that runs is saved.</summary>
    void Close()
    {
    }
}
