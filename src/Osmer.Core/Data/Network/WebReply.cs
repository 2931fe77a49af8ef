using System.Text;

namespace Osmer.Core.Data;

/// <summary>How a request ended. Without an answer of the server the status is 0 and the error says what was in the way.</summary>
public sealed record WebReply(int Status, byte[] Body, string Error)
{
    /// <summary>The server fell silent for longer than the request could wait.</summary>
    public bool IsTimeOut { get; init; }

    /// <summary>Nobody was at the address to take the request.</summary>
    public bool IsUnreachable { get; init; }

    /// <summary>What came could not be stored.</summary>
    public bool IsDeviceFull { get; init; }

    public bool HasAnswer => Status != 0;

    public bool IsSuccess => Status is >= 200 and < 300 && Error.Length == 0;

    public string Text => Encoding.UTF8.GetString(Body);

    public static WebReply Failure(string error) => new(0, [], error);
}
