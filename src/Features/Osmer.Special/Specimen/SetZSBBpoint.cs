namespace Osmer.Special;

/// <summary>Stands on a specimen's set and lists the points that its file has tagged.</summary>
public sealed class SetZSBBpoint : Component
{
    public List<Entity> point => field ??= [.. (Entity.Get<BlueformData>()?.models ?? []).Select(part => part.Entity).Where(part => part.Tag == "ZSMXPoint")];
}
