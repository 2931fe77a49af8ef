using System.Numerics;
using Osmer.Content.Acupuncture;
using Osmer.Content.Body;

namespace Osmer.Content.Tests;

/// <summary>Whoever reshapes the body learns here when the acupoints no longer fit it.</summary>
public sealed class AcupointTests
{
    private static readonly string Content = Path.Combine(SampleContentTests.Root(), "content");

    [Fact]
    public void Every_point_finds_a_place_of_its_own_on_the_skin()
    {
        var chart = Chart.Read(Content)!;
        var places = new Places(chart, Description.Read(Path.Combine(Content, "body")));
        var spots = chart.Points.Select(point => (Code: point["code"], places.Find(point["code"]).Point)).ToList();
        Assert.Empty(
            from first in spots
            from second in spots
            where string.CompareOrdinal(first.Code, second.Code) < 0 && Vector3.Distance(first.Point, second.Point) < 4
            select $"{first.Code} {second.Code}");
        Assert.All(spots, spot => Assert.Equal(spot.Code[..2] is "GV" or "CV" || spot.Code is "EX-HN3" or "EX-B8", spot.Point.X == 0));

        // Rules of the textbooks that tie points of different lines together.
        Assert.All((string[])["GB26", "SP15", "ST25", "KI16"], code => Assert.Equal(At("CV8").Y, At(code).Y, 3f));
        Assert.Equal(At("CV4").Y, At("GB27").Y, 5f);
        Assert.Equal(At("SP21").Z, At("GB22").Z, 5f);
        Assert.All((string[])["GB22", "GB23", "SP21"], code => Assert.True(At(code).X < At("HT1").X, $"{code} has left the chest for the arm"));

        Vector3 At(string code) => places.Find(code).Point;
    }

    [Fact]
    public void A_section_has_an_overlay_for_what_lies_in_it_and_for_nothing_else()
    {
        var pictures = new SectionPictures(Content);
        var (whole, muscle) = (Engine.Picture.Decode(pictures.Draw("/poumian/v5/ST36.png")), Engine.Picture.Decode(pictures.Draw("/poumian/v5/ST36_tibialis_anterior.png")));
        Assert.InRange((float)Painted(muscle) / Painted(whole), 0.02f, 0.3f);
        Assert.Null(pictures.Draw("/poumian/v5/ST36_humerus.png"));
        Assert.Null(pictures.Draw("/poumian/v5/XX1.png"));
        // A band that wraps tendons leaves them in the picture.
        Assert.All((string[])["wrist_retinaculum", "extensor_digitorum"], name => Assert.NotNull(pictures.Draw($"/poumian/v5/LU8_{name}.png")));

        static int Painted(Engine.Picture picture) => picture.Pixels.Chunk(4).Count(pixel => pixel[3] > 0);
    }

    /// <summary>Needle and cautions follow from the body, so they stay true when a vessel moves.</summary>
    [Fact]
    public void Needles_spare_vessels_and_organs_and_points_of_one_height_warn_alike()
    {
        var folder = Directory.CreateTempSubdirectory("acupoints").FullName;
        var survey = Path.Combine(folder, "survey.json");
        // It would stop at a needle that no way leads past them.
        Survey.Write(Chart.Read(Content)!, Path.Combine(Content, "body"), Path.Combine(folder, "points.glb"), survey);
        var points = Survey.Read(survey);
        Directory.Delete(folder, true);

        Assert.Contains("artery", points["HT7"].Cautions);
        Assert.All((string[])["CV3", "KI12", "ST29"], code => Assert.Contains("pregnancy", points[code].Cautions));
        Assert.All((string[])["CV3", "KI12"], code => Assert.Contains("bladder", points[code].Cautions));
        Assert.Empty(points["CV8"].Cautions);
    }

    [Theory]
    [InlineData("straight 1-2", "直刺 1～2 寸。", "Straight in, 1–2 cun.")]
    [InlineData("slanting outward 0.5 lung", "向外斜刺 0.5 寸。不可深刺，以免伤肺。", "Slanting outward, 0.5 cun. Never deeper: the lung lies below.")]
    [InlineData("straight 1 organ artery lung", "直刺 1 寸。不可深刺，以免伤肺和内脏。避开动脉。", "Straight in, 1 cun. Never deeper: lung and organs lie below. Keep clear of the artery.")]
    [InlineData("none", "禁针。", "Not needled.")]
    public void Needling_is_told_in_both_languages(string words, string chinese, string english) =>
        Assert.Equal((chinese, english), (new Needling(words).Chinese, new Needling(words).English));
}
