using System.Net;

namespace Osmer.Core.Data;

/// <summary>The proxy that the system names, but never for this computer: it wouldn't find the program's own server, and would learn its address.</summary>
internal sealed class ProxyToOthers : IWebProxy
{
    public ICredentials? Credentials { get => System.Net.Http.HttpClient.DefaultProxy.Credentials; set => throw new NotSupportedException("The system names them."); }

    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : System.Net.Http.HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || System.Net.Http.HttpClient.DefaultProxy.IsBypassed(host);
}
