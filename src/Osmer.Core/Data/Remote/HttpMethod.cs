namespace Osmer.Core.Data.Remote;

/// <summary>How a request carries its parameters: in its address or in its body.</summary>
public enum HttpMethod
{
    Get = 0,
    Post = 1,
}
