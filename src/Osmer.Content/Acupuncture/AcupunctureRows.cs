using Osmer.Content.Body;
using Osmer.Content.Exams;
using Osmer.Content.Parts;
using Osmer.Content.Tables;

namespace Osmer.Content.Acupuncture;

/// <summary>Adds all rows that follow from the chart, so that a point is written down only once.</summary>
public static class AcupunctureRows
{
    public static void AddTo(IReadOnlyList<Table> tables, PartList parts, string content, IReadOnlyDictionary<string, SurveyedPoint> survey)
    {
        if (Chart.Read(content) is not { } chart) return;
        var adder = new TableAdder(tables);
        new PointRows(chart, adder, survey).AddAll(PartNames.Read(Path.Combine(content, "body")));
        new ViewRows(chart, adder, parts, survey).AddAll(ExamTables.Read(content)?.BanksOfPoints ?? []);
        new EarRows(chart, adder, parts).AddAll();
    }
}
