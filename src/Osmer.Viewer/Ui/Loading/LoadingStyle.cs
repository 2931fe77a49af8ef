namespace Osmer.Viewer.Ui;

/// <summary>How loading is shown; only the default shows anything.</summary>
public enum LoadingStyle
{
    None,
    Simple,
    Default,
}
