/*
 * Makes the marks of the specimen table and measures how far the middle of each lies from the bone
 * that its English name belongs to. Rows lead from a mark's name to its English name, and Named
 * from there to the bone and the reach allowed.
 */
using Osmer.Content.Areas;
using Osmer.Content.Body;
using Osmer.Content.Tables;

namespace Osmer.Content.Tests.Areas;

public sealed class SpecimenTests
{
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");

    /// <summary>The bone that has what a mark names; the middle of a wide opening lies up to so many millimetres from its edge.</summary>
    private static readonly Dictionary<string, (string Bone, float Reach)> Named = new()
    {
        ["Frontal bone"] = ("frontal", 2),
        ["Supraorbital margin"] = ("frontal", 2),
        ["Optic canal"] = ("sphenoid", 5),
        ["Nasal bone"] = ("nasal", 2),
        ["Zygomatic bone"] = ("zygoma", 2),
        ["Infraorbital foramen"] = ("maxilla", 2),
        ["Piriform aperture"] = ("maxilla", 12),
        ["Mental foramen"] = ("mandible", 2),
        ["Parietal bone"] = ("parietal", 2),
        ["Pterion"] = ("sphenoid", 5),
        ["Squamous part"] = ("temporal", 2),
        ["Zygomatic arch"] = ("temporal", 4),
        ["Ear opening"] = ("temporal", 5),
        ["Mastoid process"] = ("temporal", 2),
        ["Coronoid process"] = ("mandible", 2),
        ["Angle of mandible"] = ("mandible", 2),
        ["Foramen magnum"] = ("occipital", 18),
        ["Jugular foramen"] = ("temporal", 5),
        ["Carotid canal"] = ("temporal", 5),
        ["Foramen ovale"] = ("sphenoid", 5),
        ["Foramen spinosum"] = ("temporal", 2), // Below the sphenoid, whose canal opens between it and this one.
        ["Stylomastoid foramen"] = ("temporal", 5),
        ["Choana"] = ("palatine", 6),
        ["Incisive foramen"] = ("maxilla", 5),
    };

    /// <summary>The builder refuses a mark that something hides from its group's side.</summary>
    [Fact]
    public void Each_mark_lies_at_what_its_name_says()
    {
        var body = Description.Read(Path.Combine(Content, "body"));
        var table = Table.Open(Specimen.Table, Path.Combine(Content, "tables", Specimen.Table + ".csv"));
        // These marks are made without a builder, so their Make must not use the one it is given.
        var marks = new Specimen(table, body).OwnAids.Where(aid => !aid.IsAlone).ToDictionary(aid => aid.Name, aid => aid.Make(null!).Mesh.Bounds.Centre);
        var rows = table.Rows.Where(row => marks.ContainsKey(row["name"])).ToList();
        // Sorted, both lists have to match name for name: a mark that is missing, new or there
        // twice fails here, so a new mark needs an entry in Named.
        Assert.Equal(Named.Keys.Order(), rows.Select(row => row["en_name"]).Order());
        Assert.All(rows, row =>
        {
            var (bone, reach) = Named[row["en_name"]];
            // The bone's shape is asked on the side of positive x only, so a mark at x = -48 is
            // measured at 48.
            var place = marks[row["name"]] with { X = MathF.Abs(marks[row["name"]].X) };
            Assert.True(body.Parts.Find(part => part.Name == bone)!.Shape.Distance(place) < reach, $"{row["en_name"]} is marked {body.Parts.Find(part => part.Name == bone)!.Shape.Distance(place):0} mm from the {bone}, at {place:0}");
        });
    }
}
