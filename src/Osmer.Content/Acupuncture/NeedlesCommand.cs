/*
 * Reads the chart and the described body once, then walks through the chosen points and prints a
 * few lines for each. The guide gives the way of the needle, the solids tell what it meets from
 * entry to tip, and the check adds a line for each fault. With a folder for pictures, the section
 * is also drawn, and the parts counted in it are held against those that the survey lists.
 */
using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Lists what the needle of each acupoint meets, and draws its section: a point that looks right on the skin can still run into a bone.</summary>
public static class NeedlesCommand
{
    /// <summary>What fills so few cells of a picture, nobody misses in its list.</summary>
    private const int Speck = 300;

    /// <summary>Takes the beginnings of the codes that are wanted, or all without any, and perhaps the folder for the pictures of their sections.</summary>
    public static int Run(string[] arguments)
    {
        // The option counts only as the last argument but one; anywhere else it is taken for the
        // beginning of a code, like the words around it.
        var (codes, pictures) = arguments is [.. var first, "--sections", var into] ? (first, into) : (arguments, null);
        try
        {
            var chart = Chart.Read("content") ?? throw new ContentException("There is no folder content/acupuncture here.");
            var folder = Path.Combine("content", "body");
            var standing = Description.Read(folder);
            var body = standing.Described;
            var (places, solids) = (new Places(chart, standing), new Solids(body, PartNames.Read(folder)).With(Room.In(body)));
            var guide = new NeedleGuide(places, solids);
            var muscles = new MusclesBelow(chart, guide, solids);
            var check = new NeedleCheck(chart, places, solids, guide);
            var drawn = new SectionPictures("content");
            foreach (var point in chart.Balls.Where(point => codes.Length == 0 || codes.Any(point["code"].StartsWith)))
            {
                var spot = places.Find(point["code"]);
                var way = guide.WayAt(point);
                if (pictures is not null) Draw(point["code"], Survey.StructuresAt(spot, way, places.Skin, solids));
                // A way may begin on the cloth or on the bare skin below it, so the nearer of the
                // two counts: one that starts at either gives 0 and prints nothing.
                var aside = MathF.Min(Vector3.Distance(way.Entry, spot.Point), Vector3.Distance(way.Entry, places.OnBareSkin(point["code"]).Point));
                var met = solids.Met(way.Entry, way.Tip);
                Console.WriteLine($"{point["code"],-9}{spot.Point.X:0},{spot.Point.Y:0},{spot.Point.Z:0} "
                    + $"{string.Join(", ", met.Select(hit => $"{hit.Depth} {hit.Part.Name}"))}{(aside > 0 ? $"; {aside:0} mm beside the point" : "")}; "
                    + string.Join(' ', guide.CautionsAt(point)));
                Console.WriteLine($"        below: {string.Join(", ", muscles.Of([point]).Select(muscle => muscle.Name))}");
                // Asked of the deepest needling, not of the way printed above.
                var beside = new[] { "nerve", "vein", "artery" }.SelectMany(tissue => Survey.PartsBeside(guide.DeepestAt(point), tissue, solids, guide.NeedlingOf(point)));
                Console.WriteLine($"        beside: {string.Join(", ", beside.Select(part => part.Name).Distinct())}");
                foreach (var fault in check.FaultsOf(point, way)) Console.WriteLine($"        FAULT: {fault}");
            }
            // Faults are only printed and leave the result at 0; a ContentException makes it 1.
            return 0;

            void Draw(string code, string[] listed)
            {
                File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(pictures).FullName, code + ".png"), drawn.Draw($"{SectionPictures.Route}{code}.png")!);
                var seen = drawn.StructuresOf(code);
                // A part of 300 cells may be missing from the list unmentioned, one of 301 is
                // reported. The other way round, a single counted cell is enough.
                if (seen.Where(part => part.Value > Speck && !listed.Contains(part.Key)).ToList() is { Count: > 0 } lacking)
                    Console.WriteLine($"        its list lacks {string.Join(", ", lacking)}");
                if (listed.Except(seen.Keys).ToList() is { Count: > 0 } unseen) Console.WriteLine($"        its list has, but its picture doesn't, {string.Join(", ", unseen)}");
            }
        }
        catch (ContentException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
