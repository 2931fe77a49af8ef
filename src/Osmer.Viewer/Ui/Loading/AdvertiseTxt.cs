namespace Osmer.Viewer.Ui;

/// <summary>A saying for the loading cover, as the server sends it.</summary>
public sealed record AdvertiseTxt(string maintitle, string subtitle);
