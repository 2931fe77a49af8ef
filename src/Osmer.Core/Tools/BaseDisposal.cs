namespace Osmer.Core.Tools;

/// <summary>The base of an object that refuses work once it is disposed of.</summary>
public class BaseDisposal : IDisposable
{
    private bool disposed;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    [Offered]
    public void Close() => Dispose();

    [Offered]
    public void SamplePublicMethod()
    {
        if (disposed) throw new ObjectDisposedException(ToString(), $"{this} is disposed");
    }

    protected virtual void Dispose(bool disposing) => disposed = true;
}
