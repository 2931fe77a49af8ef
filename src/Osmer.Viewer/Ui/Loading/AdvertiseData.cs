namespace Osmer.Viewer.Ui;

/// <summary>The server's sayings for the loading cover.</summary>
public sealed record AdvertiseData(IReadOnlyList<AdvertiseTxt> data);
