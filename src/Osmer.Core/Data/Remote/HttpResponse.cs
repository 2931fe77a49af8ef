namespace Osmer.Core.Data.Remote;

/// <summary>What came of a request; an error status of the server is an answer too. Nothing in this program calls it; it is there for later modules and hosts.</summary>
public sealed record HttpResponse(bool IsSuccess, string Error, long StatusCode, string Data);
