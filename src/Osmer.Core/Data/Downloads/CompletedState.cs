namespace Osmer.Core.Data;

/// <summary>How a download has ended.</summary>
public enum CompletedState
{
    Succeeded,
    Canceled,
    Failed,
}
