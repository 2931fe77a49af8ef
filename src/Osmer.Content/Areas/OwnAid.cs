using Osmer.Content.Body;

namespace Osmer.Content.Areas;

/// <summary>An aid that its subject shapes itself.</summary>
public sealed record OwnAid(string Name, string Set, Func<AidBuilder, BuiltPart> Make)
{
    /// <summary>It needs no part of the body, so it can be built beside them.</summary>
    public bool IsAlone { get; init; }

    public BuiltPart Build(AidBuilder builder)
    {
        var made = Make(builder);
        return made with { Naming = made.Naming with { Name = Name, Set = Set, Group = null, Only = Presence.Always }, IsAid = true };
    }
}
