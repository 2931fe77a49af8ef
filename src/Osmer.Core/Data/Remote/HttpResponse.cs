namespace Osmer.Core.Data.Remote;

/// <summary>What came of a request; an error status of the server is an answer too.</summary>
public sealed record HttpResponse(bool IsSuccess, string Error, long StatusCode, string Data);
