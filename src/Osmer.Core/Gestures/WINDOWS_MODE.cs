namespace Osmer.Core;

/// <summary>Where a gesture happened, or where a handler listens: inside the model's window, outside it, or anywhere.</summary>
public enum WINDOWS_MODE
{
    IN_MODEL_WIN = 0,
    OUT_MODEL_WIN = 1,
    FULLSCREEN = 2,
}
