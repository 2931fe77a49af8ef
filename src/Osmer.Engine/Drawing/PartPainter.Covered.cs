using Silk.NET.OpenGL;

namespace Osmer.Engine;

/// <summary>Lets parts that stand out be seen through whatever solid covers them: a hidden one plainly, one that is mostly in sight hardly at all. Thin cords are light on their whole way.</summary>
internal sealed unsafe partial class PartPainter
{
    /// <summary>More than all nerves have. Whoever chose more, such as all muscles, sees it anyway, and drawing it again would take long.</summary>
    private const int MostCoveredTriangles = 1_000_000;

    /// <summary>What covers less of the picture, as a share of its height squared, is small.</summary>
    private const float SmallShare = 0.001f;

    /// <summary>What a pixel belongs to when one of the parts or a line on it is in sight there. Lower marks are the counts that covered ones share, from 1 on.</summary>
    private const int InSight = 0x80;

    private const TextureUnit CountsUnit = TextureUnit.Texture3, SharesUnit = TextureUnit.Texture4;

    private readonly PixelCounts counts;

    /// <summary>Which of the counts is that of a part.</summary>
    private readonly PartNumbers shares;

    /// <summary>Which piece of which step is being drawn: what is in sight is counted, then what is covered, and then that gets its veils.</summary>
    private (VeilStep Step, int Piece) veiled;

    /// <summary>How much of each part is covered stays on the card, so that no picture waits for it.</summary>
    public bool CountsStayOnCard
    {
        get => counts.StayOnCard;
        set => counts.StayOnCard = value;
    }

    /// <summary>Draws the next piece of what is seen through others; false when none is left.</summary>
    public bool PaintCovered(ref PiecePlace place)
    {
        if (parts.Shining.Count + parts.ShiningOpen.Count == 0 || parts.AllShining.Triangles > MostCoveredTriangles) return false;
        if (place == default) veiled = (VeilStep.None, 0);
        gl.Enable(EnableCap.StencilTest);
        // Each piece has a count of its own, so it is drawn at once.
        var isLeft = PaintNext(coveredPasses, ref place, int.MaxValue);
        counts.End();
        gl.Disable(EnableCap.StencilTest);
        return isLeft;
    }

    private void PaintAllCovered()
    {
        for (PiecePlace place = default; PaintCovered(ref place);)
        {
            // Nobody waits meanwhile.
        }
    }

    /// <summary>Thin cords get their light there too, so that one sees the whole of their way.</summary>
    private void MarkSight()
    {
        Mark(StencilFunction.Always, InSight, StencilOp.Replace);
        gl.ColorMask(true, true, true, true);
        Blend();
        CountNext(VeilStep.InSight);
    }

    private void MarkLines() => Mark(StencilFunction.Always, InSight, StencilOp.Replace);

    /// <summary>Where one of them is plainly seen, those behind it stay hidden. Each count takes a pixel once, whatever others do: so it doesn't change when another part comes nearer.</summary>
    private void MarkCovered()
    {
        CountNext(VeilStep.Covered);
        Mark(StencilFunction.Greater, veiled.Piece + 1, StencilOp.Replace);
    }

    private void Mark(StencilFunction where, int mark, StencilOp change)
    {
        gl.Disable(EnableCap.Blend);
        gl.ColorMask(false, false, false, false);
        gl.DepthMask(false);
        gl.StencilFunc(where, mark, 0xff);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, change);
    }

    private void BlendVeil()
    {
        if (veiled.Step != VeilStep.Veils)
        {
            counts.HandOn(NumberOf(veiled.Piece + 1, VeilStep.InSight), CountsUnit, parts.AllShining.AreCountedTogether);
            shares.Send(parts.AllShining.Counts, SharesUnit);
        }

        GoOn(VeilStep.Veils);
        Blend();
        gl.StencilFunc(StencilFunction.Notequal, 0, InSight - 1);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Zero);
    }

    private void CountNext(VeilStep step)
    {
        GoOn(step);
        counts.Begin(NumberOf(veiled.Piece, step));
    }

    private void GoOn(VeilStep step) => veiled = (step, veiled.Step == step ? veiled.Piece + 1 : 0);

    /// <summary>Shaders find the two counts of a piece beside each other.</summary>
    private static int NumberOf(int piece, VeilStep step) => 2 * piece + (int)step;

    private void PrepareCovered(ShaderProgram program)
    {
        SendPlaces(program);
        gl.Uniform1(program["counts"], CountsUnit - TextureUnit.Texture0);
        gl.Uniform1(program["shares"], SharesUnit - TextureUnit.Texture0);
        var height = sight.Rect.Height * enlarged;
        gl.Uniform1(program["few"], SmallShare * height * height * samples);
        gl.Uniform1(program["ground"], sight.Ground);
        gl.Uniform1(program["inSight"], veiled.Step == VeilStep.InSight ? 1 : 0);
    }

    private enum VeilStep
    {
        InSight,
        Covered,
        Veils,
        None,
    }
}
