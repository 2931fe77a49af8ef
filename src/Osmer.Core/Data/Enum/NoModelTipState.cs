namespace Osmer.Core.Data;

/// <summary>Whether a view tells the user when it shows no part at all.</summary>
public enum NoModelTipState
{
    Hide,
    Show,
}
