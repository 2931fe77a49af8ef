namespace Osmer.Core.Data;

/// <summary>The buttons that open a module.</summary>
public static class MoudleBtnType
{
    public const int JGCS = 1;
}
