namespace Osmer.Viewer.Scene;

/// <summary>A view that was asked for while the loader must not be disturbed.</summary>
public sealed record AppLoadInfo(string appId, AddScentType type, PPTRkeyMode pptRkeyMode);
