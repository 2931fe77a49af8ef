/*
 * Spoils a good design file in one place at a time and checks that DesignFile.Choose names the
 * line and the fault, and hands back the earlier design instead.
 */
namespace Osmer.Engine.Tests;

public sealed class DesignFileTests : IDisposable
{
    private const string Good = """
        {
          "colours": [
            { "role": "title", "black": "FFFFFF", "use": "headings" },
            { "role": "text", "black": "EAE9E5" }
          ],
          "motion": { "quick": 0.12 }
        }
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("\"headings\" },", "\"headings\" }", "content/ui/theme.json:4: here or just before it: '{' is invalid")]
    [InlineData("EAE9E5", "EAE9", "content/ui/theme.json:4: colours 1 black: expected a colour, RRGGBB or RRGGBBAA, found \"EAE9\"")]
    [InlineData("0.12", "\"0.12\"", "content/ui/theme.json:6: motion quick: expected a value such as 0.12")]
    [InlineData("\"role\": \"text\",", "", "content/ui/theme.json:4: colours 1: expected \"role\"")]
    public void A_slip_is_told_with_its_line_and_the_earlier_design_counts(string right, string wrong, string expected)
    {
        string earlier = Path.Combine(folder, "earlier.json"), written = Path.Combine(folder, "theme.json");
        File.WriteAllText(earlier, Good);
        File.WriteAllText(written, Good);
        // The unspoilt file has no fault, so what is found below comes from the replacement.
        Assert.Null(DesignFile.Choose(written, earlier).Fault);
        File.WriteAllText(written, Good.Replace(right, wrong, StringComparison.Ordinal));
        var (design, fault) = DesignFile.Choose(written, earlier);
        Assert.StartsWith(expected, fault);
        Assert.Equal("EAE9E5", design!.Value.GetProperty("colours")[1].GetProperty("black").GetString());
    }
}
