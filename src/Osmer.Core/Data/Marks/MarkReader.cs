/*
 * Parses the JSON text of a mark into a MarkerEntity with its views, drawings, images and cuts.
 * Read builds each record with Texts, which fills string fields by reflection, and sets separately
 * what Texts skips: numbers, lists and the cuts. Last it passes the addresses of pictures and of
 * the cut archive through FromView of the current servers.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Turns the text of a mark into its record; what is missing is empty.</summary>
internal static class MarkReader
{
    public static MarkerEntity? Read(string? text)
    {
        // Both sizes must parse as whole numbers: "100" passes, while "100.5" or a missing width
        // makes the whole result null.
        if (MarkText.Read(text) is not JObject mark || Number(mark["width"]) is not { } width || Number(mark["height"]) is not { } height) return null;
        var read = Texts<MarkerEntity>(mark);
        (read.width, read.height, read.business) = (width, height, null);
        read.markerViews = [.. Items(mark["markerViews"]).Select(View)];
        read.markerDraws = [.. Items(mark["markerDraws"]).Select(Texts<MarkerDrawEntity>)];
        read.markerImgs = [.. Items(mark["markerImgs"]).Select(Texts<MarkerImgEntity>)];
        read.markerCuts = MarkText.Open(mark["markerCuts"]) is JObject cuts ? Texts<MarkerCutEntity>(cuts) : null;

        var servers = ViewerContext.Current.Servers;
        read.iconUrl = servers.FromView(read.iconUrl!);
        read.markerCuts?.zipUrl = servers.FromView(read.markerCuts.zipUrl);
        foreach (var drawing in read.markerDraws)
        {
            (drawing.iconUrl, drawing.generateImgUrl) = (servers.FromView(drawing.iconUrl!), servers.FromView(drawing.generateImgUrl!));
            // That file lies on the device that saved the mark.
            drawing.loacalImgUrl = null;
        }

        return read;
    }

    private static MarkerViewEntity View(JObject view)
    {
        var read = Texts<MarkerViewEntity>(view);
        read.mvSort = Number(view["mvSort"]) ?? 0;
        read.markerViewLabelList = [.. Items(view["markerViewLabelList"]).Select(Texts<MarkerViewLabelEntity>)];
        return read;
    }

    /// <summary>A record whose text fields are filled from the members of their names.</summary>
    private static T Texts<T>(JObject members) where T : class, new()
    {
        var record = new T();
        // Fields of other types keep their defaults for the caller to fill; renaming a string
        // field changes which JSON member it reads.
        foreach (var field in typeof(T).GetFields().Where(field => field.FieldType == typeof(string))) field.SetValue(record, MarkText.Of(members[field.Name]));
        return record;
    }

    /// <summary>
    /// Takes an array or a text that holds one; anything else gives an empty sequence, and entries
    /// that are not objects are dropped.
    /// </summary>
    private static IEnumerable<JObject> Items(JToken? member) => (MarkText.Open(member) as JArray ?? []).OfType<JObject>();

    private static int? Number(JToken? member) => int.TryParse(MarkText.Of(member), CultureInfo.InvariantCulture, out var number) ? number : null;
}
