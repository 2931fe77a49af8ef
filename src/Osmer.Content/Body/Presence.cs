namespace Osmer.Content.Body;

/// <summary>In which views a part is found.</summary>
public enum Presence
{
    Always,
    Male,
    Female,

    /// <summary>It would hide what it wraps, as the pleura does the lung: only a view that asks for it by its name or set has it.</summary>
    Asked,
}
