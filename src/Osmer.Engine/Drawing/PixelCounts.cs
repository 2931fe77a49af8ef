using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Counts on the card how many pixels are drawn.</summary>
internal sealed class PixelCounts(GL gl) : IDisposable
{
    private readonly List<uint> queries = [];

    /// <summary>Counts what is drawn until <see cref="End"/>.</summary>
    /// <param name="number">By which the count is known; from 0 on.</param>
    public void Begin(int number)
    {
        while (queries.Count <= number) queries.Add(gl.GenQuery());
        gl.BeginQuery(QueryTarget.SamplesPassed, queries[number]);
    }

    public void End() => gl.EndQuery(QueryTarget.SamplesPassed);

    /// <summary>Waits until the card has drawn so far.</summary>
    public long Read(int number)
    {
        gl.GetQueryObject(queries[number], QueryObjectParameterName.Result, out uint count);
        return count;
    }

    public void Dispose()
    {
        foreach (var query in queries) gl.DeleteQuery(query);
    }
}
