/*
 * Surveys the acupoints on the body and writes the ear's sets, unless the ledger holds them under
 * the present key or there is no chart.
 */
using Osmer.Content.Acupuncture;

namespace Osmer.Content.Steps;

/// <summary>Lays acupoints and meridians on the body, and points on the ear.</summary>
internal sealed class AcupointStep(Workshop shop) : BuildStep(shop)
{
    public override void Run()
    {
        string key = KeyOf(Shop.Source("body"), Chart.FolderIn(Shop.Sources)), product = "acupoints " + Shop.Level.Name;
        if (Ledger.Holds(product, key) || Chart.Read(Shop.Sources) is not { } chart) return;
        Shop.Steps.Tell("acupoints");
        string model = Shop.Model(Chart.Set), ear = Shop.Model(Ear.PartSet), earPoints = Shop.Model(Ear.PointSet);
        Survey.Write(chart, Shop.Source("body"), model, Shop.SurveyFile);
        new EarSets(chart, Chart.FolderIn(Shop.Sources)).Write(ear, earPoints);
        // Noted last, so that a writer that throws leaves no note for its unfinished files.
        Ledger.Note(product, key, [model, ear, earPoints, Shop.SurveyFile]);
    }
}
