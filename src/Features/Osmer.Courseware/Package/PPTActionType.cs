namespace Osmer.Courseware;

/// <summary>What sets a step off: the user, or for the other two its waiting time.</summary>
public enum PPTActionType
{
    Clicked,
    noClick,
    Mixed,
}
