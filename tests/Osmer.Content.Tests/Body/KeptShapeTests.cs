/*
 * Checks which parts get a new key when a line of the description or a file of the builder's code
 * changes. Each test writes a small body into a temporary folder, reads it back, and compares the
 * keys before and after, part by part. The code is taken from the source tree on disk, with a
 * harmless class appended to one file to stand for a change. Placing is followed apart from the
 * parts, since a change can touch one without the other.
 */
using Osmer.Content.Body;

namespace Osmer.Content.Tests.Body;

/// <summary>What a shape is kept under changes with all that it is made from, and with nothing else.</summary>
public sealed class KeptShapeTests : IDisposable
{
    /// <summary>
    /// The shapes form a chain: muscle uses coat, which uses flesh, while skin uses flesh directly.
    /// A change to flesh must therefore reach both muscle and skin, and a change to coat only
    /// muscle. Bone and artery use neither.
    /// </summary>
    private const string Text = """
        shape flesh grid=8
          ball 0 800 0 30
        end
        shape coat
          use flesh grow=2
        end
        part bone
          ball 0 800 0 10
        end
        part muscle tissue=muscle
          use coat
        end
        part artery tissue=artery
          tube 0 700 0 3; 0 900 0 3
        end
        part skin tissue=skin
          use flesh
          trim half 0 800 0 0 0 1
        end
        stand of=bone
          ball 0 800 0 20
        end
        """;

    private static readonly string Code = Path.Combine(SampleContentTests.Root(), "src", "Osmer.Content");

    private readonly string folder = Directory.CreateTempSubdirectory("kept").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("grid=8", "grid=6", "muscle skin")]
    [InlineData("grid=8", "smooth=8", "muscle skin")]
    [InlineData("grow=2", "grow=3", "muscle")]
    [InlineData("0 800 0 20", "0 800 0 25", "")]   // flesh that goes with a bone moves what is made
    public void A_line_concerns_the_parts_that_it_makes(string line, string changed, string concerned)
    {
        // Both reads go through the same file, and the tuple is evaluated from left to right, so
        // the first description is read before the second text overwrites it.
        var (before, after) = (Read(Text), Read(Text.Replace(line, changed, StringComparison.Ordinal)));
        Assert.Equal(concerned, Changed(before.Described.Parts, part => after.Described.Parts.Single(other => other.Name == part.Name).Key != part.Key));
        // Only the case of the stand's ball begins with 0; there the posture must differ, and in
        // the others it must stay the same.
        Assert.Equal(line.StartsWith('0'), before.Posture.ToString() != after.Posture.ToString());
    }

    [Theory]
    [InlineData("Mesher", "bone muscle artery skin")]
    [InlineData("Tube", "bone muscle artery skin")]
    [InlineData("MuscleTone", "muscle")]
    [InlineData("Sweep", "artery")]
    [InlineData("Hem", "skin")]
    [InlineData("Posture", "")]
    [InlineData("Finish", "")]
    [InlineData("PartNames", "")]
    public void Code_concerns_the_parts_that_it_makes(string changed, string concerned)
    {
        MeshCode before = new(new(Sources())), after = new(new(Sources(changed)));
        Assert.Equal(concerned, Changed(Read(Text).Described.Parts, part => before.Of(part) != after.Of(part)));
        // Mesher counts for the placing as well as for the parts, Posture for the placing alone.
        Assert.Equal(changed is "Posture" or "Mesher", before.Placing != after.Placing);
    }

    [Fact]
    public void Comments_and_empty_lines_concern_no_part()
    {
        // Puts an empty line and a comment before members indented by four spaces, which alters
        // the text but not what the code does.
        var commented = Sources().Select(file => (file.Item1, file.Item2.Replace("\n    public ", "\n\n    // Why it is so.\n    public ", StringComparison.Ordinal)));
        Assert.Equal(new BuilderCode(Sources()).KeyOf([nameof(MeshBuilder)]), new BuilderCode(commented).KeyOf([nameof(MeshBuilder)]));
    }

    /// <summary>It carries its code along, by which it knows what to make anew.</summary>
    [Fact]
    public void The_program_knows_its_own_code() => Assert.Equal(new BuilderCode(Sources()).Behind(nameof(MeshBuilder)).Length, BuilderCode.Own.Behind(nameof(MeshBuilder)).Length);

    [Fact]
    public void A_figure_that_describes_a_template_anew_gets_that_shape()
    {
        var body = Read(Text);
        var hers = Directory.CreateDirectory(Path.Combine(folder, "hers")).FullName;
        // Her file gives only a new flesh and a muscle that uses coat; coat itself still comes
        // from the template and must grow her flesh instead of the old one.
        File.WriteAllText(Path.Combine(hers, "her.body"), "shape flesh grid=8\n  ball 0 800 0 50\nend\npart muscle\n  use coat\nend");
        // Heights are twice the radius plus the growth: 2 * (30 + 2) = 64 for the template and 2 *
        // (50 + 2) = 104 for her. The tolerance of 2 allows for the coarse mesh.
        Assert.Equal([64, 104], new[] { body.Parts[1], body.With(hers).Parts[^1] }.Select(part => MathF.Round(new MeshBuilder([]).Build(part, Detail.Named("small"))[0].Bounds.Size.Y)), (a, b) => MathF.Abs(a - b) < 2);
    }

    /// <summary>
    /// Names come out in the order of the description, so the expected strings must list them in
    /// that order.
    /// </summary>
    private static string Changed(List<Part> parts, Func<Part, bool> isChanged) => string.Join(' ', parts.Where(isChanged).Select(part => part.Name));

    private static IEnumerable<(string, string)> Sources(string? changed = null) =>
        from file in Directory.EnumerateFiles(Code, "*.cs", SearchOption.AllDirectories)
        where !Path.GetRelativePath(Code, file).StartsWith("obj", StringComparison.Ordinal)
        select (file, File.ReadAllText(file) + (Path.GetFileNameWithoutExtension(file) == changed ? "\nclass SomethingNew;" : ""));

    private Description Read(string text)
    {
        File.WriteAllText(Path.Combine(folder, "test.body"), text);
        return Description.Read(folder);
    }
}
