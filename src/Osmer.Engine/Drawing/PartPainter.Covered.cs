using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Lets parts that stand out be seen through whatever solid covers them: a hidden one plainly, one that is mostly in sight hardly at all.</summary>
internal sealed unsafe partial class PartPainter
{
    /// <summary>Whoever chose more than this sees it anyway, and drawing it again would take long.</summary>
    private const int MostCoveredTriangles = 250_000;

    /// <summary>Of many parts the small ones share a count.</summary>
    private const int MostCounts = 32;

    /// <summary>What each pixel belongs to: one of the parts in sight or a line on it, or a covered one.</summary>
    private const int InSight = 1, Covered = 0xff;

    private const TextureUnit CountsUnit = TextureUnit.Texture3;

    private readonly PixelCounts counts;

    /// <summary>How much of each part is covered stays on the card, so that no picture waits for it.</summary>
    public bool CountsStayOnCard
    {
        get => counts.StayOnCard;
        set => counts.StayOnCard = value;
    }

    /// <summary>As many triangles as have a veil of their own.</summary>
    private int VeilTriangles => Math.Min(MostTrianglesAtOnce, Math.Max(1, parts.Shining.Triangles / MostCounts));

    public void PaintCovered()
    {
        if (parts.Shining.Count > 0 && parts.Shining.Triangles <= MostCoveredTriangles) PaintVeils();
    }

    private void PaintVeils()
    {
        gl.Enable(EnableCap.StencilTest);
        gl.ColorMask(false, false, false, false);
        gl.DepthMask(false);
        gl.StencilFunc(StencilFunction.Always, InSight, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        var count = CountShining(0, DepthFunction.Lequal);
        SubmitAll(parts.Ribbons, prepareCovered);
        // Where one of them is plainly seen, those behind it stay hidden, and so do its own inner sides.
        gl.StencilFunc(StencilFunction.Equal, 0, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Invert);
        CountShining(1, DepthFunction.Greater);
        counts.HandOn(count, CountsUnit);

        gl.ColorMask(true, true, true, true);
        Blend();
        gl.StencilFunc(StencilFunction.Equal, Covered, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Zero);
        for (int next = 0, veil = 0; next < parts.Shining.Count; veil += 2)
        {
            covered.Use();
            gl.Uniform1(covered["veil"], veil);
            SubmitNext(parts.Shining, ref next, prepareCovered, false, DepthFunction.Greater, VeilTriangles);
        }

        Count(parts.Shining);
        gl.Disable(EnableCap.StencilTest);
        gl.DepthMask(true);
    }

    /// <summary>Draws what stands out piece by piece, and counts the pixels of each. Returns how many counts that makes, with those between them.</summary>
    /// <param name="first">The number of the first count; the others follow at every second one.</param>
    private int CountShining(int first, DepthFunction depth)
    {
        var count = first;
        for (var next = 0; next < parts.Shining.Count; count += 2)
        {
            counts.Begin(count);
            SubmitNext(parts.Shining, ref next, prepareCovered, false, depth, VeilTriangles);
            counts.End();
        }

        Count(parts.Shining);
        return count;
    }

    private void PrepareCovered()
    {
        SendPlaces(covered);
        gl.Uniform1(covered["counts"], CountsUnit - TextureUnit.Texture0);
    }
}
