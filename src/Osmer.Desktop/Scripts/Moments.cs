using Osmer.Engine;

namespace Osmer.Desktop.Scripts;

/// <summary>Pictures of one state, taken one after the other. By them another state is told from what moves by itself.</summary>
public sealed class Moments
{
    /// <summary>Pixels; a letter fills one.</summary>
    private const int Tile = 16;

    /// <summary>Steps of 256 that nobody tells apart.</summary>
    private const int SameColour = 28;

    private const int OthersInSameTile = Tile * Tile / 8;

    /// <summary>Of what moves: a colour that takes so much less or more room than at any moment of the other state was not moved but changed.</summary>
    private const double OtherShare = 0.03;

    private const int Hues = 6;

    /// <summary>Edges may be drawn a little otherwise.</summary>
    private static readonly (int X, int Y)[] Around = [.. from x in (int[])[-2, 0, 2] from y in (int[])[-2, 0, 2] select (x, y)];

    public List<Picture> Pictures { get; } = [];

    /// <summary>It takes more pictures to know what else will be seen.</summary>
    public bool IsMoving => Enumerable.Range(0, Tiles).Any(tile => !IsStill(tile));

    private Picture First => Pictures[0];

    private int Tiles => First.Width / Tile * (First.Height / Tile);

    /// <summary>How many tiles of the picture are others in the second state.</summary>
    public int CountOthers(Moments now)
    {
        if ((First.Width, First.Height) != (now.First.Width, now.First.Height)) return Tiles;
        var moving = Enumerable.Range(0, Tiles).ToLookup(tile => !IsStill(tile) || !now.IsStill(tile));
        var others = moving[false].Count(tile => !IsSame(First, now.First, tile));
        List<int> moved = [.. moving[true]];
        return others + (HasOtherColours(now, moved) ? moved.Count : 0);
    }

    private bool IsStill(int tile) => Pictures.Skip(1).All(picture => IsSame(First, picture, tile));

    private static bool IsSame(Picture one, Picture other, int tile) => Places(one, tile).Count(place => IsNew(one, other, place) || IsNew(other, one, place)) <= OthersInSameTile;

    /// <summary>Whether a pixel's colour is found nowhere around the same place of the other picture.</summary>
    private static bool IsNew(Picture one, Picture other, int place)
    {
        var row = one.Width * 4;
        return IsOther(place) && Around.All(way => place + (way.X * 4) + (way.Y * row) is var near && (near < 0 || near >= other.Pixels.Length || IsOther(near)));

        bool IsOther(int near)
        {
            for (var colour = 0; colour < 3; colour++)
                if (Math.Abs(one.Pixels[place + colour] - other.Pixels[near + colour]) > SameColour) return true;
            return false;
        }
    }

    private bool HasOtherColours(Moments now, List<int> tiles)
    {
        List<double[]> before = [.. Pictures.Select(picture => SharesOf(picture, tiles))], after = [.. now.Pictures.Select(picture => SharesOf(picture, tiles))];
        return Enumerable.Range(0, Hues + 1).Any(hue =>
        {
            var (least, most) = (before.Min(shares => shares[hue]), before.Max(shares => shares[hue]));
            var room = OtherShare + most - least;
            return after.TrueForAll(shares => shares[hue] < least - room) || after.TrueForAll(shares => shares[hue] > most + room);
        });
    }

    /// <summary>How much of the tiles has each hue; the last is none.</summary>
    private static double[] SharesOf(Picture picture, List<int> tiles)
    {
        var shares = new double[Hues + 1];
        foreach (var place in tiles.SelectMany(tile => Places(picture, tile))) shares[HueOf(picture.Pixels.AsSpan(place, 3))] += 1.0 / (tiles.Count * Tile * Tile);
        return shares;
    }

    private static int HueOf(ReadOnlySpan<byte> pixel)
    {
        int red = pixel[0], green = pixel[1], blue = pixel[2], most = Math.Max(red, Math.Max(green, blue)), range = most - Math.Min(red, Math.Min(green, blue));
        if (range <= SameColour) return Hues;
        var hue = most == red ? (green - blue) / (double)range : most == green ? 2 + ((blue - red) / (double)range) : 4 + ((red - green) / (double)range);
        return (int)Math.Round(hue + Hues) % Hues;
    }

    private static IEnumerable<int> Places(Picture picture, int tile)
    {
        var across = picture.Width / Tile;
        for (var pixel = 0; pixel < Tile * Tile; pixel++)
            yield return ((((tile / across * Tile) + (pixel / Tile)) * picture.Width) + (tile % across * Tile) + (pixel % Tile)) * 4;
    }
}
