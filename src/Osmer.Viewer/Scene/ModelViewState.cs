namespace Osmer.Viewer.Scene;

/// <summary>The life of a model view; it takes commands in Run.</summary>
public enum ModelViewState
{
    Null,
    Init,
    HalfPostProcess,
    PostProcess,
    Run,
    BackGround,
}
