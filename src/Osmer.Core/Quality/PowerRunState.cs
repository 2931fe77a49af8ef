namespace Osmer.Core;

/// <summary>Whether the viewer needs its highest frame rate, as a pen does, or the normal one.</summary>
public enum PowerRunState
{
    Performace = 0,
    Normal = 1,
}
