using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Counts on the card how many pixels are drawn, for shaders that draw later.</summary>
internal sealed unsafe class PixelCounts(GL gl) : IDisposable
{
    private readonly List<uint> queries = [];
    private uint buffer, texture;
    private int room;
    private bool isCounting;

    /// <summary>The card hands the counts on by itself, as nearly all of the last ten years can. Else the program does, and waits each time until the card has drawn so far.</summary>
    public bool StayOnCard { get; set; } = gl.IsExtensionPresent("GL_ARB_query_buffer_object");

    /// <summary>Counts what is drawn until <see cref="End"/>.</summary>
    /// <param name="number">By which the count is known; from 0 on.</param>
    public void Begin(int number)
    {
        while (queries.Count <= number) queries.Add(gl.GenQuery());
        gl.BeginQuery(QueryTarget.SamplesPassed, queries[number]);
        isCounting = true;
    }

    public void End()
    {
        if (isCounting) gl.EndQuery(QueryTarget.SamplesPassed);
        isCounting = false;
    }

    /// <summary>From now on shaders find the first counts in a buffer of whole numbers.</summary>
    /// <param name="count">How many.</param>
    /// <param name="unit">Where the shaders look for the buffer.</param>
    /// <param name="addsUp">The first two are the sums of every second one instead. The card can't add, so the program waits until it has drawn so far.</param>
    public void HandOn(int count, TextureUnit unit, bool addsUp)
    {
        MakeRoom(unit);
        var staysOnCard = StayOnCard && !addsUp;
        var target = staysOnCard ? BufferTargetARB.QueryBuffer : BufferTargetARB.TextureBuffer;
        gl.BindBuffer(target, buffer);
        var sums = stackalloc uint[] { 0, 0 };
        for (var number = 0; number < count; number++)
        {
            var place = number * sizeof(uint);
            if (staysOnCard)
            {
                gl.GetQueryObject(queries[number], QueryObjectParameterName.Result, (uint*)place);
                continue;
            }

            gl.GetQueryObject(queries[number], QueryObjectParameterName.Result, out uint pixels);
            sums[number % 2] += pixels;
            if (!addsUp) gl.BufferSubData(target, place, sizeof(uint), &pixels);
        }

        if (addsUp) gl.BufferSubData(target, 0, 2 * sizeof(uint), sums);
        // Whoever asks for a count otherwise wants it in memory.
        gl.BindBuffer(target, 0);
    }

    public void Dispose()
    {
        foreach (var query in queries) gl.DeleteQuery(query);
        gl.DeleteBuffer(buffer);
        gl.DeleteTexture(texture);
    }

    private void MakeRoom(TextureUnit unit)
    {
        if (buffer == 0) (buffer, texture) = (gl.GenBuffer(), gl.GenTexture());
        gl.ActiveTexture(unit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        if (room >= queries.Count) return;
        room = queries.Count;
        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(room * sizeof(uint)), null, BufferUsageARB.DynamicCopy);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.R32ui, buffer);
    }
}
