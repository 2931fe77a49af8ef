using System.Numerics;
using Osmer.Content.Body;

namespace Osmer.Content.Acupuncture;

/// <summary>Lists what the needle of each acupoint meets: a point that looks right on the skin can still run into a bone.</summary>
public static class NeedlesCommand
{
    /// <summary>Takes the beginnings of the codes that are wanted; without any, all are.</summary>
    public static int Run(string[] codes)
    {
        try
        {
            var chart = Chart.Read("content") ?? throw new ContentException("There is no folder content/acupuncture here.");
            var folder = Path.Combine("content", "body");
            var body = Description.Read(folder);
            var (places, solids) = (new Places(chart, body), new Solids(body, PartNames.Read(folder)));
            var guide = new NeedleGuide(places, solids);
            foreach (var point in chart.Points.Where(point => codes.Length == 0 || codes.Any(point["code"].StartsWith)))
            {
                var spot = places.Find(point["code"]);
                var way = guide.WayAt(point);
                var aside = Vector3.Distance(way.Entry, spot.Point);
                var met = solids.Met(way.Entry, way.Tip);
                Console.WriteLine($"{point["code"],-5}{spot.Point.X:0},{spot.Point.Y:0},{spot.Point.Z:0} {string.Join(", ", met.Select(hit => $"{hit.Depth} {hit.Part.Name}"))}{(aside > 0 ? $"; {aside:0} mm beside the point" : "")}{(way.Meets is { } danger ? $"; IN DANGER: {danger}" : "")}; {string.Join(' ', guide.CautionsAt(point))}");
            }
            return 0;
        }
        catch (ContentException e)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
