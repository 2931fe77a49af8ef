namespace Osmer.Core.Data;

/// <summary>What the load scheduler is doing.</summary>
public enum LOAD_STATE
{
    NULL,
    INIT,
    WAIT,
    LOADING,
    LOADERROR,
    DOWNLOADING,
    DOWNLOADERROR1,
    DOWNLOADERROR2,
    UPLOAD,
    DEVICEFULL,
}
