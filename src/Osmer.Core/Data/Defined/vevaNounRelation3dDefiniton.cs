namespace Osmer.Core.Data;

/// <summary>The view that replaces a view of the earlier 3D product.</summary>
public sealed record vevaNounRelation3dDefiniton(string appid_3d, string noun_zentor);
