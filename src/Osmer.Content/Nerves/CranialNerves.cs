using System.Numerics;
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Parts;
using Osmer.Content.Tables;
using static Osmer.Content.Nerves.NerveLookups;

namespace Osmer.Content.Nerves;

/// <summary>Makes for each cranial nerve its root, its path, a strand for each kind of its fibres and the skin that it supplies, all from the nerves of the body.</summary>
public sealed class CranialNerves(Table written, Description description, PartNames names) : IAreaSubject
{
    public const string Table = "CranialNerve";
    private const string Set = "NaoShenJing";
    private const char DownTo = '>';
    private const uint SkinColour = 0x80B0FF;

    /// <summary>Millimetres.</summary>
    private const float RootLength = 22, RootSwelling = 0.6f, PathSwelling = 0.5f, StrandRadius = 0.6f, LoneStrandRadius = 1;

    /// <summary>From one strand to the next; slanted, so that they lie side by side whichever way the nerve runs.</summary>
    private static readonly Vector3 StrandStep = new(0.7f, 1, 0.9f);

    /// <summary>In the order and the colours of the panel's legend.</summary>
    private static readonly (string Kind, uint Colour)[] Fibres =
        [("GSE", 0xE5392F), ("GVE", 0xF5C518), ("GSA", 0x2F6FEB), ("SSA", 0x6FD3F7), ("GVA", 0x9BDB5A), ("SVA", 0x1E8A4C), ("SVE", 0xF58BB8)];

    public IEnumerable<Aid> Aids => [];

    public IEnumerable<AreaPicture> Pictures => [];

    public IEnumerable<OwnAid> OwnAids => written.Rows.SelectMany(AidsOf);

    public void AddRows(IReadOnlyList<Table> tables, PartList parts)
    {
        var rows = tables.Named(Table).Rows;
        tables.AddToViews(Table, rows.SelectMany(row => Words($"{row["lujing"]} {row["fenbu"]}")));
        tables.AddToViews(Table, [$"set={Set}"], PartList.HiddenForGood);
        foreach (var row in rows)
        {
            var strands = StrandsOf(row);
            row["nerveroot"] = NameOf(row, "Gen");
            row["lujing"] += " " + Picked(row, "LuJing");
            if (row["skin"].Length > 0) row["fenbu"] += " " + Picked(row, "PiFu");
            row["xianwei_models"] = string.Join(',', strands.Select(strand => NameOf(row, Fibres[strand.Kind].Kind)));
            row["xianwei_btns"] = $"{strands.Sum(strand => 1 << strand.Kind)}";
        }
    }

    private static string NameOf(TableRow row, string what) => $"NSJ_{row["btnsId"]}_{what}";

    private static string Picked(TableRow row, string what) => $"set={Set}&name={NameOf(row, what)}";

    private static BuiltPart Tubes(IEnumerable<IEnumerable<float[]>> courses, Vector3 colour, string tissue) =>
        AidBuilder.Unnamed(AidBuilder.Tubes(courses.Select(course => course.ToList()), colour), tissue);

    private static BuiltPart Nerve(IEnumerable<IEnumerable<float[]>> courses, float swelling) =>
        Tubes(courses.Select(course => course.Select(float[] (row) => [row[0], row[1], row[2], row[3] + swelling])), Tissue.Colour("nerve"), "nerve");

    private static IReadOnlyList<float[]> Mirrored(IEnumerable<float[]> course) => [.. course.Select(float[] (row) => [-row[0], .. row[1..]])];

    private static IEnumerable<float[]> Beginning(IReadOnlyList<float[]> course) =>
        course.TakeWhile(row => Vector3.Distance(Curve.Point(row), Curve.Point(course[0])) < RootLength);

    private IEnumerable<OwnAid> AidsOf(TableRow row)
    {
        var strands = StrandsOf(row);
        var root = row.Read("root", RootOf);
        yield return new(NameOf(row, "Gen"), Set, _ => Nerve(root, RootSwelling));
        yield return new(
            NameOf(row, "LuJing"), Set,
            _ => Nerve(strands.SelectMany(strand => strand.Nerves).Distinct().SelectMany(nerve => OnBothSides(nerve, description.CoursesOf(nerve))), PathSwelling));
        var radius = strands.Count > 1 ? StrandRadius : LoneStrandRadius;
        foreach (var (place, (kind, _, courses)) in strands.Index())
        {
            var aside = StrandStep * (place - (strands.Count - 1) / 2f);
            var moved = courses.Select(course => course.Select(float[] (at) => [at[0] + aside.X, at[1] + aside.Y, at[2] + aside.Z, radius]));
            yield return new(NameOf(row, Fibres[kind].Kind), Set, _ => Tubes(moved, Tints.Channels(Fibres[kind].Colour) / 255, Tissue.Aid));
        }

        // On one side only, so that the other shows what lies below it.
        var skin = row.Read("skin", text => Words(text).SelectMany(nerve => description.SkinOf(nerve, names)).ToList());
        if (skin.Count > 0) yield return new(NameOf(row, "PiFu"), Set, builder => builder.Cover(skin, SkinColour) with { Tag = "CfdPain" });
    }

    /// <summary>Reads <c>GSE oculomotor_nerve; GVE oculomotor_nerve ciliary_ganglion</c>: each kind with the nerves that carry it.</summary>
    private List<(int Kind, string[] Nerves, List<IReadOnlyList<float[]>> Courses)> StrandsOf(TableRow row) =>
        row.Read("fibres", text => text.Split(';').Select(Words).Select(words =>
            words is [var first, _, ..] && Array.FindIndex(Fibres, fibre => fibre.Kind == first) is >= 0 and var kind
                ? (kind, Array.ConvertAll(words[1..], word => word.Split(DownTo)[0]), words[1..].SelectMany(StretchesOf).ToList())
                : throw new FormatException($"expected one of {string.Join(", ", Fibres.Select(fibre => fibre.Kind))} and its nerves, found \"{string.Join(' ', words)}\""))
            .ToList());

    /// <summary>The beginning of a nerve, or a stretch that is given as those of the fibres are.</summary>
    private IReadOnlyList<IReadOnlyList<float[]>> RootOf(string word)
    {
        if (word.Contains(DownTo)) return StretchesOf(word);
        List<float[]> beginning = [.. Beginning(description.CoursesOf(word)[0])];
        return [beginning, Mirrored(beginning)];
    }

    /// <summary>A whole nerve, or with <c>facial_nerve>1554</c> its trunk down to a height.</summary>
    private IReadOnlyList<IReadOnlyList<float[]>> StretchesOf(string word) => word.Split(DownTo) switch
    {
        [var nerve] => OnBothSides(nerve, description.CoursesOf(nerve)),
        [var nerve, var end] when int.TryParse(end, out var height)
            && description.TrunkOf(nerve).TakeWhile(place => place.Height >= height).Select(place => place.Row).ToList() is [_, _, ..] trunk => OnBothSides(nerve, [trunk]),
        _ => throw new FormatException($"expected a nerve and a height below its beginning, found \"{word}\""),
    };

    /// <summary>A nerve that runs otherwise on the right is a part of its own there, with courses of its own.</summary>
    private IReadOnlyList<IReadOnlyList<float[]>> OnBothSides(string nerve, IReadOnlyList<IReadOnlyList<float[]>> courses) =>
        description.FindPart(nerve).Sides ? [.. courses, .. courses.Select(Mirrored)] : courses;
}
