namespace Osmer.Core;

/// <summary>What a toast tells: something to know, something done, or something that went wrong.</summary>
public enum ToastKind
{
    Note,
    Done,
    Trouble,
}
