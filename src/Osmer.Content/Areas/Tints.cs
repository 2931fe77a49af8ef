using System.Numerics;

namespace Osmer.Content.Areas;

/// <summary>The colours in which areas are seen, and the codes by which the viewer tells them apart.</summary>
public static class Tints
{
    /// <summary>Jade, as for all that is chosen; no other tint comes near it.</summary>
    public const uint Chosen = 0x14A080;

    private const int CodeStep = 12, CodeSteps = 20;

    private static readonly uint[] Row = [0xF08A6C, 0x78A8F5, 0xF5C84A, 0xB890F0, 0xF590C0, 0xB4CC58, 0x70C8F0, 0xF5A850, 0x9090E8, 0xD8788C, 0xC8A078];

    private static readonly uint[] SkinRow = [0xFFB0FF, 0xFFC050, 0xCCA0FF, 0x88C8FF, 0xFF8890, 0xFFFF80, 0x98A0FF, 0xB8FF98];

    /// <summary>Neighbours in the row differ well.</summary>
    public static uint Of(int number) => Row[number % Row.Length];

    public static int CountOnSkin => SkinRow.Length;

    /// <summary>The same with less red, of which the skin below has much.</summary>
    public static uint OnSkin(int number) => SkinRow[number];

    /// <summary>No two codes are closer than 12 in all channels, and none is black.</summary>
    public static uint Code(int number)
    {
        return Step(number / CodeSteps / CodeSteps) << 16 | Step(number / CodeSteps) << 8 | Step(number);

        static uint Step(int digit) => (uint)(digit % CodeSteps + 1) * CodeStep;
    }

    /// <summary>Red, green and blue from 0 to 255.</summary>
    public static Vector3 Channels(uint colour) => new((byte)(colour >> 16), (byte)(colour >> 8), (byte)colour);

    /// <summary>The three channels as the tables write them.</summary>
    public static string[] Texts(uint colour) => [$"{(byte)(colour >> 16)}", $"{(byte)(colour >> 8)}", $"{(byte)colour}"];
}
