namespace Osmer.Core.Data;

/// <summary>Errors of the server that have a meaning of their own.</summary>
public static class ErrorCode
{
    public const int ResetRoleInfo = 201;
}
