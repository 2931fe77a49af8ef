/*
 * Paints the areas of the skin nerves and writes their rows. A nerve's place in the list made by
 * the constructor is its number, and this ties everything together: its colour in the maps, its
 * code in the masks and the same code in its rows. A colour read from a mask thus leads to one
 * row, as long as both use the same list.
 */
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Areas;

/// <summary>The areas of the skin nerves: a map and a mask for each piece of the skin, and a row for each nerve and side.</summary>
public sealed class SkinAreas : IAreaSubject
{
    private const string Type = "PSJ", Set = "integumentary_4";

    private readonly List<(TableRow Row, List<Site> Sites)> nerves;

    /// <summary>
    /// A row may name several areas, parted by spaces. Parts without a name in the set give no
    /// site.
    /// </summary>
    public SkinAreas(Table written, IReadOnlyDictionary<string, Area> areas, PartNames names) => nerves =
    [
        .. written.Rows.Where(IsNerve).Select(row => (row, row.Read("area", text => text.Split(' ').SelectMany(name => Site.Of(areas.Find(name), names, Set)).ToList()))),
    ];

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures
    {
        get
        {
            // Twins are left out, for their maps are those of the left side.
            var tints = SkinTints.Choose([.. Numbered.Where(entry => !entry.Site.IsTwin).Select(entry => (entry.Number, entry.Site.Part, entry.Site.Zone))], Tints.CountOnSkin);
            // A row's own tint is read as hexadecimal, "FF8000" as 0xFF8000, and goes before the
            // chosen one.
            var colours = tints.ToDictionary(tint => tint.Key, tint => nerves[tint.Key].Row.Read("tint", own => own.Length > 0 ? Convert.ToUInt32(own, 16) : Tints.OnSkin(tint.Value)));
            // Grouped by the name on each side, so the left and right of a paired part are two
            // pieces.
            return Numbered.GroupBy(entry => entry.Site.On.Name).SelectMany(piece => PicturesOf([.. piece], colours));
        }
    }

    private static AreaPicture[] PicturesOf(List<(int Number, Site Site)> piece, Dictionary<int, uint> colours)
    {
        var site = piece[0].Site;
        AreaPicture mask = new("MASK_" + site.On.Name, site.Part, PictureKind.Mask, [.. piece.Select(entry => new Stroke(entry.Site.Zone, CodeOf(entry.Number, entry.Site.Side)))]);
        // Both sides of a nerve on one piece join in a single stroke here, while the mask keeps
        // them apart by code.
        AreaPicture map = new(Materials.MapOf(Type, site), site.Part, PictureKind.Map, [
            .. piece.GroupBy(entry => entry.Number, entry => entry.Site.Zone).Select(nerve => new Stroke([.. nerve], colours[nerve.Key])),
        ]);
        // A twin shares the left map but needs its own mask, because its codes are those of the
        // right.
        return site.IsTwin ? [mask] : [mask, map];
    }

    private IEnumerable<(int Number, Site Site)> Numbered => nerves.SelectMany((nerve, number) => nerve.Sites.Select(site => (number, site)));

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        // Without nerves the tables stay untouched.
        if (nerves.Count == 0) return;
        var table = tables.Named(Landmarks.Table);
        foreach (var row in table.Rows.Where(IsNerve).ToList()) table.Remove(row);
        foreach (var (number, (row, _)) in nerves.Index())
        {
            // Two rows for each nerve, left then right, with the codes that the masks use.
            foreach (var rgb in "LR".Select(side => Tints.Texts(CodeOf(number, side))))
            {
                var values = new Dictionary<string, string> { ["r"] = rgb[0], ["g"] = rgb[1], ["b"] = rgb[2], ["rgb"] = string.Join(',', rgb) };
                foreach (var column in (string[])["type", "sm_ch_name", "sm_en_name", "description", "description@en"]) values[column] = row[column];
                table.Add(values);
            }
        }
        Materials.AddRows(tables, Type, Numbered.Select(entry => entry.Site));
    }

    private static bool IsNerve(TableRow row) => row["type"] == Type && row["area"].Length > 0;

    /// <summary>
    /// Even codes are left and odd ones right: nerve 3 has 6 and 7, so no two nerves share a
    /// number.
    /// </summary>
    private static uint CodeOf(int number, char side) => Tints.Code(2 * number + (side == 'R' ? 1 : 0));
}
